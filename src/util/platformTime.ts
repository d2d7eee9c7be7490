/**
 * The phone's clock may be wrong by a day, and somebody may put it right while the app runs. What is today, and what is
 * over, is told by the platform's clock. Every answer brings it along.
 */
let ahead = 0

/** Clocks that agree but for this are both right: an answer has been on its way for a while. */
const TOLERANCE = 60_000

export function hearTime(timeStamp: number | undefined): void {
  if (!timeStamp) return
  const difference = timeStamp - Date.now()
  ahead = Math.abs(difference) > TOLERANCE ? difference : 0
}

/** Epoch milliseconds. */
export const platformNow = (): number => Date.now() + ahead
