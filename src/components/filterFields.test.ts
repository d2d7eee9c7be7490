import { expect, test } from 'vitest'
import { type FilterField, isNarrowing, wholeDays } from './filterFields'

const begin = { type: 0, from: 1 as number | '', to: 2 as number | '', statuses: [1] }
const fields: FilterField<typeof begin>[] = [
  { kind: 'choice', key: 'type', label: '交易类型', options: [{ label: '全部', value: 0 }] },
  { kind: 'dates', from: 'from', to: 'to', label: '选择日期', as: wholeDays, fallback: Date.now },
  {
    kind: 'tags',
    many: true,
    key: 'statuses',
    label: '状态',
    options: [
      { label: '执行中', value: 1 },
      { label: '交易成功', value: 2 },
    ],
  },
]
const all = { ...begin, statuses: [1, 2] }

test.each([
  [false, 'the range and the choice that a list begins with', all],
  [true, 'another range', { ...all, from: 2 }],
  [true, 'another choice', { ...all, type: 4 }],
  [true, 'today, for want of a range', { ...all, from: '' as const, to: '' as const }],
  [true, 'some statuses, though the list begins with them', begin],
])('a filter is at work: %s for %s', (narrowing, _, filter) => {
  expect(isNarrowing(filter, fields, begin)).toBe(narrowing)
})
