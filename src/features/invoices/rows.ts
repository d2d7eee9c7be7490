import dayjs from 'dayjs'
import { fieldAsItCame } from '@/api/inForm'
import type { SysAttachment } from '@/api/records/attachment'
import type { EnteredInvoice } from '@/api/records/invoice'
import type { Check } from '@/composables/useForm'
import { bigMinus } from '@/util/bigNumberHelpers'
import { isFar } from '@/util/farPrice'
import { amountChecks, fieldChecks, isDecimal, isZero } from '@/util/pcValidate'
import { platformNow } from '@/util/platformTime'
import { showTime, sumFormat, toFixed } from '@/util/utils'

/** An invoice on a form, for an order or a waybill. */
export interface InvoiceRow {
  /** of a stored one */
  id?: number | string
  invoiceNo: string
  invoiceCode: string
  /** tons */
  invoiceNum: string
  /** yuan */
  invoiceAmount: string
  /** "YYYY-MM-DD HH:mm:ss" */
  invoiceTime: string
  remark: string
  picture?: SysAttachment
}

/** A new invoice for an uploaded picture. It is received now, unless the user changes that. */
export const newInvoice = (picture: SysAttachment): InvoiceRow => ({
  invoiceNo: '',
  invoiceCode: '',
  invoiceNum: '',
  invoiceAmount: '',
  invoiceTime: dayjs(platformNow()).format('YYYY-MM-DD HH:mm:00'),
  remark: '',
  picture,
})

const idOf = ({ invoiceId, id, invoiceCode, invoiceNo }: EnteredInvoice): number | string =>
  invoiceId ?? id ?? [invoiceCode, invoiceNo].join()

export const enteredInvoice = (stored: EnteredInvoice): InvoiceRow => ({
  id: idOf(stored),
  invoiceNo: stored.invoiceNo,
  invoiceCode: stored.invoiceCode ?? '',
  invoiceNum: String(stored.invoiceNum ?? ''),
  invoiceAmount: toFixed(stored.invoiceAmount),
  invoiceTime: stored.invoiceTime ? showTime(stored.invoiceTime) : '',
  remark: stored.remark ?? '',
  picture: stored.sysAttachment,
})

/** An invoice as it is sent. A stored one goes back with all its fields, also those that the form doesn't know. */
export const invoiceToSend = ({ id, picture, ...invoice }: InvoiceRow, stored: readonly EnteredInvoice[] = []) => ({
  ...stored.find(each => idOf(each) === id),
  ...invoice,
  ...(picture && { attachmentIds: fieldAsItCame(picture, 'id') }),
})

/** What identifies an invoice: its number, and its code if it has one. */
type Numbered = Pick<EnteredInvoice, 'invoiceNo' | 'invoiceCode'>

const numberOf = ({ invoiceCode, invoiceNo }: Numbered): string => `${invoiceCode || ''} ${invoiceNo}`

/** For the question: a number may come twice, because the first invoice was sent back, or the other side has entered it. */
export const repeatedNotice = (invoices: readonly Numbered[], issued: readonly Numbered[]): string =>
  invoices
    .filter((one, at) => [...issued, ...invoices.slice(0, at)].some(other => numberOf(one) === numberOf(other)))
    .map(({ invoiceNo }) => `发票 ${invoiceNo} 已录入过。`)
    .join('')

/** Tons and yuan, of invoices or of what they are for. */
export interface Sums {
  num: number
  amount: number
}

interface Invoiced {
  /** missing if it couldn't be loaded. Sums of 0 say the same: the goods haven't come with their order. */
  settled?: Sums
  /** missing if it is unknown what has been invoiced before */
  invoiced?: Sums
  /** No invoices can follow. "ends" is a button that says so itself. */
  last?: true | 'ends'
  /** the button that ends the invoicing, if this one doesn't */
  ending?: string
}

const LAST = '完成后不能再添加发票。'
const sumsText = ({ num, amount }: Sums): string => `数量${num}、金额${sumFormat(amount)}元`

/**
 * The question before invoices are sent. If they add up to something else than was settled, it says so, and whether more
 * can follow. The button that ends the invoicing always says both.
 */
export function invoiceQuestion(question: string, { settled, invoiced, last, ending }: Invoiced): string {
  if (!settled?.amount || !invoiced) return last ? LAST + question : question
  const missing = bigMinus(settled.amount, invoiced.amount)
  const compared = missing > 0 ? '少于' : missing < 0 ? '超过' : ''
  if (last === 'ends') {
    const isSame = !missing && settled.num === invoiced.num
    return `发票${sumsText(invoiced)}，${isSame ? '与结算一致' : `${compared}结算${sumsText(settled)}`}。${LAST}${question}`
  }
  if (missing < 0 || (missing && last)) {
    const sums = `发票${sumFormat(invoiced.amount)}元，${compared}结算${sumFormat(settled.amount)}元。`
    return sums + (missing > 0 ? LAST : '') + question
  }
  if (last && isFar(invoiced.num, settled.num)) return `发票数量${invoiced.num}，结算数量${settled.num}。${question}`
  return !missing && !last && ending ? `发票已齐，还需点“${ending}”。${question}` : question
}

export interface InvoiceRules {
  /** the message if the quantity is missing */
  missingNum: string
  /** the message if the code is missing; without a message the code is optional */
  missingCode?: string
}

export const invoiceChecks = ({ missingNum, missingCode }: InvoiceRules): Check<InvoiceRow>[] => [
  ['invoiceNo', '请输入发票号码'],
  ...(missingCode ? ([['invoiceCode', missingCode]] satisfies Check<InvoiceRow>[]) : []),
  ['invoiceNum', missingNum],
  ['invoiceNum', '请保留6位正整数,4位小数', row => !isDecimal(row.invoiceNum, 6, 4)],
  ...fieldChecks('invoiceNum', isZero),
  ['invoiceAmount', '请输入发票金额'],
  ...amountChecks('invoiceAmount', 13),
  ['invoiceTime', '请选择收票日期'],
]
