import type { SysAttachment } from '@/api/records/attachment'
import type { Submit } from '@/composables/useSubmit'
import { isEmpty } from '@/util/isEmpty'

/** A fact of a record: its label and the value to show. */
export interface Fact {
  label: string
  /** if it is empty, "-" is shown */
  value?: string | number | null
  unit?: string
  /** 'money' for amounts and prices, 'changed' for what a new version says otherwise */
  look?: 'money' | 'changed'
  /** the fact to see first: `strongest` makes it */
  isStrongest?: boolean
  /** takes a whole row: for addresses and times. Long values do so by themselves. */
  wide?: boolean
  /** the text that a long press copies, if it isn't the value with its unit */
  copy?: string | number
}

type Value = Fact['value']

// A record in a list, and goods in a record: [fact('规格：', item.spec), strongest(fact('重量：', showWeight(item.weight),
// '吨'))]

export const fact = (label: string, value: Value, unit?: string): Fact => ({ label, value, unit })
export const money = (label: string, value: Value, unit?: string): Fact => ({ label, value, unit, look: 'money' })
export const wide = (label: string, value: Value, unit?: string): Fact => ({ label, value, unit, wide: true })
/** Gives any fact a whole row: `inOwnRow(money('含税单价：', price))`. */
export const inOwnRow = (fact: Fact): Fact => ({ ...fact, wide: true })

/** For what is still open in a record of a list: the weight to fetch, the amount to confirm. One fact on each card. */
export const strongest = (fact: Fact): Fact => ({ ...fact, isStrongest: true })

/** Nothing to look for: empty, "-", "0件", "￥0.00". */
export const isNothing = (value: Value): boolean => /^(￥?[-0][^1-9]*)?$/.test(String(value ?? ''))

/**
 * The facts in groups, each of which begins a row: the count and the weight of one step stand side by side, however long
 * the facts before them are.
 */
export function inGroups(facts: readonly Fact[]): Fact[][] {
  const isCount = ({ label }: Fact, index: number) =>
    label.endsWith('数量：') && facts[index + 1]?.label === label.replace('数量', '重量')
  const starts = facts.flatMap((fact, index) => (!index || isCount(fact, index) ? index : []))
  return starts.map((start, at) => facts.slice(start, starts[at + 1]))
}

/**
 * For a record that goes through several steps, each with a figure of its own: the strongest is that of the last step
 * which has begun. `figures` finds them by their labels.
 */
export function strongestOfSteps(figures: RegExp, facts: readonly Fact[]): Fact[] {
  const at = facts.map(({ label, value }) => figures.test(label) && !isNothing(value)).lastIndexOf(true)
  return facts.map((fact, index) => (index === at ? strongest(fact) : fact))
}

/**
 * Highlights what a new version of a record says otherwise. Both versions need the same rows. Values are compared as
 * they are shown. Amounts lose their colour, or nobody could see which of them have changed.
 */
export const markChanges = (before: readonly Fact[], after: readonly Fact[]): Fact[] =>
  after.map((fact, index) => ({ ...fact, look: fact.value === before[index]?.value ? undefined : 'changed' }))

interface Goods {
  breed?: string | null
  spec?: string | null
  material?: string | null
  factory?: string | null
}

/** The facts that name goods. They come first. */
export const goodsFacts = ({ breed, spec, material, factory }: Goods): Fact[] => [
  fact('品名：', breed),
  fact('规格：', spec),
  fact('材质：', material),
  fact('产地：', factory),
]

/**
 * The width for all labels, so that all values start at the same place. A single label that is much longer than the
 * others is ignored, and the width is never half a row.
 */
export function labelWidth(facts: readonly Pick<Fact, 'label'>[]): string {
  const widths = facts.map(({ label }) => label.length - (label.match(/[():]/g)?.length ?? 0) / 2)
  const [longest = 0, next = longest] = widths.sort((a, b) => b - a)
  return `${Math.min(7, longest > next + 1 ? next : longest)}em`
}

/** The text that a long press on a fact copies, if it has a value. */
export const copiedText = ({ value, unit, copy }: Pick<Fact, 'value' | 'unit' | 'copy'>): string | undefined =>
  isEmpty(value) || value === '-' ? undefined : String(copy ?? `${value}${unit ?? ''}`)

/** A section of a record's own page, for `RecordDetail`. */
export interface DetailSection {
  title: string
  /** rows with the name left and the value right */
  rows?: readonly Fact[]
  /** the facts of each line of goods, or of each vehicle */
  blocks?: readonly (readonly Fact[])[]
  files?: readonly SysAttachment[] | null
}

/** A button of a record in a list. */
export interface Action<Row> {
  text: string
  run: ((row: Row) => unknown) | Submit<[Row]>
  /** whether to show it; by default always */
  shown?: (row: Row) => boolean
  /** the record's next step: the first of them that is shown is blue */
  next?: boolean
  /** can't be undone: deletes, closes or refuses */
  grave?: boolean
}

/**
 * Places the buttons of a record in three columns, in their order: the first at the left edge, the last at the right.
 * An action that can't be undone stands away from the others, so that nobody taps it by mistake.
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
