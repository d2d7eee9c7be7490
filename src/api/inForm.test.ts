import { expect, test } from 'vitest'
import { inForm } from './inForm'

await inForm('todoMessage', {}) // loads the forms, which takes a while

const file = { id: 7, path: '/7.png' }

test.each<[string, sent: unknown, read: unknown]>([
  ['a code and an amount', { status: '5', settleAmount: '3781.90' }, { status: 5, settleAmount: 3781.9 }],
  ['a time', { settleTime: '2027-01-31 08:00:05' }, { settleTime: new Date(2027, 0, 31, 8, 0, 5).getTime() }],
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
