import { sameFacts } from './sameFacts'

const isGroup = (value: unknown): value is Record<string, unknown> => !!value && typeof value === 'object'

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
    const parts = Object.keys({ ...before, ...now }).flatMap(key =>
      changesIn(before[key], now[key], nameOf, [...path, key]),
    )
    if (parts.length) return parts
  }
  const name = nameOf(path)
  if (!name) return []
  const areTexts = [before, now].every(value => value == null || typeof value === 'string')
  return [areTexts ? `${name}由${before || '无'}改为${now || '无'}` : `${name}已更新`]
}
