import type { OperationLog } from '../../src/api/commands/orders.ts'
import { now } from './basics.ts'
import type { Company } from './companies.ts'
import { type Note, tellCompany } from './messages.ts'
import type { Person } from './people.ts'

/** A record that two companies share: an order, a delivery, a settlement. */
export interface Deal {
  buyer: Company
  seller: Company
  log: OperationLog[]
}

/** The deals of the user's company: as buyer (0), as seller (1), or on either side. */
export const dealsOf = <Kind extends Deal>(deals: Kind[], { company }: Person, side?: number): Kind[] =>
  deals.filter(
    ({ buyer, seller }) =>
      company && (side === undefined ? [buyer, seller].includes(company) : company === [buyer, seller][side]),
  )

/** The side of the user's company in a deal: buyer (0) or seller (1). */
export const sideOf = ({ buyer }: Deal, { company }: Person): 0 | 1 => (company === buyer ? 0 : 1)

export const tellOtherSide = ({ buyer, seller }: Deal, { company }: Person, note: Note): void =>
  tellCompany(company === buyer ? seller : buyer, note)

export function writeLog({ log }: Deal, userName: string, businessName: string, result = '成功'): void {
  log.unshift({ userName, businessName, lastAccess: now(), result })
}
