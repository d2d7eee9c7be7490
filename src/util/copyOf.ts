import { isWhole } from './sameFacts'

type Fields = Record<string, unknown>

/** Whether it is plain data with fields: no list, and nothing that is taken over as a whole. */
export const isRecord = (value: unknown): value is Fields =>
  !!value && typeof value === 'object' && Object.getPrototypeOf(value) === Object.prototype && !isWhole(value)

/** A copy of a form's data, with all its lists and records. Fields for files stay the same. */
export function copyOf<Value>(value: Value): Value {
  if (Array.isArray(value)) return value.map(copyOf) as Value
  if (!isRecord(value)) return value
  const copy: Fields = { ...value }
  for (const key of Object.keys(copy)) copy[key] = copyOf(copy[key])
  return copy as Value
}
