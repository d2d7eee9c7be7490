/** Everything that happens later: steps of other companies, and slow answers. */
const waiting = new Set<() => void>()

/** Calls `act` after so many milliseconds, or as soon as `hurry` is called. */
export function later(delay: number, act: () => void): void {
  const run = () => {
    if (waiting.delete(run)) act()
  }
  waiting.add(run)
  setTimeout(run, delay).unref()
}

/** Makes everything happen now, also what follows from it. */
export function hurry(): void {
  for (const run of waiting) run()
}
