/*
 * Lists demands open to quotes, the company's quotes and the vehicles that carried its goods, and
 * takes back steps a provider has made. The lists follow one path: collect records, filter them by
 * the query, shape them into rows and let pageOf cut out a page. The revoke commands find the
 * waybill on side 1 and hand step the status it must have and the one it returns to. What a step
 * left behind, such as newVehicles or a batch's label, is then tidied here.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { MarketQuery } from '../../src/api/commands/freight.ts'
import type { Transport } from '../../src/api/records/fleet.ts'
import type { OpenDemand, QuoteRow } from '../../src/api/records/freight.ts'
import type { Handlers } from '../contract.ts'
import { flag, holds, isWithin, pageOf } from '../world/basics.ts'
import { dealsOf } from '../world/deals.ts'
import '../world/firstFreight.ts'
import '../world/firstPickUps.ts'
import {
  DEMAND,
  type Demand,
  demandRecord,
  demands,
  findQuote,
  openWeight,
  quotesFor,
  rowOf,
  step,
  takesQuotes,
  type Waybill,
  WAYBILL_STATUS,
  waybills,
} from '../world/freight.ts'
import type { Person } from '../world/people.ts'
import { pickUps, startOf } from '../world/pickUps.ts'
import { flagsOf, search } from './waybills.ts'

/** The market for logistics providers, and their quotes. */

const { quoted, created, withdrawn, refused } = WAYBILL_STATUS
const { waitsForVehicles, dispatched, underWay, changed, receipts, paid, done } = WAYBILL_STATUS

/** Whether the platform lets a company quote. Doesn't check to whom a demand is directed. */
export const mayQuote = ({ isClosed }: Demand, { company }: Person): boolean =>
  !isClosed && company?.roleType === '物流供应商'

/**
 * A null bound leaves that side open, and both bounds count as inside: from 10 to null accepts 10
 * and 500 but not 9.
 */
const isBetween = (value: unknown, from: number | null, to: number | null) =>
  (from === null || Number(value) >= from) && (to === null || Number(value) <= to)

/** Whether an address is in a region. It begins with the region's names. */
const isIn = (address: string | undefined, ...region: (string | undefined)[]) =>
  region.every(name => holds(address, name))

/**
 * A demand must pass every test to be listed. An undefined competeType in the query matches all
 * types, because undefined is in the list beside the demand's own. The weight compared is what is
 * still open, not the full weight of the demand.
 */
const isWanted = (demand: Demand, query: MarketQuery): boolean => {
  const {
    item,
    terms: { startAddress, endAddress, competeType, carRemark },
  } = demand
  return (
    holds(item.breed, query.breed) &&
    holds(carRemark, query.carRemark) &&
    [undefined, competeType].includes(query.competeType) &&
    isBetween(openWeight(demand), query.waitWeightStart, query.waitWeightEnd) &&
    isBetween(item.price, query.priceStart, query.priceEnd) &&
    isIn(startAddress, query.startProvince, query.startCity, query.startCounty) &&
    isIn(endAddress, query.endProvince, query.endCity, query.endCounty)
  )
}

/**
 * hasButton follows mayQuote alone, so a directed demand can show the button to a company that
 * save_dlvy_quote then turns down as no member.
 */
const openDemand = (demand: Demand, user: Person): OpenDemand => ({
  ...demandRecord(demand),
  breed: demand.item.breed,
  price: demand.item.price,
  waitWeight: openWeight(demand),
  hasButton: mayQuote(demand, user) ? 1 : 0,
})

/**
 * Later fields win over those of the two spreads, so the order matters. Confirming is offered on a
 * created waybill while the shipper has no bond on it, and editing the invoice on a paid one with
 * something invoiced.
 */
const quoteRow = (waybill: Waybill): QuoteRow => ({
  ...rowOf(waybill),
  ...flagsOf(waybill, 1),
  id: waybill.id,
  billId: waybill.billId,
  billCompanyName: waybill.buyer.name,
  showConfirmBill: flag(waybill.status === created && !waybill.bonds.shipper),
  showEditInvoice: flag(waybill.status === paid && waybill.invoiced > 0),
  invoiceType: waybill.status === done ? 1 : 0,
  showSettleUpdate: waybill.showSettleUpdate,
})

/** The vehicles that have carried goods of the company's orders and waybills. */
const transportsOf = (user: Person): Transport[] => [
  ...dealsOf(pickUps, user)
    .filter(({ shipTime }) => shipTime)
    .flatMap(pickUp => {
      // Pick-ups without a shipTime were filtered out before this, so each row has a start;
      // signTime may still be missing while the goods are on the road.
      const { id, order, deliveryNo, vehicles, shipTime, signTime } = pickUp
      // One pick-up gives a row for each vehicle. Its id times 100 plus the index keeps rows
      // apart, so pick-up 12 gives 1200 and 1201; this holds up to 100 vehicles. The transport
      // number swaps the first two characters of the delivery number for QS.
      return vehicles.map(({ vehicleNo, vehicleColour }, index) => ({
        id: id * 100 + index,
        orderCode: order.orderCode,
        transportNo: `QS${deliveryNo.slice(2)}`,
        vehicleNo,
        vehicleColor: vehicleColour,
        startAddress: startOf(pickUp),
        endAddress: order.transportCity,
        startTime: shipTime,
        endTime: signTime,
      }))
    }),
  ...dealsOf(waybills, user).flatMap(({ billCode = '', terms: { startAddress, endAddress }, batches: [latest] }) =>
    (latest?.receipts ?? []).map(({ id = 0, vehicleNo, vehicleColour, startTime, endTime }) => ({
      id,
      orderCode: billCode,
      transportNo: `QS${billCode.slice(2)}`,
      vehicleNo,
      vehicleColor: vehicleColour,
      startAddress,
      endAddress,
      startTime,
      endTime,
    })),
  ),
]

export const quotes = {
  font_dlvy_bill_page: (query, user) =>
    pageOf(
      demands.filter(demand => takesQuotes(demand) && isWanted(demand, query)).map(demand => openDemand(demand, user)),
      query,
    ),

  // Side 1 is used for the search and for the flags in quoteRow, so both see the waybill as the
  // provider does.
  page_dlvy_quote_list: (query, user) =>
    pageOf(
      search(query, user, 1)
        .filter(
          ({ quoteCode, buyer }) =>
            holds(quoteCode, query.quoteCodeLike) && holds(buyer.name, query.billCompanyNameLike),
        )
        .map(quoteRow),
      query,
    ),

  revoke_dlvy_quote({ quoteId }, user) {
    const quote = findQuote(user, quoteId, 1)
    // This comes before the look at the demand's other quotes, so that the quote being withdrawn
    // no longer counts as a live one.
    step(quote, quoted, withdrawn, user, '撤销报价')
    // The demand reopens just when no live quote is left. With one quote withdrawn and another
    // still quoted it keeps its status, and a demand that has moved past quoted isn't touched.
    const { demand } = quote
    if (
      demand?.status === DEMAND.quoted &&
      quotesFor(demand).every(({ status }) => [withdrawn, refused].includes(status))
    )
      demand.status = DEMAND.open
  },
  revoke_dlvy_quote_car: ({ id }, user) => step(findQuote(user, id, 1), dispatched, waitsForVehicles, user, '撤回派车'),
  // The vehicles in use were never replaced by the proposed change, so dropping the proposal is
  // enough to restore the waybill.
  revoke_dlvy_quote_update({ id }, user) {
    const waybill = findQuote(user, id, 1)
    step(waybill, changed, underWay, user, '撤回派车变更')
    waybill.newVehicles = []
  },
  // Batches are stored newest first, so index 0 is the one just uploaded. It stays in the list
  // with a new label instead of being removed.
  revoke_dlvy_receipt_info({ id }, user) {
    const waybill = findQuote(user, id, 1)
    step(waybill, receipts, underWay, user, '撤回回单')
    waybill.batches[0].statusStr = '已撤回'
  },

  // A missing start or end time is compared as 0, not skipped.
  page_vehicle_info: (query, user) =>
    pageOf(
      transportsOf(user).filter(
        ({ orderCode, transportNo, vehicleNo, startTime, endTime }) =>
          holds(orderCode, query.orderCode) &&
          holds(transportNo, query.transportNo) &&
          holds(vehicleNo, query.vehicleNo) &&
          isWithin(startTime ?? 0, query.begBeginTime, query.begEndTime) &&
          isWithin(endTime ?? 0, query.endBeginTime, query.endEndTime),
      ),
      query,
    ),
} satisfies Handlers<Commands>
