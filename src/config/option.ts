/** A row of a picker, a filter drawer or a label lookup: what users see and the code that records carry. */
export interface Option<V = number> {
  readonly label: string
  readonly value: V
}

/** A row of a filter drawer, which ticks it. */
export type CheckableOption<V = number> = Option<V> & { checked: boolean }

/** A list of rows, each written label then value. */
export function options(...rows: [label: string, value: number][]): readonly Option[]
export function options(...rows: [label: string, value: string][]): readonly Option<string>[]
export function options(...rows: [label: string, value: number | string][]): readonly Option<number | string>[] {
  return rows.map(([label, value]) => ({ label, value }))
}

/** The row of a name that is its own code. */
export const nameOption = (name: string): Option<string> => ({ label: name, value: name })

/** New rows for a screen to tick. The shared lists are never ticked themselves. */
export const checkable = <Row>(rows: readonly Row[], checked = false): (Row & { checked: boolean })[] =>
  rows.map(row => ({ ...row, checked }))
