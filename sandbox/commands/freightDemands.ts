import type { FreightCommands } from '../../src/api/commands/freight.ts'
import type { Handlers } from '../contract.ts'
import { findById } from '../world/basics.ts'
import '../world/firstFreight.ts'
import { DEMAND, demandOf, demandRecord, demands } from '../world/freight.ts'

export const freightDemands: Handlers<Pick<FreightCommands, 'query_dlvy_demand_detail'>> = {
  // Only the shipper sees its quotes, and a draft.
  query_dlvy_demand_detail({ id, isQuote }, user) {
    const open = demands.filter(({ shipper, status }) => shipper === user.company || status !== DEMAND.draft)
    return isQuote ? demandRecord(demandOf(user, id), true) : demandRecord(findById(open, id, '物流需求不存在'))
  },
}
