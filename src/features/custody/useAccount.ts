import { accountApi } from '@/api/accountApi'
import { useCardData } from '@/composables/useCardData'

/** The account that a page pays from. What is to be paid does not depend on it. */
export const useAccount = () => useCardData(() => accountApi.get_account_amount_bank({ platType: 1 }))
