import { computed } from 'vue'
import { accountApi } from '@/api/accountApi'
import type { Answer } from '@/api/answer'
import { quietly } from '@/api/commandModule'
import { MissingRight } from '@/api/httpRequest'
import type { CustodyAccount } from '@/api/records/custodyAccount'
import { useCardData } from '@/composables/useCardData'
import { omit } from '@/util/omit'

/** For the answer of a command that knows the balance: if it comes without one, there is no money. */
export const withBalance = <Account extends CustodyAccount>({ data, ...answer }: Answer<Account | null>) => ({
  ...answer,
  data: data && { ...data, usableamount: data.usableamount ?? 0 },
})

export const getAmounts = async (api = accountApi) => withBalance(await api.get_account_amount_bank({ platType: 1 }))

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

/** The two commands for the account. The first decides about its card, the second about everything else. */
export const accountHalves = [
  () => accountApi.get_bank_account_info({ platType: 1 }),
  async () => {
    const answer = await getAmounts()
    return { ...answer, data: answer.data && omit(answer.data, ['bankCardNo', 'bankName', 'reserveMobile']) }
  },
]
