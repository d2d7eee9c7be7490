import { ref, shallowRef } from 'vue'
import { ignoreRefusal } from '@/api/httpRequest'

/**
 * The rows that a search leaves of a list. What an older search finds later is dropped, and a failed one keeps the
 * rows.
 */
export function useRowSearch<Row>(
  find: (text: string) => readonly Row[] | Promise<readonly Row[]>,
  all: readonly Row[],
) {
  const rows = shallowRef(all)
  const state = ref<'found' | 'searching' | 'failed'>('found')
  /** What the rows were searched for; a text that is being typed is not searched for yet. */
  const searched = ref('')
  let question = 0

  return {
    rows,
    state,
    searched,

    async search(text: string): Promise<void> {
      const mine = ++question
      searched.value = text
      state.value = 'searching'
      try {
        const found = await find(text.trim())
        if (mine !== question) return
        rows.value = found
        state.value = 'found'
      } catch (reason) {
        if (mine === question) state.value = 'failed'
        ignoreRefusal(reason)
      }
    },

    /** Begins anew with these rows. */
    reset(all: readonly Row[]): void {
      question++
      searched.value = ''
      state.value = 'found'
      rows.value = all
    },
  }
}
