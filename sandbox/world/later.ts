/** What others are still to do by themselves, and slow answers. */
const waiting = new Set<() => void>()

/** Somebody takes so many milliseconds for it, unless a journey is in a hurry. */
export function later(delay: number, act: () => void): void {
  const run = () => {
    if (waiting.delete(run)) act()
  }
  waiting.add(run)
  setTimeout(run, delay).unref()
}

/** All of it happens now, and what follows from it too. */
export function hurry(): void {
  for (const run of waiting) run()
}
