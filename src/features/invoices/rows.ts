import dayjs from 'dayjs'
import type { SysAttachment } from '@/api/records/attachment'
import type { EnteredInvoice } from '@/api/records/invoice'
import type { Check } from '@/composables/useForm'
import { bigMinus } from '@/util/bigNumberHelpers'
import { amountChecks, isDecimal, isZeroAmount } from '@/util/pcValidate'
import { sumFormat, toFixed } from '@/util/utils'

/** An invoice on a form, for an order or a waybill. */
export interface InvoiceRow {
  /** missing for a new one */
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
  /** the stored invoice: all its fields are sent back */
  loaded?: EnteredInvoice
}

/** A new invoice for an uploaded picture. Its time is at first that of opening the form. */
export const newInvoice = (picture: SysAttachment, openedAt: Date): InvoiceRow => ({
  invoiceNo: '',
  invoiceCode: '',
  invoiceNum: '',
  invoiceAmount: '',
  invoiceTime: dayjs(openedAt).format('YYYY-MM-DD HH:mm:00'),
  remark: '',
  picture,
})

/** A time of the platform in epoch ms. It may come as a number, as its text, or as a date. */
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

/** The fields of an invoice that both kinds of forms send. */
export const invoiceToSend = ({ id: _, picture, loaded, ...invoice }: InvoiceRow) => ({
  ...loaded,
  ...invoice,
  ...(picture && { attachmentIds: picture.id }),
})

/** What identifies an invoice: its number, and its code if it has one. */
export type IssuedInvoice = Pick<EnteredInvoice, 'invoiceNo' | 'invoiceCode'> & {
  invoiceAmount?: EnteredInvoice['invoiceAmount']
}

const numberOf = ({ invoiceCode, invoiceNo }: IssuedInvoice): string => `${invoiceCode || ''} ${invoiceNo}`

export const isSameInvoice = (one: IssuedInvoice, other: IssuedInvoice): boolean =>
  !!one.invoiceNo && numberOf(one) === numberOf(other)

interface InvoicedSum {
  /** yuan */
  settled: number
  /** missing if it is unknown what has been invoiced before */
  invoiced?: number
  /** there will be no more invoices */
  complete?: boolean
}

/**
 * The question before invoices are sent. It shows both sums if they are more than was settled, or if invoicing ends
 * with too little: then no more can be added.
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
  ['invoiceNum', '不能为0', row => isZeroAmount(row.invoiceNum)],
  ['invoiceAmount', '请输入发票金额'],
  ...amountChecks('invoiceAmount', 13),
  ['invoiceTime', '请选择收票日期'],
]
