import { expect, test } from 'vitest'
import { type Answers, inForm } from './inForm'

await inForm('todoMessage', {}) // loads the forms, which takes a while

const file = { id: 7, path: '/7.png' }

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
  ['nothing', { settleWeight: null, settleCode: '' }, {}],
  [
    'one entry in place of a list',
    { dlvySettleItemList: { settleAttachmentList: file } },
    { dlvySettleItemList: [{ settleAttachmentList: [file] }] },
  ],
  ['what no type mentions', { stamp: null }, { stamp: null }],
])('%s comes into the form of its type', async (_, sent, read) => {
  expect((await inForm('query_bill_settle_detail', { data: [sent] })).data).toEqual([read])
})

test.each<[string, keyof Answers, sent: unknown, read: unknown]>([
  ['a page', 'page_order', { list: '', isLastPage: '0', total: '9' }, { list: null, isLastPage: false, total: 9 }],
  ['a file in a list of its own', 'auction_notice_query', { attachmentVO: [file] }, { attachmentVO: file }],
  ['a list with an empty row', 'company_user_list', [null, { id: '7', name: null }], [{ id: 7, name: '' }]],
  ['JSON that is no text', 'page_shop_flow', { list: [{ content: { n: 1 } }] }, { list: [{ content: '{"n":1}' }] }],
  ['a code without a name', 'query_car_type', { 7: null }, { 7: '' }],
  ['no record', 'auction_notice_query', '', null],
  ['an empty list for no record', 'auction_notice_query', [], null],
])('%s comes into the form of its type', async (_, command, sent, read) => {
  expect((await inForm(command, { data: sent })).data).toEqual(read)
})
