/** A copy of the record without these fields. */
export function omit<Whole extends object, Name extends string>(
  record: Whole,
  names: readonly Name[],
): Omit<Whole, Name> {
  const copy = { ...record } as Record<string, unknown>
  for (const name of names) delete copy[name]
  return copy as Omit<Whole, Name>
}
