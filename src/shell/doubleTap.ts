/**
 * The most time and distance between two taps of a double tap, in ms and px, and the most time for a series of taps.
 */
const PAUSE = 350
const DISTANCE = 24
const SERIES = 700

/**
 * Ignores the second tap of a double tap if the first one has opened or closed something. It would hit what is now in
 * the same place: a double tap on "取消" must not press the button behind the question.
 */
export function ignoreSecondTaps(): void {
  let first: MouseEvent | undefined
  let last = 0
  addEventListener(
    'click',
    tap => {
      if (!tap.isTrusted || !tap.detail) return // not a tap, but a click made by a label, a key or a script
      const isSecond =
        first &&
        tap.timeStamp - last < PAUSE &&
        tap.timeStamp - first.timeStamp < SERIES &&
        Math.hypot(tap.clientX - first.clientX, tap.clientY - first.clientY) < DISTANCE
      last = tap.timeStamp
      if (isSecond && !isStillThere(first!)) {
        tap.stopPropagation()
        tap.preventDefault()
      } else first = tap
    },
    true,
  )
}

/** Whether the tapped element is still in the same place. */
function isStillThere({ target, clientX, clientY }: MouseEvent): boolean {
  const now = document.elementFromPoint(clientX, clientY)
  return !!now && (now.contains(target as Node) || (target as Node).contains(now))
}
