import dayjs from 'dayjs'
import type { SysAttachment } from '@/api/records/attachment'
import type { EnteredInvoice } from '@/api/records/invoice'
import type { Check } from '@/composables/useForm'
import { bigMinus } from '@/util/bigNumberHelpers'
import { amountChecks, isDecimal, isZeroAmount } from '@/util/pcValidate'
import { sumFormat, toFixed } from '@/util/utils'

/** An invoice in a form, for an order or a freight: what is written on a picture of it. */
export interface InvoiceRow {
  /** of one that is stored */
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
  picture?: SysAttachment | null
  /** as the platform gave it: it goes back with every field */
  loaded?: EnteredInvoice
}

/** An invoice of which there is a picture. It counts as received when the form was opened. */
export const newInvoice = (picture: SysAttachment, openedAt: Date): InvoiceRow => ({
  invoiceNo: '',
  invoiceCode: '',
  invoiceNum: '',
  invoiceAmount: '',
  invoiceTime: dayjs(openedAt).format('YYYY-MM-DD HH:mm:00'),
  remark: '',
  picture,
})

/** A time of the platform's in epoch ms: it comes so, also as text, or as a date text. */
export const epochOf = (time: EnteredInvoice['invoiceTime']): number | undefined =>
  dayjs(Number(time) || time || NaN).valueOf() || undefined

export function invoiceTime(time: EnteredInvoice['invoiceTime'], pattern = 'YYYY-MM-DD HH:mm:ss'): string {
  const moment = epochOf(time)
  return moment ? dayjs(moment).format(pattern) : ''
}

export const enteredInvoice = (loaded: EnteredInvoice): InvoiceRow => ({
  id: loaded.invoiceId ?? loaded.id ?? [loaded.invoiceCode, loaded.invoiceNo].join(),
  invoiceNo: loaded.invoiceNo ?? '',
  invoiceCode: loaded.invoiceCode ?? '',
  invoiceNum: String(loaded.invoiceNum ?? ''),
  invoiceAmount: toFixed(loaded.invoiceAmount),
  invoiceTime: invoiceTime(loaded.invoiceTime),
  remark: loaded.remark ?? '',
  picture: loaded.sysAttachment,
  loaded,
})

/** What both kinds of forms send of an invoice. */
export const invoiceToSend = ({ id: _, picture, loaded, ...invoice }: InvoiceRow) => ({
  ...loaded,
  ...invoice,
  ...(picture && { attachmentIds: picture.id }),
})

/** An invoice as far as it tells that it is the same one: a number alone is not enough where there is a code. */
export type IssuedInvoice = Pick<EnteredInvoice, 'invoiceNo' | 'invoiceCode'> & {
  invoiceAmount?: EnteredInvoice['invoiceAmount']
}

const numberOf = ({ invoiceCode, invoiceNo }: IssuedInvoice): string => `${invoiceCode || ''} ${invoiceNo}`

export const isSameInvoice = (one: IssuedInvoice, other: IssuedInvoice): boolean =>
  !!one.invoiceNo && numberOf(one) === numberOf(other)

interface InvoicedSum {
  /** yuan */
  settled: number
  /** left out where nobody knows what has been issued before */
  invoiced?: number
  /** there will be no more invoices */
  complete?: boolean
}

/**
 * What is asked before invoices go out. Who ends invoicing too early can't add any, and more than was settled is a slip:
 * then he is told both sums.
 */
export function invoiceQuestion(question: string, { settled, invoiced, complete }: InvoicedSum): string {
  const last = complete ? `完成后不能再添加发票，${question}` : question
  if (invoiced === undefined) return last
  const missing = bigMinus(settled, invoiced)
  if (!missing || (missing > 0 && !complete)) return question
  const sums = `发票合计${sumFormat(invoiced)}元，${missing > 0 ? '少于' : '超过'}结算金额${sumFormat(settled)}元。`
  return sums + (missing > 0 ? last : question)
}

export interface InvoiceRules {
  /** what is said where the quantity is missing */
  missingNum: string
  /** what is said where the code is missing; without it there may be none */
  missingCode?: string
}

export const invoiceChecks = ({ missingNum, missingCode }: InvoiceRules): Check<InvoiceRow>[] => [
  ['invoiceNo', '请输入发票号码'],
  ...(missingCode ? ([['invoiceCode', missingCode]] satisfies Check<InvoiceRow>[]) : []),
  ['invoiceNum', missingNum],
  ['invoiceNum', '请保留6位正整数,4位小数', row => !isDecimal(row.invoiceNum, 6, 4)],
  ['invoiceNum', '不能为0', row => isZeroAmount(row.invoiceNum)],
  ['invoiceAmount', '请输入发票金额'],
  ...amountChecks('invoiceAmount', 13),
  ['invoiceTime', '请选择收票日期'],
]
