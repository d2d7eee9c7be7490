import type { ReverseInvoice } from '@/api/commands/mall'
import { portalApi } from '@/api/portalApi'
import { useSubmit } from '@/composables/useSubmit'
import { ask } from '@/shell/feedback'
import { usePage } from '@/shell/page'
import { openPage } from '@/shell/stack'
import { isNaturalPerson } from '@/store/session'

interface Buyer {
  companyId: number
  companyName: string
}

/**
 * A natural person can't issue invoices. The buyer issues them, after both have signed an agreement. This function
 * finds the user's agreement with a buyer. If it isn't signed yet, it offers to sign it and returns undefined.
 * Companies need no agreement.
 */
export function useAgreement() {
  const page = usePage()
  /** `beingSigned` is called if the agreement only waits for the other side. */
  return async (
    { companyId, companyName }: Buyer,
    taxRate: number,
    beingSigned?: () => void,
  ): Promise<Partial<ReverseInvoice> | undefined> => {
    if (!isNaturalPerson()) return {}
    const { data } = await portalApi.check_reverse_invoice({ companyId, taxRate })
    const { signStatus, buzId, buzNo } = data ?? {}
    if (!page.isTop) return
    if (signStatus !== 0 && signStatus !== 1) return data ?? {}
    if (signStatus === 1) {
      beingSigned?.()
      if (await ask('存在签署中的同意反向开票协议，请签署后再执行此操作。', { confirmText: '去签署' }))
        await openPage('/pages/Home/electronicSeal/index', { records: true })
    } else if (await ask('自然人与买家会员首次交易需签署同意反向开票协议，是否去签署？', { confirmText: '去签署' })) {
      await openPage('/pages/contractManage/index', { templeteType: 30, buzId, contractType: 30, companyName, buzNo })
    }
  }
}

/**
 * Checks that agreement before it opens a page for selling to a company:
 *
 *     const supply = useSupplyGate<Listing>(({ taxRate }) => taxRate, ({ id }) => openPage('/pages/ShopCenter/resourceSubmit', { id }))
 */
export function useSupplyGate<Demand extends Buyer>(
  taxRateOf: (demand: Demand) => number,
  next: (demand: Demand) => unknown,
) {
  const findAgreement = useAgreement()
  return useSubmit({
    async send(demand: Demand) {
      if (await findAgreement(demand, taxRateOf(demand))) await next(demand)
    },
    lost: 'harmless',
  })
}
