import { isRecord } from './copyOf'
import { isEmpty } from './isEmpty'
import { isWhole, sameFacts, saysTheSame } from './sameFacts'

type Fields = Record<string, unknown>

interface File {
  id?: unknown
}

/** The files of a form, as `useAttachments` makes them. */
interface Files {
  items: readonly File[]
  maxCount: number
  set: (files: readonly File[]) => void
}

const areFiles = (value: unknown): value is Files =>
  !!value && typeof value === 'object' && 'items' in value && isWhole(value)

const isRows = (value: unknown): value is Fields[] => Array.isArray(value) && value.every(isRecord)

/**
 * Fields that belong to another one, by its name. With another plate it is another vehicle, of which no part belongs to
 * the first.
 */
const WHOLE: Record<string, string> = {
  vehicleColour: 'vehicleNo',
  vehicleColor: 'vehicleNo',
  vehicleColorName: 'vehicleNo',
  carType: 'vehicleNo',
  vehicleId: 'vehicleNo',
  driver: 'cardNumber',
  phone: 'cardNumber',
  driverName: 'driverIdCard',
  driverMobile: 'driverIdCard',
  address: 'region',
}

/**
 * Updates an open form after somebody else has changed the stored record. Fields that the user has edited stay; all
 * others get the stored value. Rows and files are matched by their `id`. New ones of both sides stay. A row that one side
 * has deleted goes, unless the other side has changed it.
 *
 * `base` is what the form was filled with, `mine` what it holds now, `theirs` what the record holds now. Trap: fields
 * for files are changed themselves, because some of their files may still be uploading.
 */
export function rebase<Form>(base: Form, mine: Form, theirs: Form): Form {
  if (areFiles(base) && areFiles(mine) && areFiles(theirs)) {
    const files = rebaseFiles(base.items, mine.items, theirs.items)
    mine.set(mine.maxCount === 1 ? files.slice(-1) : files)
    return mine
  }
  if (sameFacts(mine, base)) return theirs
  if (sameFacts(theirs, base)) return mine
  if (isRows(base) && isRows(mine) && isRows(theirs)) return rebaseRows(base, mine, theirs) as Form
  if (!isRecord(base) || !isRecord(mine) || !isRecord(theirs)) return mine
  // With another `id` it is another thing, such as a new picture, of which no part belongs to the stored one.
  if (!sameFacts(mine.id, base.id)) return mine
  const keys = new Set([...Object.keys(theirs), ...Object.keys(mine)])
  const fieldOf = (key: string): unknown => {
    const whole = WHOLE[key]
    if (!whole || sameFacts(mine[whole], theirs[whole])) return rebase(base[key], mine[key], theirs[key])
    return (sameFacts(mine[whole], base[whole]) ? theirs : mine)[key]
  }
  return Object.fromEntries([...keys].map(key => [key, fieldOf(key)])) as Form
}

/** The same for files alone. Those that are still being uploaded have no id. */
export function rebaseFiles<Item extends File>(
  base: readonly File[],
  mine: readonly Item[],
  theirs: readonly Item[],
): Item[] {
  const find = <Some extends File>(files: readonly Some[], { id }: File) =>
    files.find(file => !isEmpty(id) && String(file.id) === String(id))
  return [
    ...theirs.flatMap(file => find(mine, file) ?? (find(base, file) ? [] : file)),
    ...mine.filter(file => !find(base, file) && !find(theirs, file)),
  ]
}

function rebaseRows(base: Fields[], mine: Fields[], theirs: Fields[]): Fields[] {
  const find = (rows: Fields[], { id }: Fields) => rows.find(row => !sameFacts(id, undefined) && sameFacts(row.id, id))
  const stored = theirs.flatMap(row => {
    const [before, here] = [find(base, row), find(mine, row)]
    if (!before) return [row]
    if (!here) return saysTheSame(row, before) ? [] : [row]
    return [rebase(before, here, row)]
  })
  /** Some fields are only sent, and come back with no row. */
  const known = new Set(theirs.flatMap(Object.keys))
  /** Whether a new row is stored already. That happens when the answer to saving it was lost. */
  const hasArrived = ({ id, ...row }: Fields) =>
    sameFacts(id, undefined) &&
    theirs.some(
      other => !find(base, other) && Object.keys(row).every(key => !known.has(key) || sameFacts(row[key], other[key])),
    )
  const own = mine.filter(row => {
    if (find(theirs, row) || hasArrived(row)) return false
    const before = find(base, row)
    return !before || !sameFacts(row, before)
  })
  return [...stored, ...own]
}
