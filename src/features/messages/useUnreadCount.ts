import { shallowRef } from 'vue'
import { portalApi } from '@/api/portalApi'
import { ignoreRefusal } from '@/util/httpRequest'

/** How many messages are unread. The latest question wins. */
export function useUnreadCount() {
  const msgCount = shallowRef(0)
  let question = 0

  async function getMsgCount(): Promise<void> {
    const mine = ++question
    try {
      const { data } = await portalApi.count_un_read()
      if (mine === question) msgCount.value = data ?? 0
    }
    catch (reason) {
      ignoreRefusal(reason)
    }
  }

  return { msgCount, getMsgCount }
}
