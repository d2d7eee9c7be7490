import { sameFacts } from './sameFacts'

const isGroup = (value: unknown): value is Record<string, unknown> => !!value && typeof value === 'object'

/**
 * If a row has come or gone, those that both lists have are left out. Else each would be compared with its neighbour. In
 * lists of the same length a row keeps its place, which may have a name in the form.
 */
const ownOf = <Group>(group: Group, other: unknown): Group =>
  Array.isArray(group) && Array.isArray(other) && group.length !== other.length
    ? (group.filter(row => !other.some(each => sameFacts(each, row))) as Group)
    : group

/**
 * Rows for comparing, under the names by which the user knows them. Not under their ids: the platform may give new ones
 * whenever somebody saves. So `changesIn` tells which of them has changed, and which has come or gone.
 */
export function byRow<Row>(
  rows: readonly Row[] | null | undefined,
  nameOf: (row: Row) => string | undefined,
  tell: (row: Row) => unknown,
): Record<string, unknown[]> {
  const named: Record<string, unknown[]> = {}
  for (const row of rows ?? []) (named[nameOf(row) ?? ''] ??= []).push(tell(row))
  return named
}

/**
 * What two versions of something say otherwise, in words: "总额由100.00改为120.00". `nameOf` gets the path of each value,
 * such as ["rows", "0", "price"]; what has no name isn't told. Only texts are shown: a number may be a code.
 */
export function changesIn(
  before: unknown,
  now: unknown,
  nameOf: (path: readonly string[]) => string | undefined,
  path: readonly string[] = [],
): string[] {
  if (sameFacts(before, now)) return []
  if (isGroup(before) && isGroup(now)) {
    const [gone, come] = [ownOf(before, now), ownOf(now, before)]
    const parts = Object.keys({ ...gone, ...come }).flatMap(key =>
      changesIn(gone[key], come[key], nameOf, [...path, key]),
    )
    if (parts.length) return parts
  }
  const name = nameOf(path)
  if (!name) return []
  if (before == null && isGroup(now)) return [`新增${name}`]
  if (now == null && isGroup(before)) return [`移除${name}`]
  const areTexts = [before, now].every(value => value == null || typeof value === 'string')
  return [areTexts ? `${name}由${before || '无'}改为${now || '无'}` : `${name}已更新`]
}
