import { computed, inject, type InjectionKey, provide, type Ref } from 'vue'

const key: InjectionKey<Ref<boolean>> = Symbol('closed')

/** For the frame around fields: closes all of them for changes, pickers, files and rows too. */
export const closeFields = (closed: () => boolean | undefined): void =>
  provide(
    key,
    computed(() => !!closed()),
  )

/** For a field of the kit: whether the form around it is closed for changes. */
export const useClosed = (): Ref<boolean> => inject(key, () => computed(() => false), true)
