import { found } from '../contract.ts'
import { add, DAY, newId, now, total } from './basics.ts'
import { dealsOf, tellOtherSide } from './deals.ts'
import { keepPicture } from './files.ts'
import { cardAddress, step, type Waybill, WAYBILL_STATUS, waybills } from './freight.ts'
import { latestSettlement, settledFreightOf } from './freightMoney.ts'
import type { Invoice } from './papers.ts'
import type { Person } from './people.ts'

/** An invoice of a provider for a waybill. */

export interface FreightInvoice extends Invoice {
  id: number
  creator: string
}

const issued = new Map<Waybill, FreightInvoice[]>()

/** The invoices of a waybill. One that is done from the start gets two: one with a document, one with a picture. */
export function invoicesOf(waybill: Waybill): FreightInvoice[] {
  const known = issued.get(waybill) ?? (waybill.status === WAYBILL_STATUS.done ? firstInvoices(waybill) : [])
  issued.set(waybill, known)
  return known
}

function firstInvoices(waybill: Waybill): FreightInvoice[] {
  const { quotePerson: creator, billCode } = waybill
  const [amount, weight] = [settledFreightOf(waybill), settledWeight(waybill)]
  return [
    { invoiceNum: 30, invoiceAmount: 3540, showViewBtn: 'Y', path: keepPicture('运费发票.png').path },
    {
      invoiceNum: add(weight, -30),
      invoiceAmount: add(amount, -3540),
      sysAttachmentList: [keepPicture('运费发票第一联.png')],
    },
  ].map((about, index) => ({
    ...about,
    id: newId(),
    invoiceId: newId(),
    creator,
    invoiceNo: `0263${billCode!.slice(-8)}${index + 1}`,
    invoiceCode: '032002600111',
    invoiceTime: now() - DAY,
  }))
}

export const settledWeight = (waybill: Waybill): number =>
  waybill.settlement.length ? total(latestSettlement(waybill).rows, 'settleWeight') : 0

/** Replaces the invoices of a waybill. The provider can change them until they are complete. */
export function issue(waybill: Waybill, invoices: FreightInvoice[], user: Person, isComplete = false): void {
  step(
    waybill,
    WAYBILL_STATUS.paid,
    isComplete ? WAYBILL_STATUS.done : WAYBILL_STATUS.paid,
    user,
    isComplete ? '开票完成' : '运单开票',
  )
  issued.set(waybill, invoices)
  waybill.invoiced = total(invoices, 'invoiceAmount')
  if (isComplete) {
    tellOtherSide(waybill, user, {
      msgType: '运单发票',
      simpleContent: `运单${waybill.billCode}已开票`,
      appJumpUrl: cardAddress(waybill, 0, 5),
    })
  }
}

/** Finds an invoice by the id of its document, for both sides. */
export const findFreightInvoice = (user: Person, id: number): FreightInvoice =>
  found(
    dealsOf(waybills, user)
      .flatMap(invoicesOf)
      .find(({ invoiceId }) => invoiceId === id),
    '发票不存在',
  )
