import { ignoreRefusal } from '@/api/httpRequest'
import { portalApi } from '@/api/portalApi'
import type { TodoMessage } from '@/api/records/message'
import { setBadge } from '@/device/badge'
import { toast, waitVisibly } from '@/shell/feedback'
import { openAddress, type Route, topPage } from '@/shell/stack'

/** Marks a message as read, with the id -1 all of them, and shows on the app's icon how many are left. */
export async function setMsgRead({ id }: Pick<TodoMessage, 'id'>): Promise<void> {
  const { data } = await portalApi.read({ msgId: id })
  void setBadge(data ?? 0)
}

interface ClickOptions {
  /** opened for a message that has no page of its own */
  fallback?: Route
  /** runs when an unread message has been marked as read */
  afterRead?: () => void
}

/** How many messages have been tapped: of two quick taps only the later one opens a page. */
let taps = 0

/**
 * Opens the page that a to-do message points to, when the platform agrees and the user has not gone elsewhere by then.
 */
export async function handleMsgClick(message: TodoMessage, { fallback, afterRead }: ClickOptions = {}): Promise<void> {
  if (Number(message.readerStatus) === 0) void setMsgRead(message).then(afterRead).catch(ignoreRefusal)
  const mine = ++taps
  const page = topPage.value
  try {
    const { data } = await waitVisibly(portalApi.jump_check({ msgId: message.id }))
    if (mine !== taps || topPage.value !== page) return
    const address = message.appJumpUrl || fallback
    if (String(data?.checkResult) === '0') toast(data?.desc)
    else if (address) await openAddress(address)
  } catch (reason) {
    ignoreRefusal(reason)
  }
}
