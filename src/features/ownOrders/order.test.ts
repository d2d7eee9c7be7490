/*
 * Exercises the order form as plain data: a pasted text changes it, an old order is copied and
 * made ready to send, and a long text is split and its answers joined. `takeText` changes the form
 * in place, so each case builds a fresh one.
 */
import { expect, it, test } from 'vitest'
import { options } from '@/config/option'
import { newLine } from './lines'
import { joinParsed, newOrder, orderAgain, orderToSend, takeText, textParts } from './order'

const chosen = { contacts: '郑海', contactsMobile: '13900000100', contactId: 7 }
const filled = () => ({
  ...newOrder(),
  ...chosen,
  transportCity: '南京市',
  remark: '带质保书',
  deliveryTemplateId: 2,
  lines: [newLine()],
})

// Without an earlier text, the chosen contact goes only if the new text names one. A name alone
// still clears the old number and `contactId`, so that no mixed contact is left.
it.each([
  ['nothing', {}, {}],
  ['empty texts', { contacts: '', itemList: [] }, {}],
  ['a place', { transportCity: '合肥市' }, { transportCity: '合肥市' }],
  [
    'somebody else',
    { contacts: '冯洁', contactsMobile: '13900000101' },
    { contacts: '冯洁', contactsMobile: '13900000101', contactId: '' },
  ],
  ['a name without a number', { contacts: '冯洁' }, { contacts: '冯洁', contactsMobile: '', contactId: '' }],
])('a text that names %s leaves the rest', (_, parsed, changes) => {
  const order = filled()
  // Passing the form's lines as `own` keeps them. With the default `[]` they would be dropped,
  // even if the text has no goods.
  takeText(order, parsed, order.lines)
  expect(order).toEqual({ ...filled(), ...changes })
})

it('a second text is another order: nothing of the first one stays, but all that was entered by hand', () => {
  const order = { ...filled(), ...newOrder(), remark: '带质保书' }
  const first = {
    transportCity: '合肥市',
    contacts: '冯洁',
    contactsMobile: '13900000101',
    itemList: [{ breed: '盘螺' }],
  }
  takeText(order, first)
  const own = { ...newLine(), spec: 'Φ12×9m' }
  order.lines.push(own)
  // With `first` as the earlier text, the city and contact that still equal it are emptied, while
  // the remark stays because `first` had none. The 盘螺 line isn't in `own`, so it makes way for 高线.
  takeText(order, { itemList: [{ breed: '高线' }] }, [own], first)
  expect(order).toMatchObject({ transportCity: '', contacts: '', contactsMobile: '', remark: '带质保书' })
  expect(order.lines.map(({ breed }) => breed)).toEqual(['螺纹钢', '高线'])
})

test('an order that is wanted again is sent with its whole head, but not under its number', () => {
  const head = {
    orderCode: 'XS20261231000001',
    orderType: 0,
    orderStatus: 10,
    deliveryType: 0,
    transportMode: 2,
    createTime: 1,
    sumNum: 9,
    weight: 9,
    sumAmt: 9,
    priceSetId: 3,
    deliveryTemplateId: 5,
    transportCity: '南京市',
    contacts: '郑海',
    contactsMobile: '13900000100',
    saleChannelName: '商城',
    remark: undefined,
    orderItemAOList: [{ breed: '重废', spec: '', material: '一级', num: 2, curWeight: 1.25, weight: 2.5, amount: 0 }],
  }
  // Template 5 isn't among the options, so its id is emptied. The totals of 9 in the head give way
  // to sums over the lines: 2 pieces, 2.5 and 0.
  const sent = orderToSend(orderAgain(head), options(['网价', 3]), options(['标准出库单', 4]))
  expect(sent).toMatchObject({
    deliveryTypeName: '自提',
    transportModeName: '铁运',
    priceSetId: 3,
    priceSetName: '网价',
    deliveryTemplateId: '',
    deliveryTemplateName: '',
    contactsText: '郑海(13900000100)',
    transportCityName: '南京市',
    remark: '',
    saleChannelName: '商城',
    sumNum: 2,
    weight: 2.5,
    sumAmt: 0,
  })
  expect(sent).not.toHaveProperty('orderCode')
})

test('a long text is read in parts of whole lines', () => {
  const lines = Array.from({ length: 60 }, (_, index) => `螺纹钢/HRB400E/Φ${index}×9m/140`)
  // The 61 lines have 1377 characters with their breaks. The first part ends after 43 lines at
  // 978, because one more would make 1001.
  const parts = textParts([...lines, '备注：带质保书'].join('\n'))
  expect(parts.every(part => part.length <= 1000)).toBe(true)
  expect(parts.join('\n').split('\n')).toEqual([...lines, '备注：带质保书'])
  const [first, second] = [{ breed: '螺纹钢' }, { breed: '盘螺' }]
  expect(
    joinParsed([
      { remark: '', itemList: [first] },
      { remark: '带质保书', itemList: [second] },
    ]),
  ).toEqual({
    remark: '带质保书',
    itemList: [first, second],
  })
})
