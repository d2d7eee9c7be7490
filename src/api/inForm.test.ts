/*
 * Checks both directions of the border to the platform: `inForm` turns answers into their declared
 * types, and `asItCame` turns records back for sending. The tables for reading pair a value as
 * sent with the value that pages see. Those for the way back first read a record with `inForm`,
 * because that attaches the origin which `asItCame` compares with, then change it as a page would.
 * The forms come from the real types, so the tests use real commands and field names.
 */
import { expect, test } from 'vitest'
import { reactive } from 'vue'
import { copyOf } from '@/util/copyOf'
import { type Answers, asItCame, inForm, partOf } from './inForm'

await inForm('todoMessage', {}) // loads the forms, which takes a while

type Settled = Record<string, unknown>
/**
 * `Object.entries` passes over symbols, so the origin is lost here, whereas `{ ...record }` would
 * take it along.
 */
const entriesOf = (record: object) => Object.fromEntries(Object.entries(record)) // without what a copy keeps

const file = { id: 7, path: '/7.png' }

// "007" stays a text because a number may not begin with a zero, and the long id because it
// exceeds `Number.MAX_SAFE_INTEGER`. The time with +0800 is eight hours ahead of UTC, so 08:00:05
// becomes 00:00:05.
test.each<[string, sent: unknown, read: unknown]>([
  ['a code and an amount', { status: '5', settleAmount: '3781.90' }, { status: 5, settleAmount: 3781.9 }],
  ['a time', { settleTime: '2027-01-31 08:00:05' }, { settleTime: new Date(2027, 0, 31, 8, 0, 5).getTime() }],
  [
    'a time with its zone',
    { settleTime: '2027-01-31T08:00:05.000+0800' },
    { settleTime: Date.UTC(2027, 0, 31, 0, 0, 5) },
  ],
  ['a text that is no number', { settleWeight: '未过磅', status: '007' }, { settleWeight: '未过磅', status: '007' }],
  ['a number that would lose its last digits', { id: '12345678901234567890' }, { id: '12345678901234567890' }],
  [
    'a code that is a text',
    { dlvySettleItemList: [{ vehicleColour: 3 }] },
    { dlvySettleItemList: [{ vehicleColour: '3' }] },
  ],
  ['nothing', { settleWeight: null, settleCode: '' }, { settleWeight: undefined, settleCode: undefined }],
  [
    'one entry in place of a list',
    { dlvySettleItemList: { settleAttachmentList: file } },
    { dlvySettleItemList: [{ settleAttachmentList: [file] }] },
  ],
  ['what no type mentions', { stamp: null }, { stamp: null }],
])('%s comes into the form of its type', async (_, sent, read) => {
  // `toMatchObject` lets further fields pass, so a row names just those it is about.
  expect((await inForm('query_bill_settle_detail', { data: [sent] })).data).toMatchObject([read])
})

// Where a list or record is expected, "" becomes null. A record that came in a list is its first
// entry, so an empty list gives null as well, while a null among rows is dropped.
test.each<[string, keyof Answers, sent: unknown, read: unknown]>([
  ['a page', 'page_order', { list: '', isLastPage: '0', total: '9' }, { list: null, isLastPage: false, total: 9 }],
  ['a file in a list of its own', 'auction_notice_query', { attachmentVO: [file] }, { attachmentVO: file }],
  ['a list with an empty row', 'company_user_list', [null, { id: '7', name: null }], [{ id: 7, name: '' }]],
  ['JSON that is no text', 'page_shop_flow', { list: [{ content: { n: 1 } }] }, { list: [{ content: '{"n":1}' }] }],
  ['a code without a name', 'query_car_type', { 7: null }, { 7: '' }],
  ['no record', 'auction_notice_query', '', null],
  ['an empty list for no record', 'auction_notice_query', [], null],
])('%s comes into the form of its type', async (_, command, sent, read) => {
  expect(await inForm(command, { data: sent })).toMatchObject({ data: read })
})

/** A stored settlement with all habits, and what pages make of it. */
test.each<[string, (record: Settled) => unknown, unknown]>([
  ['untouched', record => record, {}],
  ['a copy with one change', record => ({ ...record, settleAmount: 5 }), { settleAmount: 5 }],
  ['the same in a form', record => Object.assign(reactive({}), record, { settleAmount: 5 }), { settleAmount: 5 }],
  ['a deep copy with another row', record => ({ ...copyOf(record), settleTime: 0 }), { settleTime: 0 }],
  ['its fields in a form of its own', record => partOf(record, { ...entriesOf(record) }), {}],
])('a record goes back as it came, but for what the page has changed: %s', async (_, change, changed) => {
  // The trailing zeros, the null and the time as a text would all be lost if the values that pages
  // see were sent instead.
  const came = {
    id: '7',
    status: '5',
    settleAmount: '2680.50',
    settleWeight: null,
    settleTime: '2027-01-31 08:00:05',
    dlvySettleItemList: [{ id: '8', settleWeight: '13.00' }],
  }
  const record = (await inForm('query_bill_settle_detail', { data: [came] })).data![0] as Settled
  // Makes sure that the record really was converted; otherwise the comparison below would hold
  // without any work by `asItCame`.
  expect(record.settleAmount).toBe(2680.5)
  // In the reactive form, lists and origin are both read through proxies. Vue keeps one proxy per
  // object, so an untouched list still equals the one in the origin.
  expect(JSON.parse(JSON.stringify(asItCame(change(record))))).toEqual({ ...came, ...(changed as object) })
})

/** Fields on the screen hold texts. In the last column is what goes back. */
test.each<[string, came: unknown, shown: unknown, sent: unknown]>([
  ['settleAmount', '2680.50', '2680.5', '2680.50'],
  ['settleAmount', '2680.50', '2680', '2680'],
  ['settleAmount', '2680.50', '', ''],
  ['settleAmount', 2680.5, '2680.5', '2680.5'],
  ['settleAmount', '0.00', '', ''],
  ['settleCode', null, '', null],
  ['settleCode', null, '0', '0'],
  ['settleCode', 'JS1', '', ''],
  ['settleCode', '007', '7', '7'],
  ['photo', '2179', 2179, '2179'],
  ['photo', null, '', ''],
  ['photo', [], '', ''],
])('%s, which came as %j and shows %j, goes as %j', async (name, came, shown, sent) => {
  // "2680.50" is read as 2680.5, whose text is what the field shows, so the original goes back;
  // "2680" differs and goes as typed. An emptied "0.00" counts as a change, because 0 reads "0"
  // and not "". The empty list would also read "", which is why objects are left out of that
  // comparison.
  const [record] = (await inForm('query_bill_settle_detail', { data: [{ [name]: came }] })).data!
  expect(asItCame({ ...record, [name]: shown })).toEqual({ [name]: sent })
})

test('what a page leaves out stays out, and an emptied field wins over a stored one', async () => {
  const came = { id: '7', settleCode: null, settleAmount: '2.50' }
  // The rest of a destructuring copies symbols too, so `record` keeps its origin although `id` is
  // gone.
  const { id, ...record } = (await inForm('query_bill_settle_detail', { data: [came] })).data![0] as Settled
  expect(id).toBe(7)
  // `asItCame` walks the fields that are present, not those of the origin, so `id` isn't brought
  // back. The wrapping object has no origin and is simply searched for records.
  expect(asItCame({ row: record })).toEqual({ row: { settleCode: null, settleAmount: '2.50' } })
  // The empty field has to remain as a name with the value undefined. If the name were missing,
  // "JS1" would show through.
  expect({ settleCode: 'JS1', ...record }.settleCode).toBeUndefined()
})
