/**
 * For the habit 'keeps': the platform wants each record back as it gave it. This notes every field that comes back with
 * the same value in another form, such as 13 or "13" for "13.00", or "" for null. A number may come back as a text, and an
 * amount with more places: a form may have written them. What is missing doesn't count: the page may leave it out.
 */
type Fields = Record<string, unknown>

/** all records that were given out, by their ids */
const given = new Map<string, Fields[]>()

const isRecord = (value: unknown): value is Fields & { id: unknown } =>
  !!value && typeof value === 'object' && 'id' in value && value.id != null

/** Calls back for every record in an answer or a command. */
function eachRecord(value: unknown, see: (record: Fields) => void): void {
  if (!value || typeof value !== 'object') return
  if (isRecord(value)) see(value)
  for (const part of Object.values(value)) eachRecord(part, see)
}

export const forgetGiven = (): void => given.clear()

export const noteGiven = (data: unknown): void =>
  eachRecord(data, record => {
    const id = String(record.id)
    given.set(id, [...(given.get(id) ?? []), record])
  })

/** What a value says, in one form: 13 for "13.00", and a time for its text. */
function plain(value: unknown): unknown {
  if (value === '') return null
  if (typeof value !== 'string') return typeof value === 'boolean' ? Number(value) : value
  return /^\d{4}-\d\d-\d\d[ T]/.test(value) ? Date.parse(value) : isNaN(Number(value)) ? value : Number(value)
}

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

const mayBecome = (before: unknown, value: unknown) =>
  value === before ||
  (typeof value === 'string' && (typeof before === 'string' ? value.length > before.length : before !== null))

/** With fewer fields in common it isn't that record, but a question about it. */
const RECORD = 3

/** The fields of a command that come back in another form. */
export function changedForms(data: unknown): string[] {
  const changed: string[] = []
  eachRecord(data, record => {
    const names = Object.keys(record)
    const known = (given.get(String(record.id)) ?? []).filter(
      before => names.filter(name => name in before).length >= RECORD,
    )
    for (const [name, value] of Object.entries(record)) {
      // A page gets its own id from its address, where all is text. A certification has its capital as a number.
      if (typeof value === 'object' || name === 'capital' || (name === 'id' && record === data)) continue
      if (!known.every(before => name in before)) continue // It may come from a record without this field.
      const before = known.map(({ [name]: field }) => field).filter(field => isSame(plain(field), plain(value)))
      if (before.length && !before.some(field => mayBecome(field, value)))
        changed.push(`${name}: ${JSON.stringify(value)} for ${JSON.stringify(before[0])}`)
    }
  })
  return changed
}
