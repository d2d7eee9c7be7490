/** A copy of the record without these fields. */
export const omit = <Whole extends object, Name extends string>(
  record: Whole,
  names: readonly Name[],
): Omit<Whole, Name> =>
  Object.fromEntries(Object.entries(record).filter(([name]) => !names.includes(name as Name))) as Omit<Whole, Name>
