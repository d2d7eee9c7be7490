import { ref, shallowRef } from 'vue'
import { ignoreRefusal, reasonText } from '@/api/httpRequest'

/** "ＨＲＢ 400e" is "hrb400e". */
const plain = (text: string) => text.normalize('NFKC').toLowerCase().replace(/\s/g, '')

/** Whether a text has what the user searches for: "HRB400E" has "hrb400". */
export const hasWords = (text: string, words: string): boolean => plain(text).includes(plain(words))

/**
 * Searches a list for rows. The result of an older search is dropped if it comes later. If a search fails, the rows
 * stay.
 */
export function useRowSearch<Row>(
  find: (text: string) => readonly Row[] | Promise<readonly Row[]>,
  all: readonly Row[],
) {
  const rows = shallowRef(all)
  const state = ref<'found' | 'searching' | 'failed'>('found')
  /** why it has failed, in the platform's words */
  const reason = ref('')
  /** The text of the last search. The field may already have another one. */
  const searched = ref('')
  let question = 0

  return {
    rows,
    state,
    reason,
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
      } catch (failure) {
        if (mine === question) {
          reason.value = reasonText(failure)
          state.value = 'failed'
        }
        ignoreRefusal(failure)
      }
    },
  }
}
