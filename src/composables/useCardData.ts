import { onScopeDispose, type Ref, ref, shallowRef } from 'vue'
import type { Answer } from '@/api/answer'
import { inBackground } from '@/api/commandModule'
import { ignoreRefusal, reasonText, withoutRecord } from '@/api/httpRequest'
import { toastAfter } from '@/shell/feedback'
import { onPageShow, openPageOf } from '@/shell/page'
import type { ShowCause } from '@/shell/stack'

/**
 * Loads the data of a card when the card is made. Old data stays until newer data has come. Late answers to older
 * requests are dropped. `CardState` shows the states.
 *
 * If there is no record yet, the platform answers without one or refuses. Then the data is what `empty` returns, and
 * `reason` has its words. Without that, `CardState` offers another try.
 */
export function useCardData<T>(
  load: () => Promise<Answer<T | null>>,
  {
    renewed = false,
    given,
    empty,
  }: {
    /** loads again whenever the user comes back to the page */
    renewed?: boolean
    /** data that the page was opened with: nothing is loaded until `reload` is called */
    given?: NoInfer<T>
    empty?: () => T | undefined
  } = {},
) {
  const page = openPageOf()
  const data = shallowRef<T>()
  data.value = given
  const state = ref<'loading' | 'loaded' | 'failed'>(given ? 'loaded' : 'loading')
  /** why there is no data, in the platform's words */
  const reason = ref('')
  let question = 0
  const reload = (): Promise<void> => ask()

  /** `byItself`: why it loads, if the user hasn't asked for it */
  async function ask(byItself?: ShowCause): Promise<void> {
    const mine = ++question
    // What is there stays as it is, also if it is only the text that there is nothing.
    if (!byItself || state.value === 'failed') state.value = 'loading'
    try {
      const answer = await (byItself ? inBackground(load) : load()).catch(failure => {
        if (!empty?.() || data.value) throw failure
        return withoutRecord(failure)
      })
      if (mine !== question) return
      data.value = answer.data ?? empty?.()
      // The answer may say why there is no record. A text that only reports success isn't shown.
      reason.value = answer.data || /成功|success/i.test(answer.mess) ? '' : (answer.mess ?? '')
      if (!byItself) toastAfter(reason.value)
      state.value = 'loaded'
      page.hasLoaded = true
    } catch (failure) {
      // Not after a page above: the user may have paid there, and must not take the old amounts for the new ones.
      const isCurrent = byItself === 'foreground' && state.value === 'loaded'
      if (mine === question && !isCurrent) {
        reason.value = reasonText(failure)
        state.value = 'failed'
      }
      ignoreRefusal(failure)
    }
  }

  /** The record as it is now, to compare it. What is on the page stays. Nothing if it can't be loaded. */
  async function again(): Promise<T | undefined> {
    const answer = await inBackground(load).catch(ignoreRefusal)
    return answer?.data ?? undefined
  }

  onScopeDispose(() => {
    question++
  })
  if (!given) void reload()
  // Also tries again what has failed, because the session may have ended then.
  const isWanted = () => renewed || state.value === 'failed'
  onPageShow(cause => {
    if (cause !== 'open' && isWanted()) void ask(cause)
  })

  return { data, state, reason, reload, again }
}

export type CardData = Pick<ReturnType<typeof useCardData>, 'state' | 'reload'> & { reason?: Readonly<Ref<string>> }
