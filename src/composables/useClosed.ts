import { computed, inject, type InjectionKey, provide, type Ref } from 'vue'

const key: InjectionKey<Ref<boolean>> = Symbol('closed')

/** For a component around fields: makes all of them read-only, with their pickers, files and rows. */
export const closeFields = (closed: () => boolean | undefined): void =>
  provide(
    key,
    computed(() => !!closed()),
  )

/** For a field of the kit: whether it is read-only because of a component around it. */
export const useClosed = (): Ref<boolean> => inject(key, () => computed(() => false), true)
