/*
 * Checks that a query survives the way through an address, and that addresses with raw, unencoded
 * values are still split at the right places.
 */
import { expect, test } from 'vitest'
import { formatAddress, parseAddress } from './address'

test('a page hands its query over whole', () => {
  const query = { companyName: 'A&B #2 = 100%', info: { amt: 5, list: ['a=b&c'] }, id: 7, none: undefined }
  const address = formatAddress('pages/Home/MsgList', query)
  expect(address).not.toMatch(/[ #]/)
  // The way back is not symmetric: numbers and records return as text, and the undefined entry is
  // gone.
  expect(parseAddress(address)).toEqual({
    route: 'pages/Home/MsgList',
    query: { companyName: 'A&B #2 = 100%', info: '{"amt":5,"list":["a=b&c"]}', id: '7' },
  })
})

// A record cut off in the middle has no closing bracket, so its value ends at the next "&". A part
// without "=" is skipped, while "empty=" gives an empty text.
test.each([
  ['/pages/Home/MsgList', 'pages/Home/MsgList', {}],
  ['pages/Home/MsgList?id=1&name=张三', 'pages/Home/MsgList', { id: '1', name: '张三' }],
  [
    '/pages/Home/MsgList?info={"name":"A&B","rate":"5%25","deep":{"x":"}"}}&from=cart',
    'pages/Home/MsgList',
    { info: '{"name":"A&B","rate":"5%25","deep":{"x":"}"}}', from: 'cart' },
  ],
  [
    '/pages/Home/MsgList?list=[1,2]&broken=100%&flag&empty=',
    'pages/Home/MsgList',
    { list: '[1,2]', broken: '100%', empty: '' },
  ],
  ['/pages/Home/MsgList?half={"name":"x&id=3', 'pages/Home/MsgList', { half: '{"name":"x', id: '3' }],
  ['/pages/nowhere?id=1', undefined, { id: '1' }],
  ['/pages/waybill/detail?id=3&companyName=北岭贸易&id=999', undefined, {}],
  ['https://example.com/', undefined, {}],
])('reads %s as the platform writes it', (address, route, query) => {
  expect(parseAddress(address)).toEqual({ route, query })
})
