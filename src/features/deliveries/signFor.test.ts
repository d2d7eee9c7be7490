import { expect, test } from 'vitest'
import type { SignForItem } from '@/api/records/delivery'
import { firstWrong } from '@/composables/useForm'
import { lineChecks, signForLine, weightByCount } from './signFor'

test('a count brings its weight along, where both are known, and never more than was shipped', () => {
  const weight = (num: string, perWeight: number | undefined, deliverWeight: number) =>
    weightByCount({ num, weight: '9.5', perWeight, deliverWeight })
  expect(weight('6', 2.4567, 17.1969)).toBe('14.740')
  expect(weight('7', 2.4567, 17.1969)).toBe('17.196')
  expect(weight('7', 2.5, 17.2)).toBe('17.200')
  expect(weight('0', 2.5, 17.2)).toBe('0.000')
  for (const unclear of ['', '1.5', '-1', '1234567']) expect(weight(unclear, 2.5, 17.2)).toBe('9.5')
  for (const unknown of [0, undefined]) expect(weight('7', unknown, 17.2)).toBe('9.5')
})

test('a line is signed for with a weight, and with no more than was shipped', () => {
  const item = { deliverNum: 7, deliverWeight: 17.196 } as SignForItem
  const complaint = (change: { num?: string; weight?: string }) => {
    const line = { ...signForLine(item, 7, 17.196), ...change }
    return firstWrong(line, lineChecks(line))?.text
  }
  const cases: [change: { num?: string; weight?: string }, complaint?: string][] = [
    [{}],
    [{ num: '' }],
    [{ weight: '0.000' }],
    [{ num: '8' }, '请输入不大于7的值'],
    [{ num: '1.5' }, '最多为6位正整数'],
    [{ num: '1234567' }, '最多为6位正整数'],
    [{ weight: '' }, '请输入重量'],
    [{ weight: '17.197' }, '请输入不大于17.196的值'],
    [{ weight: '0' }, '重量不能为0'],
    [{ weight: '-1' }, '重量请保留10位正整数,3位小数'],
    [{ weight: '1.2345' }, '重量请保留10位正整数,3位小数'],
  ]
  for (const [change, text] of cases) expect(complaint(change), JSON.stringify(change)).toBe(text)
})
