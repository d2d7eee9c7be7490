import type { Directive } from 'vue'

const handlers = new WeakMap<HTMLElement, () => void>()

/**
 * Calls when a field is left with another text than it was entered with. Who only taps into it has edited nothing, and
 * nothing is worked out for him.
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
