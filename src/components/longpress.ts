/*
 * Copies an element's text when it is held for half a second. A touch starts a timer, and lifting,
 * cancelling or moving the finger stops it. The text is looked up when the timer fires, so what
 * `updated` has stored meanwhile is what gets copied.
 */
import type { Directive } from 'vue'
import { copyText } from '@/device/clipboard'
import { toast } from '@/shell/feedback'

type Text = string | number | null | undefined

/**
 * Weak keys let the entry of a removed element be collected.
 */
const texts = new WeakMap<HTMLElement, Text>()

async function copy(text: Text): Promise<void> {
  if (text != null && await copyText(String(text))) toast('已复制')
}

/** `v-longpress="order.orderCode"`: holding the element copies the text. What is missing copies nothing. */
export const vLongpress: Directive<HTMLElement, Text> = {
  mounted(element, { value }) {
    texts.set(element, value)
    element.style.webkitUserSelect = 'none'
    let timer: ReturnType<typeof setTimeout> | undefined
    let start = { x: 0, y: 0 }
    const end = () => clearTimeout(timer)
    element.addEventListener('touchstart', ({ touches: [{ clientX: x, clientY: y }] }) => {
      start = { x, y }
      // A second finger starts the wait anew instead of leaving two timers.
      end()
      timer = setTimeout(() => copy(texts.get(element)), 500)
    }, { passive: true })
    element.addEventListener('touchmove', ({ touches: [{ clientX, clientY }] }) => {
      // No finger lies quite still.
      if (Math.hypot(clientX - start.x, clientY - start.y) > 10) end()
    }, { passive: true })
    element.addEventListener('touchend', end, { passive: true })
    element.addEventListener('touchcancel', end, { passive: true })
    // Otherwise the browser's own menu could open during the hold.
    element.addEventListener('contextmenu', event => event.preventDefault())
  },
  updated: (element, { value }) => void texts.set(element, value),
}
