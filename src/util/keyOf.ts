const keys = new WeakMap<object, number>()
let last = 0

/**
 * A key for a row without an id, for `v-for`. With the index as key, the next row would take over the place of a deleted
 * one, and a double tap on "删除" would delete both.
 */
export function keyOf(row: object): number {
  if (!keys.has(row)) keys.set(row, ++last)
  return keys.get(row)!
}
