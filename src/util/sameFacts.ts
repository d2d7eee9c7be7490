/** Addresses on the web, and those of new pictures on the phone: iPhones have `capacitor://`, browsers `blob:`. */
const isAddress = (value: unknown): boolean =>
  typeof value === 'string' && /^(([a-z][a-z\d+.-]*:)?\/\/|blob:)/i.test(value)

/** An object with a `toJSON` of its own, such as the files of a form. It is compared and taken over as a whole. */
export const isWhole = (value: object): value is { toJSON: () => unknown } =>
  typeof (value as { toJSON?: unknown }).toJSON === 'function'

/**
 * The value in one form for comparing: 2, "2" and "2.00" become the same, as a field for numbers fills them up, and so do
 * null, "" and empty lists.
 */
function plain(value: unknown): unknown {
  if (value == null || value === '' || isAddress(value)) return undefined
  if (typeof value === 'number' || (typeof value === 'string' && /^\d+\.\d+$/.test(value))) return String(Number(value))
  if (Array.isArray(value)) return value.length ? value.map(each => plain(each) ?? null) : undefined
  if (typeof value !== 'object') return value
  if (isWhole(value)) return plain(value.toJSON())
  // A stored file. Its address may also be relative, and still signed anew.
  if ('id' in value && 'path' in value) return plain(value.id)
  const filled = Object.entries(value)
    .map(([key, part]) => [key, plain(part)] as const)
    .filter(([, part]) => part !== undefined)
    .sort(([a], [b]) => (a < b ? -1 : 1))
  return filled.length ? Object.fromEntries(filled) : undefined
}

/** Whether two records have the same content. Addresses are ignored: each answer signs them anew. */
export const sameFacts = (one: unknown, other: unknown): boolean =>
  JSON.stringify(plain(one)) === JSON.stringify(plain(other))
