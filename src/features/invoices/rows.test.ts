/*
 * Tests the checks, the sent form and the confirming question of invoices, without any request. A
 * fixed clock and one valid invoice, `filled`, serve the first tests, which change one field at a
 * time or only the rules. `stored` then goes through `enteredInvoice` and `orderInvoicesToSend`,
 * as when an order's invoices are corrected. The last table compares settled with invoiced sums.
 */
import { expect, it, vi } from 'vitest'
import type { EnteredInvoice } from '@/api/records/invoice'
import { firstWrong } from '@/composables/useForm'
import { enteredInvoice, invoiceChecks, invoiceQuestion, type InvoiceRow, invoiceToSend, newInvoice } from './rows'
import { orderInvoicesToSend } from './ways'

const picture = { id: 7, path: 'https://platform/7.png' }
// Must come before `filled`, because `newInvoice` reads the clock. The 12 seconds show whether a
// time was cut to the minute.
vi.setSystemTime(new Date(2027, 0, 1, 9, 30, 12))
const filled: InvoiceRow = {
  ...newInvoice(picture),
  invoiceNo: '026322000018',
  invoiceNum: '12.3456',
  invoiceAmount: '1000.50',
}

// The empty change proves that `filled` itself passes, so each other message comes from the one
// field changed. 12.34567 has five decimals where four are allowed, and 12345678901234 has 14
// digits where 13 are.
it.each<[Partial<InvoiceRow>, string | undefined]>([
  [{}, undefined],
  [{ invoiceNo: '' }, '请输入发票号码'],
  [{ invoiceNum: '' }, '请输入数量'],
  [{ invoiceNum: '12.34567' }, '请保留6位正整数,4位小数'],
  [{ invoiceNum: '0.0' }, '不能为0'],
  [{ invoiceAmount: '' }, '请输入发票金额'],
  [{ invoiceAmount: '12345678901234' }, '金额请保留13位正整数,2位小数'],
  [{ invoiceAmount: '0.00' }, '金额不能为0'],
])('an invoice with %o', (typed, expected) => {
  expect(firstWrong({ ...filled, ...typed }, invoiceChecks({ missingNum: '请输入数量' }))?.text).toBe(expected)
})

it('a freight invoice needs its code', () => {
  const rules = { missingNum: '请输入发票数量', missingCode: '请输入发票代码' }
  // `filled` has an empty code, which is wrong only when the rules bring a message for it.
  expect(firstWrong(filled, invoiceChecks(rules))?.text).toBe('请输入发票代码')
})

it('is received when its picture is added', () => {
  // 09:30:12 becomes 09:30:00, as new invoices get whole minutes.
  expect(filled.invoiceTime).toBe('2027-01-01 09:30:00')
  expect(invoiceToSend(filled)).toMatchObject({ invoiceNo: '026322000018', attachmentIds: 7 })
})

const entered = new Date(2027, 0, 1, 9, 30, 12).getTime()
const stored: EnteredInvoice & { source: string } = {
  invoiceId: 3,
  invoiceNo: '007',
  invoiceNum: 12,
  invoiceAmount: 100,
  invoiceTime: entered,
  startTime: entered,
  sysAttachment: picture,
  source: 'web',
}

it('an entered invoice goes back with every field, also if the last answer had other ones', () => {
  // The row is made from the copy with "web", but the order holds "app". Both have `invoiceId` 3,
  // so the order's copy is found and its unknown fields win, while the form's own fields replace
  // the stored ones: 12 goes back as "12" and 100 as "100.00".
  const order = { orderCode: 'XS1', invoiceInfos: [{ ...stored, source: 'app' }] }
  expect(orderInvoicesToSend('1', order, [enteredInvoice(stored)])).toEqual([
    {
      ...stored,
      source: 'app',
      orderId: '1',
      orderCode: 'XS1',
      invoiceCode: '',
      invoiceNum: '12',
      invoiceAmount: '100.00',
      invoiceTime: '2027-01-01 09:30:12',
      remark: '',
      attachmentIds: 7,
    },
  ])
})

it('an invoice without the time of its entry gets that of sending', () => {
  // The clock stands still, so the time of sending can be compared exactly.
  const order = { orderCode: 'XS1', invoiceInfos: [{ ...stored, startTime: undefined }] }
  expect(orderInvoicesToSend('1', order, [enteredInvoice(stored)])).toMatchObject([{ startTime: Date.now() }])
})

/**
 * Both sides have the same quantity by default, so only the amounts differ unless a case gives its
 * own.
 */
const sums = (amount: number, num = 12.48) => ({ num, amount })
// With 100 settled and 60 invoiced nothing is said while more can follow, but 100.5 is reported
// even then. A settled amount of 0 counts as unknown.
it.each<[string, Parameters<typeof invoiceQuestion>[1], string]>([
  ['a part, with more to come', { settled: sums(100), invoiced: sums(60), ending: '开票完成' }, '是否确认开票？'],
  [
    'all of it, but does not end that',
    { settled: sums(100), invoiced: sums(100), ending: '开票完成' },
    '发票已齐，还需点“开票完成”。是否确认开票？',
  ],
  [
    'too much',
    { settled: sums(100), invoiced: sums(100.5), ending: '开票完成' },
    '发票100.50元，超过结算100.00元。是否确认开票？',
  ],
  [
    'all of it, and no more',
    { settled: sums(1000), invoiced: sums(1000), last: 'ends' },
    '发票数量12.48、金额1,000.00元，与结算一致。完成后不能再添加发票。是否确认开票？',
  ],
  [
    'a part, and no more',
    { settled: sums(1000), invoiced: sums(0, 0), last: 'ends' },
    '发票数量0、金额0.00元，少于结算数量12.48、金额1,000.00元。完成后不能再添加发票。是否确认开票？',
  ],
  ['nobody knows what, and no more', { settled: sums(100), last: 'ends' }, '完成后不能再添加发票。是否确认开票？'],
  ['something of unknown goods', { settled: sums(0, 0), invoiced: sums(100), ending: '开票完成' }, '是否确认开票？'],
  ['all of it after a refusal', { settled: sums(100), invoiced: sums(100), last: true }, '是否确认开票？'],
  [
    'too little after a refusal',
    { settled: sums(1000), invoiced: sums(999), last: true },
    '发票999.00元，少于结算1,000.00元。完成后不能再添加发票。是否确认开票？',
  ],
  [
    'the right amount for ten times the weight',
    { settled: sums(100), invoiced: sums(100, 124.8), last: true },
    '发票数量124.8，结算数量12.48。是否确认开票？',
  ],
])('who invoices %s is asked', (_, invoices, expected) =>
  expect(invoiceQuestion('是否确认开票？', invoices)).toBe(expected),
)
