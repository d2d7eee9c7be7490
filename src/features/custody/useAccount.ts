import { computed } from 'vue'
import { accountApi } from '@/api/accountApi'
import { quietly } from '@/api/commandModule'
import { useCardData } from '@/composables/useCardData'

const getAmounts = () => accountApi.get_account_amount_bank({ platType: 1 })

/**
 * The account from which a page pays. A user without the right to see the balance can still pay. A user without an
 * account is told where to open one.
 */
export function useAccount() {
  const account = useCardData(() => quietly(accountApi).get_account_amount_bank({ platType: 1 }))
  const isMissing = computed<boolean>(before => {
    const { name, bankUserId, meruserid } = account.data.value ?? {}
    if (account.state.value === 'loading') return !!before
    return account.state.value === 'loaded' && !name && !bankUserId && !meruserid
  })
  return { ...account, isMissing }
}

/** The two commands for the account: one returns its card, the other its amounts. */
export const accountHalves = [() => accountApi.get_bank_account_info({ platType: 1 }), getAmounts]
