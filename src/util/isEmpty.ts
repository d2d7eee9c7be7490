/** 0 is something. */
export const isEmpty = (value: unknown): value is null | undefined | '' =>
  value == null || value === '' || (Array.isArray(value) && !value.length)
