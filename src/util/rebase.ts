import { isEmpty } from './isEmpty'
import { isWhole, sameFacts } from './sameFacts'

type Fields = Record<string, unknown>

const isRecord = (value: unknown): value is Fields =>
  !!value && typeof value === 'object' && Object.getPrototypeOf(value) === Object.prototype && !isWhole(value)

const isRows = (value: unknown): value is Fields[] => Array.isArray(value) && value.every(isRecord)

/**
 * Brings a form up to date that is open while somebody else has changed what it was filled with. What the user has
 * edited stays, all else is as it is stored now. Rows are known by their `id`: new ones of both sides are kept, and
 * one that either side has deleted is gone, unless the other has changed it.
 *
 * `base` is what the form was filled with, `mine` what stands in it, `theirs` what it would be filled with now.
 */
export function rebase<Form>(base: Form, mine: Form, theirs: Form): Form {
  if (sameFacts(mine, base)) return theirs
  if (sameFacts(theirs, base)) return mine
  if (isRows(base) && isRows(mine) && isRows(theirs)) return rebaseRows(base, mine, theirs) as Form
  if (!isRecord(base) || !isRecord(mine) || !isRecord(theirs)) return mine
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
  /** "2100" was typed where "2100.00" is stored. */
  const isSame = (one: unknown, other: unknown) =>
    sameFacts(one, other) || (!isEmpty(one) && Number(one) === Number(other))
  /** A row that was sent without an answer may stand there by now, under the id that it got. */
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
