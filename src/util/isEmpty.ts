/** Whether nothing was entered: null, an empty or blank text, an empty list. 0 is not empty. */
export const isEmpty = (value: unknown): value is null | undefined | '' =>
  value == null || (typeof value === 'string' && !value.trim()) || (Array.isArray(value) && !value.length)
