/*
 * Holds checks of form fields to values they must pass and values they must refuse. The first
 * table takes validators and runs every value twice, through the callback and through
 * `fieldChecks`, which must lead to the same text. The second takes plain tests that return a
 * boolean.
 */
import { expect, it } from 'vitest'
import * as checks from './pcValidate'

type Values = (string | number | null | undefined)[]

// A validator with two rules has a row for each message, since only the first broken rule speaks.
// For `isPrice`, '0.00' fits the digits and fails as zero. So does null, which reads as an empty
// text in the first rule and as 0 in the second.
it.each<[name: string, check: checks.Validator, passes: Values, message: string, refused: Values]>([
  [
    'isPrice',
    checks.isPrice,
    ['', undefined, '.5', 12.5, '1234567890123.99'],
    '金额请保留13位正整数,2位小数',
    ['12.', '12345678901234', '1.234', -1],
  ],
  ['isPrice of zero', checks.isPrice, ['0.01'], '金额不能为0', ['0.00', 0, null]],
  ['isUnitPrice', checks.isUnitPrice, ['', 123456.78], '金额请保留6位正整数,2位小数', [undefined, null, '1234567']],
  ['isUnitPrice of zero', checks.isUnitPrice, ['.5'], '金额不能为0', ['0', 0]],
  ['isZero', checks.isZero, [undefined, 'abc', 0.001], '不能为0', ['', ' ', null, '0.00']],
  ['isZeroWeight', checks.isZeroWeight, ['', null, undefined, '0.000', '00'], '重量不能为0', [' 0 ', 0]],
  ['validZero', checks.validZero, ['', null, undefined, 'abc', '0.001', 10], '不能为0', ['0', '0.000', '-0', 0]],
  ['isNumber', checks.isNumber, ['', '0012', 12], '请输入正整数', [null, undefined, '1.5', -1]],
  ['isNum', checks.isNum, ['', null, undefined, 0, '000000'], '最多为6位正整数', ['0000000', '1.5']],
  [
    'isIdentity',
    checks.isIdentity,
    ['', null, '34010419900307123x'],
    '请输入正确的身份证号码',
    ['340104300003071234', '340104199013071234', '34010419900307123'],
  ],
  ['isMobilePhone', checks.isMobilePhone, ['', 13800138000], '请输入正确的手机号码', ['12800138000', '+8613800138000']],
  ['validatePhone', checks.validatePhone, ['', '12800138000'], '手机号码格式不正确', ['1280013800', '23800138000']],
  ['validateCode', checks.validateCode, ['', '012345'], '短信验证码格式不准确', ['12345', '12345a']],
])('%s', (_, check, passes, message, refused) => {
  const answers = (values: Values) =>
    values.map(value => {
      const calls: unknown[][] = []
      check({}, value, (...call) => calls.push(call))
      return calls
    })
  // `[[]]` is one call without arguments, so a check that never calls back fails here, and so does
  // one that calls twice.
  expect(answers(passes)).toEqual(passes.map(() => [[]]))
  expect(answers(refused)).toEqual(refused.map(() => [[new Error(message)]]))

  // In a form the same rules show the same text.
  const shown = (value: Values[number]) =>
    checks.fieldChecks('field', check).find(([, , isWrong]) => isWrong({ field: value }))?.[1]
  // The first rule whose test is true gives the text, so the order of the rules counts here as
  // well.
  expect(passes.map(shown)).toEqual(passes.map(() => undefined))
  expect(refused.map(shown)).toEqual(refused.map(() => message))
})

it.each<[string, (value: string) => boolean, string[], (string | null | undefined)[]]>([
  [
    'isBankCardNo',
    checks.isBankCardNo,
    ['6222020200112233445', 'A1'],
    ['', null, undefined, '6222 0202', '1'.repeat(26)],
  ],
  ['isBankCardName', checks.isBankCardName, ['中国工商银行', 'ABC银行1'], ['', null, '银行(合肥)', '中国 银行']],
  [
    'isEmail',
    checks.isEmail,
    ['wang_jg-1@cuigang.com.cn', 'li.chen@qinghe.cn', 'chen@mail.qinghe.com.cn', '88@a-b.info'],
    ['a@b', 'a.@b.cn', '.a@b.cn', 'a@b..cn', 'a@b.c', 'a b@c.cn', 'a@b@c.cn', null],
  ],
  [
    'isIdCard',
    checks.isIdCard,
    ['340104300003071234', '34010419900307123X'],
    ['340104170003071234', '040104199003071234', ''],
  ],
  ['isInteger', checks.isInteger, ['', '007'], ['1.0', '-1', null]],
  [
    'isMobile',
    checks.isMobile,
    ['13800138000', '+8613800138000', '008613800138000'],
    ['8613800138000', '12800138000', ''],
  ],
  ['phoneReg', text => checks.phoneReg.test(text), ['12800138000'], ['138001380000', 'x13800138000']],
  [
    'validatePassword',
    checks.validatePassword,
    ['abcdefg1', 'ABCDefgh', 'abcdefg ', '1234567!'],
    ['abcdefgh', 'abcdef1', 'abcdefghijklmnopqrst1', '         ', 'abcdefg1钢', null],
  ],
])('%s', (_, check, right, wrong) => {
  expect(right.filter(value => !check(value))).toEqual([])
  // The cast lets null and undefined in. They need a refusal of their own: as the text "null", a
  // missing value would pass for a card number of four letters.
  expect(wrong.filter(value => check(value as string))).toEqual([])
})
