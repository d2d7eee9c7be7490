/*
 * Checks the words by which a list tells what narrows it, and the moments between which whole days
 * lie. The cases share one filter and one set of fields; each lays its change over `begin`, so
 * whatever it leaves alone still adds its words.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { options } from '@/config/option'
import { dayTexts, type FilterField, narrowingWords, wholeDays } from './filterFields'

/**
 * `begin` narrows the list already: two of three statuses are chosen, and the empty first range
 * falls back to today. Type 0 is 全部, which gives no word.
 */
const begin = {
  code: '',
  type: 0 as number | '',
  from: '' as number | '',
  to: '' as number | '',
  signedFrom: '',
  signedTo: '',
  statuses: [1, 2],
  place: [] as string[],
  weight: ['', ''] as [string, string],
}
/**
 * With two `dates` fields, each puts its label before its days.
 */
const fields: FilterField<typeof begin>[] = [
  { kind: 'text', key: 'code', label: '订单编号：' },
  { kind: 'choice', key: 'type', label: '交易类型', options: options(['全部', 0], ['提现', 4]) },
  { kind: 'dates', from: 'from', to: 'to', label: '选择日期', as: wholeDays, fallback: () => [Date.now(), Date.now()] },
  { kind: 'dates', from: 'signedFrom', to: 'signedTo', label: '签收时间', as: dayTexts },
  {
    kind: 'tags',
    many: true,
    key: 'statuses',
    label: '状态',
    options: options(['执行中', 1], ['待开票', 2], ['失败', 3]),
  },
  { kind: 'region', key: 'place', label: '目的地' },
  { kind: 'range', key: 'weight', label: '重量' },
]

// The shorter side of `many` tags is named: [1, 2] leaves out one and has two, so 不含失败; [2] leaves
// out two and has one, so 待开票. An end on 2099-12-31 is `LAST_DAY` and reads as open.
test.each<[about: string, change: Partial<typeof begin>, words: string[]]>([
  ['what it begins with', {}, ['选择日期：今天', '不含失败']],
  ['all statuses', { statuses: [1, 2, 3] }, ['选择日期：今天']],
  ['a few of them', { statuses: [2] }, ['选择日期：今天', '待开票']],
  [
    'a range by its moments',
    { from: dayjs('2026-05-01').valueOf(), to: dayjs('2026-05-02').endOf('day').valueOf(), statuses: [] },
    ['选择日期：2026-05-01 至 2026-05-02'],
  ],
  [
    'a range without an end',
    { signedFrom: '2026-05-01', signedTo: '2099-12-31' },
    ['选择日期：今天', '签收时间：2026-05-01 起', '不含失败'],
  ],
  [
    'what the user has set',
    {
      code: 'XS7',
      type: 4,
      signedFrom: '2026-05-01',
      signedTo: '2026-05-01',
      place: ['江苏省', '南京市'],
      weight: ['', '20'],
    },
    ['订单编号：XS7', '提现', '选择日期：今天', '签收时间：2026-05-01', '不含失败', '江苏省南京市', '重量：20以下'],
  ],
])('a list says what narrows it: %s', (_, change, words) => {
  expect(narrowingWords({ ...begin, ...change }, fields)).toEqual(words)
})

test('a single range of days needs no name', () => {
  // The slice keeps just the first `dates` field, so no other range calls for the label.
  expect(narrowingWords(begin, fields.slice(2, 3))).toEqual(['今天'])
})

test('whole days go from the first second to the last', () => {
  // Months count from 0, so this is January. The end is the last full second, without the 999 ms
  // that `endOf('day')` would add.
  expect(wholeDays(new Date(2027, 0, 1, 8), new Date(2027, 0, 31, 12, 5))).toEqual([
    new Date(2027, 0, 1).getTime(),
    new Date(2027, 0, 31, 23, 59, 59).getTime(),
  ])
})
