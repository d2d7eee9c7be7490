/** A choice in a picker or a filter: users see the label, records hold the value. */
export interface Option<V = number> {
  readonly label: string
  readonly value: V
}

/** A choice that a filter can tick. */
export type CheckableOption<V = number> = Option<V> & { checked: boolean }

/** Makes a list of options from pairs of label and value. */
export function options(...rows: [label: string, value: number][]): readonly Option[]
export function options(...rows: [label: string, value: string][]): readonly Option<string>[]
export function options(...rows: [label: string, value: number | string][]): readonly Option<number | string>[] {
  return rows.map(([label, value]) => ({ label, value }))
}

/** An option whose label is also its value. */
export const nameOption = (name: string): Option<string> => ({ label: name, value: name })

/** Copies the options for a filter to tick, so that the shared lists stay as they are. */
export const checkable = <Row>(rows: readonly Row[], checked = false): (Row & { checked: boolean })[] =>
  rows.map(row => ({ ...row, checked }))
