/**
 * One thing that a form must fulfil: the field, what the user is told, and when it is wrong. Without that the field
 * must not be empty.
 */
export type Check<Form> = readonly [field: keyof Form & string, text: string, isWrong?: (form: Form) => boolean]

/** 0 is an answer. */
export const isEmpty = (value: unknown): boolean => value == null || value === '' || (Array.isArray(value) && !value.length)

/** The first check that fails, in the order of the table. */
export const firstWrong = <Form>(checks: readonly Check<Form>[], form: Form): Check<Form> | undefined =>
  checks.find(([field, , isWrong]) => isWrong ? isWrong(form) : isEmpty(form[field]))

/** Brings a field into sight and lets it glow for a while. The form marks its rows with `data-field`. */
export function pointAt(form: HTMLElement | null, field: string): void {
  const row = form?.querySelector<HTMLElement>(`[data-field="${field}"]`)
  if (!row) return
  // Not to the middle of the screen, where the toast is.
  row.style.scrollMarginTop = '20vh'
  row.scrollIntoView({ behavior: 'smooth' })
  const glow = { background: 'var(--bad-soft)', boxShadow: '0 0 0 6px var(--bad-soft)' }
  row.animate([glow, { ...glow, offset: 0.8 }, {}], 3000)
}
