/**
 * Merges the files of a form with those that a colleague has changed meanwhile. `before` are the files when the form
 * was opened, `mine` those in the form, `now` those that are stored.
 */
export const mergeFiles = (before: readonly string[], mine: readonly string[], now: readonly string[]): string[] => [
  ...now.filter(id => mine.includes(id) || !before.includes(id)),
  ...mine.filter(id => !before.includes(id) && !now.includes(id)),
]
