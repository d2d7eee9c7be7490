import type { ReverseInvoice } from '@/api/commands/mall'
import { portalApi } from '@/api/portalApi'
import { useSubmit } from '@/composables/useSubmit'
import { ask, toast } from '@/shell/feedback'
import { usePage } from '@/shell/page'
import { openPage } from '@/shell/stack'
import { isNaturalPerson } from '@/store/session'
import type { Numeric } from '@/util/bigNumberHelpers'

interface Buyer {
  companyId: number
  companyName: string
}

/**
 * A natural person makes out no invoice: the buyer does so in his place, once both have agreed to it. This finds the
 * agreement by which the user may sell to a company; a company needs none. Where it is missing he is led to sign it,
 * and nothing is answered.
 */
export function useAgreement() {
  const page = usePage()
  /** `beingSigned` hears that the agreement only waits for the other side. */
  return async (
    { companyId, companyName }: Buyer,
    taxRate: Numeric,
    beingSigned?: () => void,
  ): Promise<Partial<ReverseInvoice> | undefined> => {
    if (!isNaturalPerson()) return {}
    const { data } = await portalApi.check_reverse_invoice({ companyId, taxRate })
    const { signStatus, buzId, buzNo } = data ?? {}
    if (!page.isTop) return
    if (signStatus !== 0 && signStatus !== 1) return data ?? {}
    if (signStatus === 1) {
      toast('存在签署中的同意反向开票协议，请签署后再执行此操作。')
      beingSigned?.()
    } else if (await ask('自然人与买家会员首次交易需签署同意反向开票协议，是否去签署？', { confirmText: '去签署' })) {
      await openPage('/pages/contractManage/index', { templeteType: 30, buzId, contractType: 30, companyName, buzNo })
    }
  }
}

/**
 * Stands before each page on which one sells to a company:
 *
 *     const supply = useSupplyGate<Listing>(({ taxRate }) => taxRate, ({ id }) => openPage('/pages/ShopCenter/resourceSubmit', { id }))
 */
export function useSupplyGate<Demand extends Buyer>(
  taxRateOf: (demand: Demand) => Numeric,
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
