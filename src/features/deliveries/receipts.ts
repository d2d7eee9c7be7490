/**
 * The files that a record has after the user has added some and deleted others, while a colleague did the same.
 * `before` is what the user began with, `mine` what stands in his form, `now` what is stored.
 */
export const mergeFiles = (before: readonly string[], mine: readonly string[], now: readonly string[]): string[] => [
  ...now.filter(id => mine.includes(id) || !before.includes(id)),
  ...mine.filter(id => !before.includes(id) && !now.includes(id)),
]
