/** Fields whose values nobody may read in a log: passwords, codes, card and identity numbers. */
const SECRET = /pass|pwd|token|card|identity|id(no|nbr|number)$|^(check|verify|auth|sms)?code$/i

export function maskSecrets(value: unknown, key = ''): unknown {
  if (SECRET.test(key) && (typeof value === 'string' || typeof value === 'number')) return '***'
  if (Array.isArray(value)) return value.map(item => maskSecrets(item, key))
  if (value && typeof value === 'object') {
    return Object.fromEntries(Object.entries(value).map(([name, item]) => [name, maskSecrets(item, name)]))
  }
  return value
}

/** For developers. A release build logs nothing. */
export function debugLog(source: string, ...values: unknown[]): void {
  if (import.meta.env.DEV)
    console.debug(`[${source}]`, ...values.map(value => (value instanceof Error ? value : maskSecrets(value))))
}
