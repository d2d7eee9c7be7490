import dayjs from 'dayjs'
import type { OperationLog } from '../../src/api/commands/orders.ts'
import type { SysAttachment } from '../../src/api/records/attachment.ts'
import type {
  DeliveryReceipt,
  DlvyDemand,
  DlvyQuote,
  FreightItem,
  FreightMember,
  FreightSettlementRow,
  FreightTerms,
  FreightVehicle,
  QuoteGroup,
  ReceiptBatch,
  Waybill as WaybillRecord,
} from '../../src/api/records/freight.ts'
import type { PaymentOrder, PaymentResult } from '../../src/api/records/payment.ts'
import { found, refuse } from '../contract.ts'
import { add, amountOf, findById, flag, newId, now, total } from './basics.ts'
import type { Company } from './companies.ts'
import { freeze, waive } from './custody.ts'
import { type Deal, dealsOf, writeLog } from './deals.ts'
import type { Person } from './people.ts'
import { addContract, lastSignature } from './signing.ts'

/**
 * Freight: a shipper's demand gets quotes, and each accepted quote becomes a waybill. Trap: that is the same record
 * with a second id. `step` changes its status, and refuses steps in the wrong order.
 */

export const DEMAND = { draft: 0, open: 1, quoted: 2, done: 3, void: 99 }

/** Of a quote and its waybill. */
export const WAYBILL_STATUS = {
  quoted: 1,
  created: 21,
  unsigned: 51,
  signing: 52,
  waitsForVehicles: 53,
  dispatched: 54,
  changed: 55,
  underWay: 56,
  receipts: 57,
  inBreach: 11,
  delivered: 3,
  settled: 4,
  resettled: 6,
  payable: 12,
  paid: 5,
  done: 10,
  broken: 19,
  void: 99,
  withdrawn: 97,
  refused: 9,
}

type Terms = Omit<
  FreightTerms,
  'id' | 'itemList' | 'demandCode' | 'billCode' | 'companyName' | 'billCompanyName' | 'quoteCompanyName' | 'quotePerson'
>

export interface Demand {
  id: number
  demandCode: string
  shipper: Company
  status: number
  terms: Terms &
    Pick<DlvyDemand, 'businessType' | 'publishDate' | 'isSpecify' | 'deliveryMaterialName' | 'transportMaterialName'>
  item: FreightItem
  /** the providers to whom it is directed */
  members: FreightMember[]
  /** fen that are due before it is published */
  deposit: number
  /** publish it when the deposit has been paid */
  isToPublish?: true
  /** the bonds in fen: of each provider who quotes, and of the shipper for each accepted quote */
  bonds: { provider: number; shipper: number }
  /** it takes no quotes yet */
  isClosed?: true
}

type Figure = 'settleWeight' | 'settlePrice' | 'settleAmount' | 'depositFare' | 'settleTotalAmount' | 'settleTotalPrice'
export type SettledRow = FreightSettlementRow & Record<Figure, number>

/** A quote, and the waybill that it becomes. The buyer is the shipper, the seller the logistics provider. */
export interface Waybill extends Deal {
  /** the quote's */
  id: number
  quoteCode: string
  /** the id of the waybill, when the quote has become one */
  billId?: number
  billCode?: string
  demand?: Demand
  status: number
  createTime: number
  terms: Terms
  /** the goods, with the offer for them */
  item: FreightItem
  quotePerson: string
  lockStatus?: number
  /** its vehicles, also before the shipper has accepted them */
  vehicles: FreightVehicle[]
  /** the vehicles that would replace them */
  newVehicles: FreightVehicle[]
  batches: (ReceiptBatch & { receipts: DeliveryReceipt[] })[]
  /** the bonds in fen that each side still has to pay before its step takes effect */
  bonds: { provider: number; shipper: number }
  /** the status before a breach was reported */
  statusBefore?: number
  /** the side that has reported it, the only one that can withdraw it */
  claimedBy?: 0 | 1
  /** the last settlement, with a row for each vehicle */
  settlement: SettledRow[]
  /** yuan */
  paid: number
  invoiced: number
  /** it can be settled again, as long as nothing is paid or invoiced */
  showSettleUpdate?: 1
  contract?: SysAttachment
  /** added by either side */
  files: SysAttachment[]
  /** called when it is void, to release frozen money */
  ended?: () => void
}

export const demands: Demand[] = []
export const waybills: Waybill[] = []

let count = 0
const codeOf = (kind: string, time = now()): string =>
  `${kind}${dayjs(time).format('YYYYMMDD')}${String(++count).padStart(4, '0')}`

type NewDemand = Pick<Demand, 'shipper' | 'terms' | 'item'> & Partial<Demand>

/** The latest come first. */
export function addDemand(about: NewDemand): Demand {
  const demand: Demand = {
    id: newId(),
    demandCode: codeOf('XQ'),
    status: DEMAND.draft,
    members: [],
    deposit: 0,
    bonds: { provider: 0, shipper: 0 },
    ...about,
  }
  demands.unshift(demand)
  return demand
}

type NewWaybill = Pick<Waybill, 'buyer' | 'seller' | 'terms' | 'item' | 'quotePerson'> & Partial<Waybill>

export function addWaybill(about: NewWaybill): Waybill {
  const waybill: Waybill = {
    id: newId(),
    quoteCode: codeOf('BJ', about.createTime),
    status: WAYBILL_STATUS.quoted,
    createTime: now(),
    log: [],
    vehicles: [],
    newVehicles: [],
    batches: [],
    bonds: { provider: 0, shipper: 0 },
    settlement: [],
    paid: 0,
    invoiced: 0,
    files: [],
    ...about,
  }
  const { demand, quotePerson, terms, createTime } = waybill
  const [userName = '', businessName] = demand ? [quotePerson, '提交报价'] : [terms.demandPerson, '创建运单']
  waybill.log.push({ userName, businessName, lastAccess: createTime, result: '成功' })
  waybills.unshift(waybill)
  return waybill
}

// Finding records

export const demandOf = (user: Person, id: unknown): Demand =>
  findById(
    demands.filter(({ shipper }) => shipper === user.company),
    id,
    '物流需求不存在',
  )

/** Whether it can still be changed or withdrawn: before the first quote. */
export const isUnquoted = ({ status }: Demand): boolean => [DEMAND.draft, DEMAND.open].includes(status)

/** Whether it takes quotes: until the shipper ends it. */
export const takesQuotes = ({ status }: Demand): boolean => [DEMAND.open, DEMAND.quoted].includes(status)

export const quotesFor = (demand: Demand): Waybill[] => waybills.filter(waybill => waybill.demand === demand)

/** The deposit to pay before a demand is published. */
export const depositFor = ({ deposit, demandCode }: Demand): PaymentOrder => ({
  amt: deposit,
  resourceCodeList: [demandCode],
})

export function payDeposit(user: Person, codes: readonly (string | undefined)[], amt: number): PaymentResult {
  const due = demands.filter(
    ({ shipper, demandCode, deposit }) => deposit && shipper === user.company && codes.includes(demandCode),
  )
  if (total(due, 'deposit') !== amt) throw refuse('诚信金已缴纳，请勿重复操作')
  const result = freeze(user, 'bzjamount', amt / 100, codes.join(','))
  for (const demand of due) {
    demand.deposit = 0
    if (demand.isToPublish) demand.status = DEMAND.open
  }
  return result
}

/** Finds a quote by its id. With `side` only the shipper (0) or the provider (1) can find it. */
export const findQuote = (user: Person, id: unknown, side?: 0 | 1): Waybill =>
  findById(dealsOf(waybills, user, side), id, '报价单不存在')

/** Finds it by the id of the waybill. */
export const findBill = (user: Person, id: unknown, side?: 0 | 1): Waybill =>
  found(
    dealsOf(waybills, user, side).find(({ billId }) => billId && billId === Number(id)),
    '运单不存在',
  )

export const findBillByCode = (user: Person, code: unknown): Waybill =>
  found(
    dealsOf(waybills, user).find(({ billCode }) => billCode && billCode === code),
    '运单不存在',
  )

/** By the code of the quote; an empty one finds nothing. */
export const freightLog = (user: Person, code: string): OperationLog[] =>
  dealsOf(waybills, user).find(({ quoteCode }) => quoteCode === code)?.log ?? []

/** The address of a card of the waybill's page, for the shipper (0) or the provider (1). */
export const cardAddress = ({ id, billId, quoteCode }: Waybill, side: 0 | 1, card: number): string =>
  `/pages/waybill/detail?id=${side ? id : billId}&type=${side + 1}&quoteCode=${quoteCode}&current=${card}`

// Steps

export function checkStatus({ status }: Waybill, allowed: number | number[]): void {
  if (![allowed].flat().includes(status)) throw refuse('当前状态不可操作，请刷新后重试')
}

/**
 * Changes the status. Refuses if the waybill doesn't have an allowed status, for example if the step was done already.
 */
export function step(
  waybill: Waybill,
  from: number | number[],
  to: number,
  { userName }: Pick<Person, 'userName'>,
  name: string,
  result?: string,
): void {
  checkStatus(waybill, from)
  waybill.status = to
  writeLog(waybill, userName, name, result)
  if (![WAYBILL_STATUS.void, WAYBILL_STATUS.withdrawn, WAYBILL_STATUS.refused].includes(to)) return
  // Cancels bonds that are due, and releases paid ones.
  for (const code of [waybill.quoteCode, waybill.billCode]) if (code) waive(code)
  waybill.ended?.()
}

/** Closes a message about the current step as soon as that step is done. */
export const untilDone = (waybill: Waybill): (() => string | undefined) => {
  const { status } = waybill
  return () => (waybill.status === status ? undefined : '该运单已处理')
}

/** The waybill begins: it gets its number, and a contract to sign. */
export function openBill(waybill: Waybill): void {
  waybill.billId ??= newId()
  waybill.billCode ??= codeOf('YD', waybill.createTime)
}

/** Asks both sides to sign the contract. */
export function askForContract(waybill: Waybill): void {
  openBill(waybill)
  const contract = addContract({
    id: waybill.billId,
    code: waybill.billCode!,
    templeteType: 20,
    contractType: 1,
    sender: waybill.seller,
    other: waybill.buyer,
    moved() {
      const { status } = lastSignature(contract)!.record
      const next =
        ({ 0: WAYBILL_STATUS.signing, 1: WAYBILL_STATUS.waitsForVehicles } as Record<number, number>)[status] ??
        WAYBILL_STATUS.unsigned
      if ([WAYBILL_STATUS.unsigned, WAYBILL_STATUS.signing].includes(waybill.status)) waybill.status = next
    },
  })
}

// Answers for the app

const capacityOf = (quotes: Waybill[]): number => add(...quotes.map(({ item }) => Number(item.transportCapacity ?? 0)))

/** Whether the shipper has accepted the quote. */
const isAccepted = ({ status }: Waybill): boolean =>
  ![WAYBILL_STATUS.quoted, WAYBILL_STATUS.refused, WAYBILL_STATUS.withdrawn, WAYBILL_STATUS.void].includes(status)

/** The tons for which there is no accepted quote yet. */
export const openWeight = (demand: Demand): number =>
  Math.max(add(Number(demand.item.weight), -capacityOf(quotesFor(demand).filter(isAccepted))), 0)

const quoteRecord = ({ id, quoteCode, seller, status, item, vehicles }: Waybill): DlvyQuote => ({
  id,
  quoteCode,
  quoteCompanyName: seller.name,
  status,
  transportCapacity: item.transportCapacity,
  vehicleSize: vehicles.length,
  itemList: [item],
  vehicleList: vehicles,
})

const groupOf = (quotes: Waybill[]): QuoteGroup => ({
  dlvyQuoteVOList: quotes.map(quoteRecord),
  quoteNum: new Set(quotes.map(({ seller }) => seller)).size,
  transportCapacity: capacityOf(quotes),
})

/** The record of a demand. Only the shipper gets the quotes. */
export function demandRecord(demand: Demand, withQuotes = false): DlvyDemand {
  const { id, demandCode, shipper, status, terms, item, members } = demand
  const quotes = quotesFor(demand)
  const accepted = quotes.filter(isAccepted)
  return {
    ...terms,
    id,
    demandCode,
    status,
    companyName: shipper.name,
    itemList: [{ ...item, waitWeight: openWeight(demand) }],
    specifyCompanyIds: members.map(({ companyId }) => companyId).join(','),
    specifyCompanyList: members,
    weight: item.weight,
    weightUnit: '吨',
    transportCapacity: capacityOf(quotes),
    confirmTransportCapacity: capacityOf(accepted),
    quoteNums: groupOf(quotes).quoteNum,
    ...(withQuotes && {
      dlvyDemandQuote: groupOf(quotes),
      dlvyDemandQuoteConfirm: groupOf(accepted),
      dlvyDemandQuoteWait: groupOf(quotes.filter(({ status }) => status === WAYBILL_STATUS.quoted)),
    }),
  }
}

/** The current receipts, without refused and withdrawn ones. */
const latestReceipts = ({ batches, status }: Waybill): DeliveryReceipt[] =>
  status === WAYBILL_STATUS.underWay ? [] : (batches[0]?.receipts ?? [])

/** The record of a waybill. `id` is the one that the asking side knows. */
export function waybillRecord(waybill: Waybill, id: number): WaybillRecord {
  const {
    terms,
    item,
    demand,
    buyer,
    seller,
    billId,
    billCode,
    quoteCode,
    quotePerson,
    status,
    vehicles,
    newVehicles,
  } = waybill
  // The form for receipts needs the identity number under another name.
  const vehicleList = vehicles.map(vehicle => ({ ...vehicle, idCard: vehicle.cardNumber }))
  return {
    ...terms,
    id,
    billId,
    billCode,
    quoteCode,
    quotePerson,
    status,
    demandCode: demand?.demandCode,
    companyName: buyer.name,
    billCompanyName: buyer.name,
    quoteCompanyName: seller.name,
    itemList: [{ ...item, waitWeight: demand ? openWeight(demand) : 0 }],
    showComplainantBtn: flag(!!billId),
    vehicleList,
    waitConfirmVehicleList: status === WAYBILL_STATUS.dispatched ? vehicleList : [],
    newVehicleList: status === WAYBILL_STATUS.changed ? newVehicles : [],
    dlvyReceiptInfoVOList: latestReceipts(waybill),
    receiptVehicleList: waybill.batches[0]?.receipts ?? [],
    settleVehicleList: toSettle(waybill),
  }
}

/** The rows to settle: for each vehicle the delivered weight and the quoted price, or its share of a lump sum. */
export function toSettle({ vehicles, batches, item, terms }: Waybill): FreightSettlementRow[] {
  const rows = vehicles.map((vehicle): FreightSettlementRow & { settleWeight: number } => {
    const receipts = (batches[0]?.receipts ?? []).filter(({ vehicleNo }) => vehicleNo === vehicle.vehicleNo)
    const { id, vehicleNo, vehicleColour, driver, phone, cardNumber } = vehicle
    const settleWeight = add(
      ...receipts.map(
        ({ transportWeight, transportCinderWeight }) => Number(transportWeight) - Number(transportCinderWeight),
      ),
    )
    return { id, vehicleNo, vehicleColour, driver, phone, cardNumber, settleWeight, quotePrice: item.quotePrice }
  })
  if (terms.competeType !== 1) return rows
  const weight = total(rows, 'settleWeight')
  let rest = Number(item.quoteAmount)
  const last = rows.filter(({ settleWeight }) => settleWeight).pop()
  for (const row of rows) {
    row.settleAmount = row === last ? rest : amountOf(Number(item.quoteAmount) / (weight || 1), row.settleWeight)
    rest = add(rest, -row.settleAmount)
  }
  return rows
}

/** The fields that the lists of both sides need. */
export function rowOf(waybill: Waybill) {
  const {
    quoteCode,
    billCode,
    demand,
    status,
    terms,
    vehicles,
    item,
    settlement,
    createTime,
    lockStatus,
    paid,
    invoiced,
  } = waybill
  return {
    quoteCode,
    billCode,
    demandCode: demand?.demandCode,
    status,
    startAddress: terms.startAddress,
    endAddress: terms.endAddress,
    vehicleSize: vehicles.length,
    transportCapacity: item.transportCapacity,
    weightUnit: '吨',
    ...(settlement.length && {
      settleWeight: total(settlement, 'settleWeight'),
      settleAmount: total(settlement, 'settleTotalAmount'),
    }),
    createTime,
    endTime: terms.endTime,
    lockStatus,
    payAmount: paid,
    invoiceAmount: invoiced,
  }
}
