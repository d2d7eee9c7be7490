/** How long and how far apart the taps of a double tap may lie, and how long a flurry of them may take. */
const PAUSE = 350
const DISTANCE = 24
const FLURRY = 700

/**
 * A hurried thumb taps twice. When the first tap has opened or closed something, the others would hit what now lies
 * in the same place: "取消" twice must not press the button behind the question.
 */
export function ignoreSecondTaps(): void {
  let first: MouseEvent | undefined
  let last = 0
  addEventListener(
    'click',
    tap => {
      if (!tap.isTrusted || !tap.detail) return // made by a label or a key
      const isSecond =
        first &&
        tap.timeStamp - last < PAUSE &&
        tap.timeStamp - first.timeStamp < FLURRY &&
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

/** Whether what was tapped still lies where it was tapped. */
function isStillThere({ target, clientX, clientY }: MouseEvent): boolean {
  const now = document.elementFromPoint(clientX, clientY)
  return !!now && (now.contains(target as Node) || (target as Node).contains(now))
}
