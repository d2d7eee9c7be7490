import type { SysAttachment } from '@/api/records/attachment'
import type { Submit } from '@/composables/useSubmit'
import { isEmpty } from '@/util/isEmpty'

/** One fact of a record: what it is called, and its value as it is shown. */
export interface Fact {
  label: string
  /** without one "-" stands there */
  value?: string | number | null
  unit?: string
  /** 'strong' is what one looks for: pieces, weights, phone numbers. 'money' is an amount or a price. */
  look?: 'strong' | 'money'
  /** has a row for itself, as places and times do; so has whatever is too long for half */
  wide?: boolean
  /** what a long press copies, where it is not the value with its unit */
  copy?: string | number
}

type Value = Fact['value']

// A record in a list, and goods in a record: [fact('规格：', item.spec), strong('重量：', showWeight(item.weight),
// '吨')]

export const fact = (label: string, value: Value, unit?: string): Fact => ({ label, value, unit })
export const strong = (label: string, value: Value, unit?: string): Fact => ({ label, value, unit, look: 'strong' })
export const money = (label: string, value: Value, unit?: string): Fact => ({ label, value, unit, look: 'money' })
export const wide = (label: string, value: Value, unit?: string): Fact => ({ label, value, unit, wide: true })
/** For a fact that is more than wide: `inOwnRow(money('含税单价：', price))`. */
export const inOwnRow = (fact: Fact): Fact => ({ ...fact, wide: true })

interface Goods {
  breed?: string | null
  spec?: string | null
  material?: string | null
  factory?: string | null
}

/** What goods are, before what is said of them. */
export const goodsFacts = ({ breed, spec, material, factory }: Goods): Fact[] => [
  fact('品名：', breed),
  fact('规格：', spec),
  fact('材质：', material),
  fact('产地：', factory),
]

/**
 * All values start in one line. A label that is longer by far than all others doesn't push them aside, and none takes
 * half of the row.
 */
export function labelWidth(facts: readonly Pick<Fact, 'label'>[]): string {
  const [longest = 0, next = longest] = facts.map(({ label }) => label.length).sort((a, b) => b - a)
  return `${Math.min(7, longest > next + 1 ? next : longest)}em`
}

/** What a long press on a fact copies; nothing where nothing stands. */
export const copyOf = ({ value, unit = '', copy }: Pick<Fact, 'value' | 'unit' | 'copy'>): string | undefined =>
  isEmpty(value) || value === '-' ? undefined : String(copy ?? `${value}${unit}`)

/** One section of a record's own page, as `RecordDetail` draws it. */
export interface DetailSection {
  title: string
  /** what is said once: name left, value right */
  rows?: readonly Fact[]
  /** the facts of each line of goods, or of each vehicle */
  blocks?: readonly (readonly Fact[])[]
  files?: readonly SysAttachment[] | null
}

/** What can be done with a record of a list. */
export interface Action<Row> {
  text: string
  run: ((row: Row) => unknown) | Submit<[Row]>
  /** always, where left out */
  shown?: (row: Row) => boolean
  /** the next step of such a record; the first that is shown stands out */
  next?: boolean
  /** can't be undone: deletes, closes or refuses */
  grave?: boolean
}

/**
 * Where the buttons of a record stand, in three columns: in their order, the first at the left edge and the last at the
 * right one. What can't be undone stands at an edge too, a gap away from the others or below them, where no thumb slips.
 */
export function placesOf<Row>(
  actions: readonly Action<Row>[],
): { action: Action<Row>; place: { gridRow: number; gridColumn: number } }[] {
  const steps = actions.filter(action => !action.grave)
  const grave = actions.filter(action => action.grave)
  const at = (action: Action<Row>, gridRow: number, gridColumn: number) => ({ action, place: { gridRow, gridColumn } })

  const rows = Math.ceil(steps.length / 3)
  const isAlone = steps.length % 3 === 1
  const placed = steps.map((step, index) =>
    at(step, Math.floor(index / 3) + 1, index && index === steps.length - 1 ? 3 : (index % 3) + 1),
  )
  if (grave.length === 1 && (isAlone || !rows)) return [...placed, at(grave[0], rows || 1, rows > 1 ? 1 : 3)]
  return [...placed, ...grave.map((action, index) => at(action, rows + 1, index ? 3 : 1))]
}
