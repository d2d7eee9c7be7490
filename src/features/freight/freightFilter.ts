import type { FilterField } from '@/components/filterFields'

/** By what the quotes and waybills of a side are looked for. Days in epoch ms. */
export interface FreightFilter {
  billCodeLike: string
  quoteCodeLike: string
  quoteCompanyNameLike: string
  billCompanyNameLike: string
  createTimeBegin: number | ''
  createTimeEnd: number | ''
  endTimeBegin: number | ''
  endTimeEnd: number | ''
  statusList: number[]
}

/** The two ranges of days, each as a list calls it. */
export type NamedDays = Record<'createTime' | 'endTime', (label: string) => FilterField<FreightFilter>>
