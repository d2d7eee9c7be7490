import { watch } from 'vue'
import { queryIndustries } from '@/api/optionLoaders'
import { useOptions } from '@/composables/useOptions'

/** The bank's industries of a type. They are loaded again when the type changes; meanwhile the list is empty. */
export function useIndustries(typeOf: () => string | null | undefined) {
  const industries = useOptions<string>(async () => {
    const type = typeOf()
    return type ? queryIndustries(type) : []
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
