import { type Numeric, totalOf } from './bigNumberHelpers'

/** The units of a line of goods. */
export interface Units {
  numUnit?: string
  weightUnit?: string
}

/** Rows with their units, if a record came with any. */
export type RowsWith<Field extends string> = readonly (Units & { [Name in Field]?: Numeric })[] | null | undefined

export interface Sum {
  total: number
  unit: string
}

const USUAL = { numUnit: '件', weightUnit: '吨' } as const

/**
 * Adds up one field of all rows, with a sum for each unit: kilograms and tons can't be added. `usual` is the unit of rows
 * that name none.
 */
export function sumsByUnit<Field extends string>(
  rows: readonly (Units & { [Name in Field]?: Numeric })[],
  field: Field,
  unitField: keyof Units,
  usual: string = USUAL[unitField],
): Sum[] {
  const unitOf = (row: Units) => row[unitField] || usual
  const units = new Set(rows.map(unitOf))
  const sums = [...units].map(unit => ({
    unit,
    total: totalOf(
      rows.filter(row => unitOf(row) === unit),
      field,
    ),
  }))
  const nonZero = sums.filter(({ total }) => total)
  return nonZero.length ? nonZero : [{ total: 0, unit: sums[0]?.unit ?? usual }]
}

/** "12.3吨、2台" */
export const sumText = (sums: readonly Sum[], show: (total: number) => string = String): string =>
  sums.map(({ total, unit }) => show(total) + unit).join('、')

/**
 * The total that came with a record, as it is shown. The platform just adds up all numbers. So if the record's rows have
 * other units, each unit gets a sum of its own.
 */
export function totalOrSums<Field extends string>(
  total: string | number | undefined,
  unit: string | undefined,
  rows: RowsWith<Field>,
  field: Field,
  unitField: keyof Units,
  show?: (total: number) => string,
): { value?: string | number; unit?: string } {
  const usual = unit || USUAL[unitField]
  const sums = rows?.length ? sumsByUnit(rows, field, unitField, usual) : []
  return sums.some(sum => sum.unit !== usual) ? { value: sumText(sums, show) } : { value: total, unit: usual }
}
