import { onScopeDispose, ref, shallowRef } from 'vue'
import type { Answer } from '@/api/answer'
import { closeWithoutRight, ignoreRefusal } from '@/api/httpRequest'
import { toast } from '@/shell/feedback'
import { onPageShow, openPageOf } from '@/shell/page'

/**
 * What a card of a record shows. It is loaded when the card is made, and stays until newer data has come. An answer
 * that comes when the card is gone, or has asked anew, is dropped. `CardState` draws the states.
 *
 * The platform may answer without a record: there is nothing yet. A page that can begin with nothing says by `empty`
 * with what; else another try is offered.
 */
export function useCardData<T>(
  load: () => Promise<Answer<T | null>>,
  {
    renewed = false,
    given,
    empty,
  }: {
    /** asks anew whenever the user comes back to the page */
    renewed?: boolean
    /** what the page was opened with: it is loaded only when somebody asks for it anew */
    given?: NoInfer<T>
    empty?: () => T
  } = {},
) {
  const page = openPageOf()
  const data = shallowRef<T>()
  data.value = given
  const state = ref<'loading' | 'loaded' | 'failed'>(given ? 'loaded' : 'loading')
  let question = 0

  async function reload(): Promise<void> {
    const mine = ++question
    state.value = 'loading'
    try {
      const answer = await load()
      if (mine !== question) return
      data.value = answer.data ?? empty?.()
      // It may say why there is none. That the question has succeeded is no news.
      if (!answer.data && !/成功|success/i.test(answer.mess)) toast(answer.mess)
      state.value = 'loaded'
      page.hasLoaded = true
    } catch (reason) {
      if (mine === question) {
        state.value = 'failed'
        closeWithoutRight(page, reason)
      }
      ignoreRefusal(reason)
    }
  }

  onScopeDispose(() => {
    question++
  })
  if (!given) void reload()
  // What never came is asked for again, too: the session may have ended instead.
  const isWanted = () => renewed || (state.value === 'failed' && !data.value)
  onPageShow(cause => void (cause !== 'open' && isWanted() && reload()))

  return { data, state, reload }
}

export type CardData = Omit<ReturnType<typeof useCardData>, 'data'>
