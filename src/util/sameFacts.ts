const isAddress = (value: unknown): boolean => typeof value === 'string' && /^(https?:)?\/\//.test(value)

/** A thing with a word of its own for what it holds, like the files of a form: it is taken as a whole. */
export const isWhole = (value: object): value is { toJSON: () => unknown } =>
  typeof (value as { toJSON?: unknown }).toJSON === 'function'

/** A value as it counts for people: 2 and "2" are the same, and so are all ways of having nothing. */
function plain(value: unknown): unknown {
  if (value == null || value === '' || isAddress(value)) return undefined
  if (typeof value === 'number') return String(value)
  if (Array.isArray(value)) return value.length ? value.map(each => plain(each) ?? null) : undefined
  if (typeof value !== 'object') return value
  if (isWhole(value)) return plain(value.toJSON())
  const fields = Object.entries(value).map(([key, part]) => [key, plain(part)] as const)
  const told = fields.filter(([, part]) => part !== undefined).sort(([a], [b]) => (a < b ? -1 : 1))
  return told.length ? Object.fromEntries(told) : undefined
}

/**
 * Whether two records say the same. The addresses of pictures don't count: the platform signs them anew with each
 * answer.
 */
export const sameFacts = (one: unknown, other: unknown): boolean =>
  JSON.stringify(plain(one)) === JSON.stringify(plain(other))
