/** Everything that happens later: steps of other companies, and slow answers. */
const waiting = new Set<() => void>()
let isStill = false

function untilHurry(act: () => void): () => void {
  const run = () => {
    if (waiting.delete(run)) act()
  }
  waiting.add(run)
  return run
}

/** Does a step of another company or of the platform after so many milliseconds, or as soon as `hurry` is called. */
export function later(delay: number, act: () => void): void {
  const run = untilHurry(act)
  if (!isStill) setTimeout(run, delay).unref()
}

/** Holds an answer back for so long. */
export const slowly = (delay: number): Promise<void> =>
  new Promise(come => void setTimeout(untilHurry(come), delay).unref())

/** Makes everything happen now, also what follows from it. */
export function hurry(): void {
  for (const run of waiting) run()
}

/** From now on the others wait for `hurry`. Journeys need that: on a busy machine they take longer than the others. */
export const standStill = (): void => {
  isStill = true
}
