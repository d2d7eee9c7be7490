import { expect, it } from 'vitest'
import * as checks from './pcValidate'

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
  [
    'identityReg',
    text => checks.identityReg.test(text),
    ['34010419900307123x'],
    ['340104300003071234', '340104199013071234', '34010419900307123'],
  ],
  ['mobileReg', text => checks.mobileReg.test(text), ['13800138000'], ['12800138000', '+8613800138000']],
  ['isDecimal', text => checks.isDecimal(text, 6, 2), ['', '.5', '123456.78'], ['12.', '1234567', '1.234', '-1']],
  ['isZeroAmount', checks.isZeroAmount, ['0', '0.00'], ['', '0.01', undefined]],
  ['phoneReg', text => checks.phoneReg.test(text), ['12800138000'], ['138001380000', 'x13800138000']],
  [
    'validatePassword',
    checks.validatePassword,
    ['abcdefg1', 'ABCDefgh', 'abcdefg ', '1234567!'],
    ['abcdefgh', 'abcdef1', 'abcdefghijklmnopqrst1', '         ', 'abcdefg1钢'],
  ],
])('%s', (_, check, right, wrong) => {
  expect(right.filter(value => !check(value))).toEqual([])
  expect(wrong.filter(value => check(value as string))).toEqual([])
})
