import type { Directive } from 'vue'

const handlers = new WeakMap<HTMLElement, () => void>()

/**
 * Calls back when the user leaves a field after changing its text. Just tapping into a field must not recalculate
 * anything.
 *
 *     <van-field v-model="line.num" v-edited="() => (line.weight = weightOf(line.num))" />
 */
export const vEdited: Directive<HTMLElement, () => void> = {
  mounted(element, { value }) {
    handlers.set(element, value)
    const text = () => element.querySelector('input')?.value
    let before: string | undefined
    element.addEventListener('focusin', () => {
      before = text()
    })
    element.addEventListener('focusout', () => {
      if (text() !== before) handlers.get(element)?.()
    })
  },
  updated: (element, { value }) => void handlers.set(element, value),
}
