import { copyText } from '@/device/clipboard'
import { toast } from './feedback'

const LONG = 500
/** No finger lies quite still. */
const STILL = 10

const textAt = (target: EventTarget | null): string | undefined =>
  (target as Element).closest?.<HTMLElement>('[data-copy]')?.dataset.copy

/**
 * Holding a value copies it. What has something to copy says so with `data-copy`; one listener serves all screens,
 * so that long lists stay light.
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
      }, LONG)
    },
    { passive: true },
  )
  addEventListener(
    'touchmove',
    ({ touches: [{ clientX, clientY }] }) => {
      if (Math.hypot(clientX - start.x, clientY - start.y) > STILL) clearTimeout(timer)
    },
    { passive: true },
  )
  addEventListener(
    'touchend',
    event => {
      clearTimeout(timer)
      if (copied && event.cancelable) event.preventDefault() // It was no tap on the card around the value.
    },
    { passive: false },
  )
  addEventListener('touchcancel', () => clearTimeout(timer))
  addEventListener('contextmenu', event => {
    if (textAt(event.target) !== undefined) event.preventDefault()
  })
}
