import { type FilterField, wholeDays } from '@/components/filterFields'

/** The filter fields that shippers and providers share. Days are epoch ms. */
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

/** The field for one of the two ranges of days. The lists have different labels. */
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
