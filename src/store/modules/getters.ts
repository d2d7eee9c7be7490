import { storeToRefs } from 'pinia'
import { useAppStore } from './app'
import { useSaleStore } from './sale'
import { useSystemConfigStore } from './systemConfig'

/**
 * What the stores hold, by its name alone, for pages that read from several:
 * `const { cartNum, companyInfo } = useGetters()`.
 */
export const useGetters = () => ({
  ...storeToRefs(useAppStore()),
  ...storeToRefs(useSaleStore()),
  ...storeToRefs(useSystemConfigStore()),
})
