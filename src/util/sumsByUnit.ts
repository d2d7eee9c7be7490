import { type Numeric, totalOf } from './bigNumberHelpers'

/** What amounts of goods are counted and weighed in. */
export interface Units {
  numUnit?: string
  weightUnit?: string
}

export interface Sum {
  total: number
  unit: string
}

const USUAL = { numUnit: '件', weightUnit: '吨' } as const

/** Adds up one figure of all rows, each unit by itself: kilograms are no tons, and machines no coils. */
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
  const told = sums.filter(({ total }) => total)
  return told.length ? told : [{ total: 0, unit: sums[0]?.unit ?? USUAL[unitField] }]
}

/** "12.3吨、2台" */
export const sumText = (sums: readonly Sum[], show: (total: number) => string = String): string =>
  sums.map(({ total, unit }) => show(total) + unit).join('、')
