import { copyText } from '@/device/clipboard'
import { toast } from './feedback'

/** how long a long press takes, in ms */
const LONG_PRESS = 500
/** how far the finger may move meanwhile, in px */
const MAX_MOVE = 10

const textAt = (target: EventTarget | null): string | undefined =>
  (target as Element).closest?.<HTMLElement>('[data-copy]')?.dataset.copy

/**
 * A long press on an element with `data-copy` copies that text. One listener serves the whole app, because one for each
 * value would slow down long lists.
 */
export function copyByTouch(): void {
  let timer: ReturnType<typeof setTimeout> | undefined
  let start = { x: 0, y: 0 }
  let copied = false

  addEventListener(
    'touchstart',
    ({ target, touches: [{ clientX: x, clientY: y }, second] }) => {
      clearTimeout(timer)
      copied = false
      start = { x, y }
      const text = textAt(target)
      if (text === undefined || second) return
      timer = setTimeout(async () => {
        copied = true
        if (await copyText(text)) toast('已复制')
      }, LONG_PRESS)
    },
    { passive: true },
  )
  addEventListener(
    'touchmove',
    ({ touches: [{ clientX, clientY }] }) => {
      if (Math.hypot(clientX - start.x, clientY - start.y) > MAX_MOVE) clearTimeout(timer)
    },
    { passive: true },
  )
  addEventListener(
    'touchend',
    event => {
      clearTimeout(timer)
      if (copied && event.cancelable) event.preventDefault() // Otherwise the card around the value is tapped, too.
    },
    { passive: false },
  )
  addEventListener('touchcancel', () => clearTimeout(timer))
  addEventListener('contextmenu', event => {
    if (textAt(event.target) !== undefined) event.preventDefault()
  })
}
