/*
 * Checks the pure readers of typed text, without any field or event. Each pair has the text as
 * typed and as it should then stand in the field.
 */
import { expect, it } from 'vitest'
import { readCode, readContact, readNumber, readSmsCode } from './typing'

// A comma goes only before exactly three digits, so "2,650.50" loses it and "2,6" doesn't. What
// doesn't match comes back as typed.
it.each([
  ['40吨', '40'],
  ['约 2,650.50 元/吨', '2650.50'],
  ['￥12,345,678', '12345678'],
  ['５', '5'],
  ['8。5', '8.5'],
  ['3.2t', '3.2'],
  ['净重：31,980kg', '31980'],
  ['500千克', '500'],
  ['13%', '13'],
  ['.5', '.5'],
  ['12.', '12.'],
  ['', ''],
  // not one number: the form refuses it
  ['2,6', '2,6'],
  ['40-50吨', '40-50吨'],
  ['12件16吨', '12件16吨'],
  ['-5', '-5'],
  ['1.2.3', '1.2.3'],
  ['34010219970430531X', '34010219970430531X'],
])('a number is written as %j: %j', (typed, number) => {
  expect(readNumber(typed)).toBe(number)
})

// The country code is cut only before a 1 and ten more digits, so "86138" stays whole.
it.each([
  ['138 0000 0070', '13800000070'],
  ['+86 138-0000-0070 ', '13800000070'],
  ['\u202D138 0000 0070\u202C', '13800000070'],
  ['8613800000070', '13800000070'],
  ['0086 13800000070', '13800000070'],
  ['１３８００００００７０', '13800000070'],
  ['8881234-807', '8881234-807'],
  ['0551 6288-1234', '05516288-1234'],
  ['86138', '86138'],
  ['138000000701', '138000000701'],
  ['13800000070/13900000071', '13800000070/13900000071'],
  [' chen-li@qinghe.cn', 'chen-li@qinghe.cn'],
])('a phone number or a mail address is copied as %j: %j', (typed, contact) => {
  expect(readContact(typed)).toBe(contact)
})

it.each([
  ['皖A·12345 ', '皖A12345'],
  ['皖a d12345', '皖AD12345'],
  ['340102 19970430 531X', '34010219970430531X'],
])('a plate or certificate is copied as %j: %j', (typed, code) => {
  expect(readCode(typed)).toBe(code)
})

// The phone number has eleven digits in a row, so no six of them stand alone, and 246810 is found.
// Without six such digits the whole text is returned.
it.each([
  ['【翠岚汇】13800000070您好，验证码246810，5分钟内有效', '246810'],
  ['2468', '2468'],
  ['２４６８', '2468'],
  ['2468100', '2468100'],
])('a code is copied with its SMS: %j: %j', (typed, code) => {
  expect(readSmsCode(typed)).toBe(code)
})
