/*
 * Checks that the question joins bank, note and ending, and is empty without a note of the wanted
 * kind, as for 烟台银行 with B2B.
 */
import { expect, test } from 'vitest'
import { bankQuestion } from './bankQuestion'

test.each<[string | undefined, Parameters<typeof bankQuestion>[1], string]>([
  ['农业银行', undefined, '确认农业银行需开通网银支付功能,功能是否开通请联系银行了解详情'],
  ['农业银行', { ending: '?' }, '确认农业银行需开通网银支付功能?'],
  ['工商银行', { kind: 'B2B' }, '确认工商银行需开通企业支付业务,功能是否开通请联系银行了解详情'],
  ['烟台银行', { kind: 'B2B' }, ''],
  ['无名银行', undefined, ''],
  [undefined, undefined, ''],
])('an account at %s, worded %j: "%s"', (bankName, wording, question) => {
  expect(bankQuestion(bankName, wording)).toBe(question)
})
