/*
 * Holds the unread count in a ref that callers refresh themselves; a failed request leaves the
 * last number standing.
 */
import { ref } from 'vue'
import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import { portalApi } from '@/api/portalApi'

/** The number of unread messages. */
export function useUnreadCount() {
  const msgCount = ref(0)
  // Numbers the requests, so that a slow older answer can't overwrite a newer one.
  let question = 0

  async function getMsgCount(): Promise<void> {
    const mine = ++question
    const answer = await quietly(portalApi).count_un_read().catch(ignoreRefusal)
    if (answer && mine === question) msgCount.value = answer.data ?? 0
  }

  return { msgCount, getMsgCount }
}
