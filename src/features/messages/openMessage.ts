import { ignoreRefusal } from '@/api/httpRequest'
import { portalApi } from '@/api/portalApi'
import type { TodoMessage } from '@/api/records/message'
import { setBadge } from '@/device/badge'
import { toast, untilFree, waitVisibly } from '@/shell/feedback'
import { openAddress, topPage } from '@/shell/stack'

/** Marks a message as read, or all of them with the id -1. Shows the number of unread ones on the app's icon. */
export async function setMsgRead({ id }: Pick<TodoMessage, 'id'>): Promise<void> {
  const { data } = await portalApi.read({ msgId: id })
  void setBadge(data ?? 0)
}

interface ClickOptions {
  /**
   * It was tapped as a notification, maybe in the middle of a form. That stays usable until the message's page opens,
   * and the user comes back to it afterwards.
   */
  isNotified?: boolean
  /** called when an unread message has been marked as read */
  afterRead?: () => void
}

/** The number of taps so far. Of two quick taps, only the second one opens a page. */
let taps = 0

/**
 * The user tapped a to-do message: opens the page that it points to, if the platform agrees. A tap in the list is
 * dropped once the user has left the list.
 */
export async function handleMsgClick(
  message: TodoMessage,
  { isNotified = false, afterRead }: ClickOptions = {},
): Promise<void> {
  if (message.readerStatus === 0) void setMsgRead(message).then(afterRead).catch(ignoreRefusal)
  const mine = ++taps
  const page = topPage.value
  try {
    const check = portalApi.jump_check({ msgId: message.id })
    const { data } = await (isNotified ? check : waitVisibly(check))
    if (mine !== taps || (!isNotified && topPage.value !== page)) return
    if (data?.checkResult === 0) return toast(data?.desc)
    await untilFree()
    if (await openAddress(message.appJumpUrl ?? '', isNotified ? 'back' : 'on')) return
    if (isNotified) await openAddress('/pages/Home/MsgList', 'back')
    else if (message.appJumpUrl) toast('页面不存在')
  } catch (reason) {
    ignoreRefusal(reason)
  }
}
