/*
 * Keeps the settlements and the payment books of each waybill in two maps, filled on first access
 * from what the waybill already carries. A settlement is entered as waiting and then confirmed or
 * dropped; a later change is held as a proposal until it is ended. Money moves through the custody
 * accounts first, then gets booked for both sides and added to `waybill.paid`. The open amount is
 * worked out from the waybill's own `settlement` and `paid`, so these must stay in step with the
 * maps.
 */
import type { SysAttachment } from '../../src/api/records/attachment.ts'
import type { MoneyMovement, PaymentResult } from '../../src/api/records/payment.ts'
import { found, refuse } from '../contract.ts'
import { add, DAY, newId, now, total } from './basics.ts'
import { accountBehind, free, pay } from './custody.ts'
import { tellOtherSide } from './deals.ts'
import { keepPicture } from './files.ts'
import { type SettledRow, step, type Waybill, WAYBILL_STATUS } from './freight.ts'
import type { Person } from './people.ts'

/** The settlements of a waybill, its payments and its bonds. */

// Settlements

export const SETTLEMENT = { waits: 0, confirmed: 1, refused: 3, changeWaits: 4, void: 9 } as const

interface Version {
  rows: SettledRow[]
  files: SysAttachment[]
}
interface Change {
  id: number
  time: number
  statusStr: string
  before: Version
  after: Version
}
interface Settlement extends Version {
  id: number
  settleCode: string
  status: number
  settleTime: number
  changes: Change[]
}

const VOUCHER = keepPicture('结算单.svg')

const settlements = new Map<Waybill, Settlement[]>()

/** The settlements, the latest first. Waybills that are settled from the start get one here. */
export function freightSettlementsOf(waybill: Waybill): Settlement[] {
  const known = settlements.get(waybill) ?? []
  if (!settlements.has(waybill)) {
    // The empty list is stored before it is filled, because `enter` calls this function again.
    // Without the entry in the map that call would start over and never end.
    settlements.set(waybill, known)
    const { status, settlement } = waybill
    if (settlement.length) {
      enter(
        waybill,
        { rows: settlement, files: [VOUCHER] },
        status === WAYBILL_STATUS.settled ? SETTLEMENT.waits : SETTLEMENT.confirmed,
      )
      // `enter` stamps the current time, so a settlement that exists from the start is dated back
      // to two days after the waybill was created.
      known[0].settleTime = waybill.createTime + 2 * DAY
      if (status === WAYBILL_STATUS.resettled) propose(known[0], withFee(known[0], 300))
    }
  }
  return known
}

/**
 * Puts a new settlement in front, so index 0 is the latest. The code ends in the count before
 * insertion plus one: the first gets 1, and one entered after a dropped settlement gets 2.
 */
function enter(waybill: Waybill, version: Version, status: number): void {
  const known = freightSettlementsOf(waybill)
  known.unshift({
    ...version,
    id: newId(),
    settleCode: `JS${waybill.billCode!.slice(2)}${known.length + 1}`,
    status,
    settleTime: now(),
    changes: [],
  })
  waybill.settlement = version.rows
}

/** Adds a waiting fee to the first vehicle. */
const withFee = ({ rows: [first, ...rest], files }: Version, depositFare: number): Version => {
  // The total starts from `settleAmount`, not from the old total, so a fee replaces an earlier one
  // instead of adding up. With 3000 for 30 tons and a fee of 300, the total is 3300 and the price
  // per ton 110.
  const settleTotalAmount = add(first.settleAmount, depositFare)
  return {
    rows: [
      {
        ...first,
        depositFare,
        settleTotalAmount,
        settleTotalPrice: Number((settleTotalAmount / first.settleWeight).toFixed(2)),
      },
      ...rest,
    ],
    files,
  }
}

/**
 * Stores the proposal with a copy of the current state. The settlement's own rows and files stay
 * in force until `endChange`, so amounts owed don't move while the change waits.
 */
function propose(settlement: Settlement, after: Version): void {
  const { rows, files } = settlement
  settlement.status = SETTLEMENT.changeWaits
  settlement.changes.unshift({ id: newId(), time: now(), statusStr: '待确认', before: { rows, files }, after })
}

export const latestSettlement = (waybill: Waybill): Settlement =>
  found(freightSettlementsOf(waybill)[0], '该运单还没有结算')

export function settleFreight(waybill: Waybill, version: Version, user: Person): void {
  step(waybill, WAYBILL_STATUS.delivered, WAYBILL_STATUS.settled, user, '运单结算')
  enter(waybill, version, SETTLEMENT.waits)
}

/** Ends a settlement that was refused or withdrawn. The provider has to settle again. */
export function dropSettlement(waybill: Waybill, status: number, user: Person, name: string): void {
  step(waybill, WAYBILL_STATUS.settled, WAYBILL_STATUS.delivered, user, name)
  // The dropped settlement stays in the list as history; only the waybill's rows are emptied, so
  // they no longer count as settled freight.
  latestSettlement(waybill).status = status
  waybill.settlement = []
}

export function acceptSettlement(waybill: Waybill, user: Person): void {
  step(waybill, WAYBILL_STATUS.settled, WAYBILL_STATUS.payable, user, '结算确认')
  latestSettlement(waybill).status = SETTLEMENT.confirmed
}

export function changeSettlement(waybill: Waybill, version: Version, user: Person): void {
  // Any amount already paid or invoiced blocks a change, as both were based on the current rows.
  if (!waybill.showSettleUpdate || waybill.paid || waybill.invoiced) throw refuse('该运单已付款或开票，不可变更结算')
  step(waybill, WAYBILL_STATUS.paid, WAYBILL_STATUS.resettled, user, '结算变更')
  propose(latestSettlement(waybill), version)
}

/** Ends a change. Only an accepted one takes effect. */
export function endChange(waybill: Waybill, statusStr: '已确认' | '已驳回' | '已撤回', user: Person): void {
  const settlement = latestSettlement(waybill)
  step(waybill, WAYBILL_STATUS.resettled, WAYBILL_STATUS.paid, user, '结算变更确认', statusStr)
  const [change] = settlement.changes
  // Without acceptance the last argument is `false`, which `Object.assign` skips, so just the
  // status changes. With it, the rows and files of `after` overwrite the current ones.
  Object.assign(settlement, { status: SETTLEMENT.confirmed }, statusStr === '已确认' && change.after)
  change.statusStr = statusStr
  waybill.settlement = settlement.rows
}

// Money

/** A bond, frozen until the freight is paid. */
interface Bond extends MoneyMovement {
  feeType: 3
  paymentId: number
  flowNo: string
}

/** The payments of a waybill. In each pair the shipper's are first, then the provider's. */
interface Books {
  moved: [MoneyMovement[], MoneyMovement[]]
  bonds: [Bond[], Bond[]]
}

const [RECEIVED, PAID, FROZEN, RELEASED] = [0, 1, 2, 3]
/**
 * `as const` keeps the literal types; `BOND` would otherwise be a plain number and not fit
 * `feeType: 3` in `Bond`.
 */
const [BOND, BOND_PAID, BALANCE_PAID, FREIGHT_RECEIVED] = [3, 8, 9, 103] as const

const books = new Map<Waybill, Books>()

/**
 * As with settlements, the books are stored before `write` asks for them again. An amount the
 * waybill has already paid becomes one opening movement per side.
 */
export function freightBooksOf(waybill: Waybill): Books {
  const known = books.get(waybill) ?? { moved: [[], []], bonds: [[], []] }
  if (!books.has(waybill)) {
    books.set(waybill, known)
    if (waybill.paid) write(waybill, waybill.paid, waybill.terms.demandPerson ?? '', BALANCE_PAID)
  }
  return known
}

/**
 * Books one payment twice: as paid for the shipper under the given fee type, and as received for
 * the provider under `FREIGHT_RECEIVED`. `waybill.paid` is left to the caller.
 */
function write(waybill: Waybill, amount: number, creator: string, feeType: number): void {
  const movement = { creator, receiveTime: now(), amount, sysAttachmentList: [] }
  const [shipper, provider] = freightBooksOf(waybill).moved
  shipper.unshift({ ...movement, paymentType: PAID, feeType })
  provider.unshift({ ...movement, paymentType: RECEIVED, feeType: FREIGHT_RECEIVED })
}

export const settledFreightOf = ({ settlement }: Waybill): number => total(settlement, 'settleTotalAmount')

/** The amount that the shipper still has to pay after the settlement. */
export const openFreightOf = (waybill: Waybill): number =>
  [WAYBILL_STATUS.payable, WAYBILL_STATUS.paid].includes(waybill.status)
    ? Math.max(add(settledFreightOf(waybill), -waybill.paid), 0)
    : 0

/** Enters a paid performance bond, in fen. */
export function keepBond(
  waybill: Waybill,
  side: number,
  fen: number,
  { userName }: Pick<Person, 'userName'>,
  { businessCode = '' }: PaymentResult,
): void {
  // Bonds still held can also be released through this callback, not just after the last payment.
  waybill.ended = () => releaseBonds(waybill)
  freightBooksOf(waybill).bonds[side].push({
    creator: userName,
    receiveTime: now(),
    paymentType: FROZEN,
    feeType: BOND,
    amount: fen / 100,
    sysAttachmentList: [],
    paymentId: newId(),
    flowNo: businessCode,
  })
}

/** Pays the provider. After the last payment the bonds are released, and the provider is asked for invoices. */
function receive(waybill: Waybill, amount: number, user: Person, feeType: number): void {
  // This must come before `waybill.paid` is raised. If the books don't exist yet, they open with
  // the amount paid so far; raised first, a payment of 1000 would be booked twice.
  write(waybill, amount, user.userName, feeType)
  waybill.paid = add(waybill.paid, amount)
  // Stops after a part payment. A waybill already in `paid` can owe again after an accepted
  // change, and paying that must not repeat the step below.
  if (openFreightOf(waybill) || waybill.status !== WAYBILL_STATUS.payable) return
  step(waybill, WAYBILL_STATUS.payable, WAYBILL_STATUS.paid, user, '运费支付')
  releaseBonds(waybill)
  tellOtherSide(waybill, user, {
    msgType: '运费到账',
    simpleContent: `运单${waybill.billCode}的运费已到账，请开票`,
    appJumpUrl: '/pages/myLogistics/quotationIndex?tabIndex=6',
  })
}

function releaseBonds(waybill: Waybill): void {
  const { buyer, seller, billCode, quoteCode } = waybill
  for (const [side, company] of [buyer, seller].entries()) {
    const { moved, bonds } = freightBooksOf(waybill)
    // `splice(0)` empties the list while handing over its bonds, so a second call finds nothing to
    // release.
    for (const { amount, creator } of bonds[side].splice(0)) {
      free(accountBehind(company), 'lyjamount', amount, billCode ?? quoteCode)
      moved[side].unshift({
        creator,
        receiveTime: now(),
        amount,
        paymentType: RELEASED,
        feeType: BOND,
        sysAttachmentList: [],
      })
    }
  }
}

export function payFreight(waybill: Waybill, amount: number, user: Person): PaymentResult {
  const { buyer, seller, billCode } = waybill
  const about = { transtype: 45, relationCode: billCode!, businessType: 17 }
  // The transfer comes first: if it throws, nothing is booked.
  const result = pay(accountBehind(buyer), accountBehind(seller), amount, about)
  receive(waybill, amount, user, BALANCE_PAID)
  return result
}

/** The part of a bond that can be paid to the provider: not more than the shipper owes. */
export const payableFrom = ({ amount }: Bond, waybill: Waybill): number => Math.min(amount, openFreightOf(waybill))

export function payFromBond(waybill: Waybill, paymentId: unknown, user: Person): void {
  const {
    bonds: [bonds],
  } = freightBooksOf(waybill)
  const bond = found(
    bonds.find(each => each.paymentId === paymentId),
    '该担保已处理',
  )
  const amount = payableFrom(bond, waybill)
  const { buyer, seller, billCode } = waybill
  // Draws on `lyjamount`, the same balance that `releaseBonds` frees.
  pay(accountBehind(buyer), accountBehind(seller), amount, { transtype: 43, relationCode: billCode! }, 'lyjamount')
  // The bond shrinks before `receive`, which may release what is left. With a bond of 500 and 300
  // owed, 300 is paid and 200 released; a bond used up is removed and not released at all.
  bond.amount = add(bond.amount, -amount)
  if (!bond.amount) bonds.splice(bonds.indexOf(bond), 1)
  receive(waybill, amount, user, BOND_PAID)
}
