import { onScopeDispose, ref, shallowRef } from 'vue'
import type { Answer } from '@/api/answer'
import { ignoreRefusal } from '@/api/httpRequest'
import { toast } from '@/shell/feedback'
import { onPageShow } from '@/shell/page'

/**
 * What a card of a record shows. It is loaded when the card is made, and stays until newer data has come. An answer
 * that comes when the card is gone, or has asked anew, is dropped. `CardState` draws the states. With `renewed` it asks
 * anew whenever the user comes back to the page.
 */
export function useCardData<T>(load: () => Promise<Answer<T | null>>, { renewed = false } = {}) {
  const data = shallowRef<T>()
  const state = ref<'loading' | 'loaded' | 'failed'>('loading')
  let question = 0

  async function reload(): Promise<void> {
    const mine = ++question
    state.value = 'loading'
    try {
      const answer = await load()
      if (mine !== question) return
      if (answer.data) data.value = answer.data
      else toast(answer.mess)
      state.value = 'loaded'
    } catch (reason) {
      if (mine === question) state.value = 'failed'
      ignoreRefusal(reason)
    }
  }

  onScopeDispose(() => {
    question++
  })
  void reload()
  if (renewed) onPageShow(cause => void (cause !== 'open' && reload()))

  return { data, state, reload }
}

export type CardData = Omit<ReturnType<typeof useCardData>, 'data'>
