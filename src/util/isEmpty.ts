/** Blanks alone are nothing, 0 is something. */
export const isEmpty = (value: unknown): value is null | undefined | '' =>
  value == null || (typeof value === 'string' && !value.trim()) || (Array.isArray(value) && !value.length)
