import { computed } from 'vue'
import { accountApi } from '@/api/accountApi'
import { quietly } from '@/api/commandModule'
import { useAccountRecord } from './useAccountRecord'

/** The two commands for the account. Each of them may be the one that knows the card, the phone number or the balance. */
export const accountHalves = (api = accountApi) => [
  () => api.get_bank_account_info({ platType: 1 }),
  () => api.get_account_amount_bank({ platType: 1 }),
]

/** The account from which a page pays. A user without one is told where to open it. */
export function useAccount() {
  const account = useAccountRecord(accountHalves(quietly(accountApi)))
  void account.reload()
  const isMissing = computed<boolean>(before => {
    const { name, bankUserId, meruserid } = account.data.value
    return account.state.value === 'loaded' ? !name && !bankUserId && !meruserid : !!before
  })
  return { ...account, isMissing }
}
