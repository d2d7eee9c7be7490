import { watch } from 'vue'
import { queryIndustries } from '@/api/optionLoaders'
import { useOptions } from '@/composables/useOptions'

/** The bank's industries of a type. They are loaded again when the type changes; meanwhile the list is empty. */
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
