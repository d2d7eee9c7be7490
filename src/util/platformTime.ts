/**
 * Milliseconds by which the platform's clock is ahead of the phone's, which may be wrong by a day. Dates and deadlines
 * go by the platform's clock. Every answer of the platform has its time.
 */
let ahead = 0

/** A smaller difference is only the time that the answer took. */
const TOLERANCE = 60_000

let keep = (_: number): void => {}

/** Called at the start of the app with the difference at its last use, and with what keeps it for the next time. */
export function startClock(last: number, keepAhead: typeof keep): void {
  ahead = last
  keep = keepAhead
}

export function setPlatformTime(timeStamp: number | undefined): void {
  if (!timeStamp) return
  const difference = timeStamp - Date.now()
  const before = ahead
  ahead = Math.abs(difference) > TOLERANCE ? difference : 0
  if (Math.abs(ahead - before) > TOLERANCE) keep(ahead)
}

/** Epoch milliseconds. */
export const platformNow = (): number => Date.now() + ahead
