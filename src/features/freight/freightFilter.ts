import { type FilterField, wholeDays } from '@/components/filterFields'

/** By what both sides look for their quotes and waybills, besides what each has of its own. Days in epoch ms. */
export interface FreightFilter extends Record<
  'createTimeBegin' | 'createTimeEnd' | 'endTimeBegin' | 'endTimeEnd',
  number | ''
> {
  statusList: number[]
}

export const anyRow = (): FreightFilter => ({
  createTimeBegin: '',
  createTimeEnd: '',
  endTimeBegin: '',
  endTimeEnd: '',
  statusList: [],
})

/** One of the two ranges of days, as a list calls it. */
export const daysField = (name: 'createTime' | 'endTime', label: string): FilterField<FreightFilter> => ({
  kind: 'dates',
  from: `${name}Begin`,
  to: `${name}End`,
  label,
  as: wholeDays,
})

export const freightQuery = <Filter extends FreightFilter>(filter: Filter, pageNo: number) => ({
  ...filter,
  createTimeBegin: filter.createTimeBegin || null,
  createTimeEnd: filter.createTimeEnd || null,
  endTimeBegin: filter.endTimeBegin || null,
  endTimeEnd: filter.endTimeEnd || null,
  type: 0 as const,
  createTime: [],
  endTime: [],
  pageSize: 10,
  pageNo,
})
