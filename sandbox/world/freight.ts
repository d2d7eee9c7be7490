import dayjs from 'dayjs'
import type { OperationLog } from '../../src/api/commands/orders.ts'
import type { SysAttachment } from '../../src/api/records/attachment.ts'
import type {
  DeliveryReceipt,
  DlvyDemand,
  DlvyQuote,
  FreightItem,
  FreightMember,
  FreightTerms,
  FreightVehicle,
  QuoteGroup,
  ReceiptBatch,
  SettlementRow,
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
 * Freight. A shipper's demand finds quotes; each that he accepts becomes a waybill, the same record under a second
 * number. Both sides move it on step by step: `step` refuses those out of turn.
 */

export const DEMAND = { draft: 0, open: 1, quoted: 2, done: 3, void: 99 }

/** Of a quote and its waybill. */
export const STATUS = {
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
  /** those whom it is directed to */
  members: FreightMember[]
  /** fen that are due before it is published */
  deposit: number
  /** as soon as that is paid */
  isToPublish?: true
  /** fen that are due from who quotes, and from the shipper for each quote that he accepts */
  bonds: { provider: number; shipper: number }
  /** nobody may quote yet */
  isClosed?: true
}

type Figure = 'settleWeight' | 'settlePrice' | 'settleAmount' | 'depositFare' | 'settleTotalAmount' | 'settleTotalPrice'
export type SettledRow = SettlementRow & Record<Figure, number>

/** A quote, and the waybill that it becomes. The buyer is the shipper, the seller the logistics provider. */
export interface Waybill extends Deal {
  /** the quote's */
  id: number
  quoteCode: string
  /** the waybill's own, once there is one */
  billId?: number
  billCode?: string
  demand?: Demand
  status: number
  createTime: number
  terms: Terms
  /** with what is offered for it */
  item: FreightItem
  quotePerson: string
  lockStatus?: number
  /** what it carries with; until the shipper has accepted the dispatch, what it would */
  vehicles: FreightVehicle[]
  /** those that a change would bring */
  newVehicles: FreightVehicle[]
  batches: (ReceiptBatch & { receipts: DeliveryReceipt[] })[]
  /** fen that a side still owes before its step counts */
  bonds: { provider: number; shipper: number }
  /** where it was before a breach was claimed */
  statusBefore?: number
  /** the side that has claimed it, and alone can take it back */
  claimedBy?: 0 | 1
  /** as settled last, a row for each vehicle */
  settlement: SettledRow[]
  /** yuan */
  paid: number
  invoiced: number
  /** while nothing is paid or invoiced, it may be settled anew */
  showSettleUpdate?: 1
  contract?: SysAttachment
  /** added by either side */
  files: SysAttachment[]
  /** it has come to nothing: frees what was frozen for it */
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
    status: STATUS.quoted,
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

// Who finds what

export const demandOf = (user: Person, id: unknown): Demand =>
  findById(
    demands.filter(({ shipper }) => shipper === user.company),
    id,
    '物流需求不存在',
  )

/** Until somebody quotes it may be changed or taken back. */
export const isUnquoted = ({ status }: Demand): boolean => [DEMAND.draft, DEMAND.open].includes(status)

/** Whoever quotes later may be cheaper: the shipper ends it. */
export const takesQuotes = ({ status }: Demand): boolean => [DEMAND.open, DEMAND.quoted].includes(status)

export const quotesFor = (demand: Demand): Waybill[] => waybills.filter(waybill => waybill.demand === demand)

/** What has to be paid before a demand is published, as its forms and lists are told. */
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

/** By the id of the quote: from either side, or where only the shipper (0) or the provider (1) may ask. */
export const findQuote = (user: Person, id: unknown, side?: 0 | 1): Waybill =>
  findById(dealsOf(waybills, user, side), id, '报价单不存在')

/** By the id of the waybill. */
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

/** Where a message leads to what a side (0 the shipper, 1 the provider) sees of it, on one of its cards. */
export const cardAddress = ({ id, billId, quoteCode }: Waybill, side: 0 | 1, card: number): string =>
  `/pages/waybill/detail?id=${side ? id : billId}&type=${side + 1}&quoteCode=${quoteCode}&current=${card}`

// How it goes on

export function checkStatus({ status }: Waybill, allowed: number | number[]): void {
  if (![allowed].flat().includes(status)) throw refuse('当前状态不可操作，请刷新后重试')
}

/** A step counts only in its turn: the second of two equal ones is refused. */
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
  if (![STATUS.void, STATUS.withdrawn, STATUS.refused].includes(to)) return
  // Neither side's bond is due any more, and what is paid is free again.
  for (const code of [waybill.quoteCode, waybill.billCode]) if (code) waive(code)
  waybill.ended?.()
}

/** For a message about what the waybill waits for now: later nobody is led there any more. */
export const untilDone = (waybill: Waybill): (() => string | undefined) => {
  const { status } = waybill
  return () => (waybill.status === status ? undefined : '该运单已处理')
}

/** The waybill begins: it gets its number, and a contract to sign. */
export function openBill(waybill: Waybill): void {
  waybill.billId ??= newId()
  waybill.billCode ??= codeOf('YD', waybill.createTime)
}

/** What both agree on is signed before anything moves. */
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
        ({ 0: STATUS.signing, 1: STATUS.waitsForVehicles } as Record<number, number>)[status] ?? STATUS.unsigned
      if ([STATUS.unsigned, STATUS.signing].includes(waybill.status)) waybill.status = next
    },
  })
}

// As the platform answers it

const capacityOf = (quotes: Waybill[]): number => add(...quotes.map(({ item }) => Number(item.transportCapacity ?? 0)))

/** What the shipper has accepted. */
const isAccepted = ({ status }: Waybill): boolean =>
  ![STATUS.quoted, STATUS.refused, STATUS.withdrawn, STATUS.void].includes(status)

/** Tons that have found no vehicle yet. */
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

/** With its quotes for the shipper who asks for them. */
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
      dlvyDemandQuoteWait: groupOf(quotes.filter(({ status }) => status === STATUS.quoted)),
    }),
  }
}

/** The receipts in force: those that were refused or taken back don't count. */
const latestReceipts = ({ batches, status }: Waybill): DeliveryReceipt[] =>
  status === STATUS.underWay ? [] : (batches[0]?.receipts ?? [])

/** How both sides read it; `id` is the one that they know it by. */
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
  // The receipts read the driver's number under another name.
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
    waitConfirmVehicleList: status === STATUS.dispatched ? vehicleList : [],
    newVehicleList: status === STATUS.changed ? newVehicles : [],
    dlvyReceiptInfoVOList: latestReceipts(waybill),
    receiptVehicleList: waybill.batches[0]?.receipts ?? [],
    settleVehicleList: toSettle(waybill),
  }
}

/** Each vehicle with what it has delivered, at the price that was quoted; of a lump sum it has its share. */
export function toSettle({ vehicles, batches, item, terms }: Waybill): SettlementRow[] {
  const rows = vehicles.map((vehicle): SettlementRow & { settleWeight: number } => {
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

/** What both lists show of it. */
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
