import { pages, type PageRoute } from '@/config/pages'

/** What one page hands to the next. Records travel as they are; `undefined` and `null` are left out. */
export type Query = Record<string, unknown>

/** A value as text for an address; undefined if it is left out. */
export const textOf = (value: unknown): string | undefined =>
  value == null ? undefined : typeof value === 'object' ? JSON.stringify(value) : String(value)

/** A page's address as one text, every value percent-encoded, records as JSON. */
export function formatAddress(route: PageRoute, query: Query = {}): string {
  const parts = Object.entries(query).flatMap(([key, value]) => {
    const text = textOf(value)
    return text === undefined ? [] : `${key}=${encodeURIComponent(text)}`
  })
  return `/${route}${parts.length ? `?${parts.join('&')}` : ''}`
}

/**
 * Reads an address of the app or of the platform. Trap: the platform doesn't encode its values, so one may be raw JSON
 * with "&", "=" or "%" inside. An address that names a key twice leads nowhere: the second one may come from the name of
 * a company, "北岭贸易&id=999", and would open another record.
 */
export function parseAddress(address: string): { route: PageRoute | undefined; query: Query } {
  const [, path, search] = /^\/?([^?]*)\??([^]*)$/.exec(address.trim())!
  const query: Query = {}
  let rest = search
  while (rest) {
    const equals = rest.indexOf('=')
    const and = rest.indexOf('&')
    if (equals < 0 || (and >= 0 && and < equals)) {
      rest = and < 0 ? '' : rest.slice(and + 1)
      continue
    }
    const start = equals + 1
    const end = start + (jsonLength(rest.slice(start)) || rest.slice(start).search(/&|$/))
    const key = decode(rest.slice(0, equals))
    if (key in query) return { route: undefined, query: {} }
    query[key] = decode(rest.slice(start, end))
    rest = rest.slice(end + 1)
  }
  return { route: path in pages ? (path as PageRoute) : undefined, query }
}

function decode(text: string): string {
  if (/^[[{]/.test(text)) return text // raw JSON is not encoded: a "%" is just that
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** The length of the JSON record or list at the start of the text; 0 if there is none. */
function jsonLength(text: string): number {
  if (!/^[[{]/.test(text)) return 0
  let depth = 0
  let quoted = false
  for (let i = 0; i < text.length; i++) {
    const c = text[i]
    if (quoted) {
      if (c === '\\') i++
      else if (c === '"') quoted = false
    } else if (c === '"') quoted = true
    else if (c === '{' || c === '[') depth++
    else if ((c === '}' || c === ']') && --depth === 0) return i + 1
  }
  return 0
}
