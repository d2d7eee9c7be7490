import { accountApi } from '@/api/accountApi'
import { useCardData } from '@/composables/useCardData'

const getAmounts = () => accountApi.get_account_amount_bank({ platType: 1 })

/** The account that a page pays from. What is to be paid does not depend on it. */
export const useAccount = () => useCardData(getAmounts)

/** Both halves of the account: its card and its amounts. */
export const accountHalves = [() => accountApi.get_bank_account_info({ platType: 1 }), getAmounts]
