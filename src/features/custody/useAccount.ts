import { computed } from 'vue'
import { accountApi } from '@/api/accountApi'
import type { Answer } from '@/api/answer'
import { quietly } from '@/api/commandModule'
import { MissingRight } from '@/api/httpRequest'
import type { CustodyAccount } from '@/api/records/custodyAccount'
import { useCardData } from '@/composables/useCardData'

/** If it comes without a balance, there is no money. */
export async function getAmounts(api = accountApi) {
  const answer = await api.get_account_amount_bank({ platType: 1 })
  return { ...answer, data: answer.data && { ...answer.data, usableamount: answer.data.usableamount ?? 0 } }
}

/** A user without the right to see the balance gets the rest of the account. */
async function getAnyway() {
  const api = quietly(accountApi)
  try {
    return await getAmounts(api)
  } catch (reason) {
    if (reason instanceof MissingRight) return api.get_bank_account_info({ platType: 1 })
    throw reason
  }
}

/** The account from which a page pays. A user without the right to see the balance can still pay. */
export const useAccount = () => useAccountOf(getAnyway)

/** The same if it comes with the amount that is due. A user without an account is told where to open one. */
export function useAccountOf<Account extends CustodyAccount>(load: () => Promise<Answer<Account | null>>) {
  const account = useCardData(load)
  const isMissing = computed<boolean>(before => {
    const { name, bankUserId, meruserid } = account.data.value ?? {}
    return account.state.value === 'loaded' ? !name && !bankUserId && !meruserid : !!before
  })
  return { ...account, isMissing }
}

/** The two commands for the account. Where both answer something, the one for the amounts counts. */
export const accountHalves = [() => accountApi.get_bank_account_info({ platType: 1 }), () => getAmounts()]
