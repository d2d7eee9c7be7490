import { watch } from 'vue'
import { queryIndustries } from '@/api/optionLoaders'
import { useOptions } from '@/composables/useOptions'

/** The industries that the bank knows of a type, loaded anew with each type. None of another one is ever offered. */
export function useIndustries(typeOf: () => string | null | undefined) {
  const industries: ReturnType<typeof useOptions<string>> = useOptions(async () => {
    const type = typeOf()
    const found = type ? await queryIndustries(type) : []
    return type === typeOf() ? found : industries.options
  })
  watch(
    typeOf,
    () => {
      industries.options = []
      void industries.load()
    },
    { immediate: true },
  )
  return industries
}
