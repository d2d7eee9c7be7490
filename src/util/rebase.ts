import { isEmpty } from './isEmpty'
import { isWhole, sameFacts } from './sameFacts'

type Fields = Record<string, unknown>

const isRecord = (value: unknown): value is Fields =>
  !!value && typeof value === 'object' && Object.getPrototypeOf(value) === Object.prototype && !isWhole(value)

const isRows = (value: unknown): value is Fields[] => Array.isArray(value) && value.every(isRecord)

/**
 * Updates an open form after somebody else has changed the stored record. Fields that the user has edited stay; all
 * others get the stored value. Rows are matched by their `id`. New rows of both sides stay. A row that one side has
 * deleted goes, unless the other side has changed it.
 *
 * `base` is what the form was filled with, `mine` what it holds now, `theirs` what the record holds now.
 */
export function rebase<Form>(base: Form, mine: Form, theirs: Form): Form {
  if (sameFacts(mine, base)) return theirs
  if (sameFacts(theirs, base)) return mine
  if (isRows(base) && isRows(mine) && isRows(theirs)) return rebaseRows(base, mine, theirs) as Form
  if (!isRecord(base) || !isRecord(mine) || !isRecord(theirs)) return mine
  // With another `id` it is another thing, such as a new picture, of which no part belongs to the stored one.
  if (!sameFacts(mine.id, base.id)) return mine
  const keys = new Set([...Object.keys(theirs), ...Object.keys(mine)])
  return Object.fromEntries([...keys].map(key => [key, rebase(base[key], mine[key], theirs[key])])) as Form
}

function rebaseRows(base: Fields[], mine: Fields[], theirs: Fields[]): Fields[] {
  const find = (rows: Fields[], { id }: Fields) => rows.find(row => !sameFacts(id, undefined) && sameFacts(row.id, id))
  const stored = theirs.flatMap(row => {
    const [before, here] = [find(base, row), find(mine, row)]
    if (!before) return [row]
    if (!here) return sameFacts(row, before) ? [] : [row]
    return [rebase(before, here, row)]
  })
  /** "2100" and "2100.00" are the same. */
  const isSame = (one: unknown, other: unknown) =>
    sameFacts(one, other) || (!isEmpty(one) && Number(one) === Number(other))
  /** Whether a new row is stored already. That happens when the answer to saving it was lost. */
  const hasArrived = ({ id, ...row }: Fields) =>
    sameFacts(id, undefined) &&
    theirs.some(other => !find(base, other) && Object.keys(row).every(key => isSame(row[key], other[key])))
  const own = mine.filter(row => {
    if (find(theirs, row) || hasArrived(row)) return false
    const before = find(base, row)
    return !before || !sameFacts(row, before)
  })
  return [...stored, ...own]
}
