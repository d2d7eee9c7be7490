import type { Numeric } from '@/util/bigNumberHelpers'
import { showTime } from '@/util/utils'

/** A column of a table of sessions, lots or companies. On phones these records are cards. */
export interface Column {
  label: string
  /** the field of the record */
  prop: string
  minWidth?: number
  align?: 'center'
  /** a running number, or a box to tick */
  type?: 'index' | 'selection'
  contentType?: 'money' | 'weight' | 'percent' | 'time'
  /** the field with the unit of a weight */
  unit?: string
  /** shows 0, too */
  needZero?: true
  formatter?: (value: Numeric) => string
  hidden?: boolean
}

export const indexColumn: Column = { label: '序号', prop: 'index', type: 'index' }

export const textOrDash = (text: Numeric): string => String(text || '-')

/** When a session begins or ends, in a list of sessions. */
export const timeColumn = (label: string, prop: string): Column => ({ label, prop, minWidth: 160, formatter: showTime })
