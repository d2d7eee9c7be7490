import { type Numeric, totalOf } from './bigNumberHelpers'

/** The units of a line of goods. */
export interface Units {
  numUnit?: string
  weightUnit?: string
}

export interface Sum {
  total: number
  unit: string
}

const USUAL = { numUnit: '件', weightUnit: '吨' } as const

/** Adds up one field of all rows, with a sum for each unit: kilograms and tons can't be added. */
export function sumsByUnit<Field extends string>(
  rows: readonly (Units & { [Name in Field]?: Numeric })[],
  field: Field,
  unitField: keyof Units,
): Sum[] {
  const unitOf = (row: Units) => row[unitField] || USUAL[unitField]
  const units = new Set(rows.map(unitOf))
  const sums = [...units].map(unit => ({
    unit,
    total: totalOf(
      rows.filter(row => unitOf(row) === unit),
      field,
    ),
  }))
  const nonZero = sums.filter(({ total }) => total)
  return nonZero.length ? nonZero : [{ total: 0, unit: sums[0]?.unit ?? USUAL[unitField] }]
}

/** "12.3吨、2台" */
export const sumText = (sums: readonly Sum[], show: (total: number) => string = String): string =>
  sums.map(({ total, unit }) => show(total) + unit).join('、')
