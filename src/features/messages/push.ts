import { watch } from 'vue'
import { inForm } from '@/api/inForm'
import type { TodoMessage } from '@/api/records/message'
import { ENTRY_PAGE } from '@/config/pages'
import { notify, type PushEvent, watchPush } from '@/device/push'
import { topPage } from '@/shell/stack'
import { isLoggedIn, rememberUser } from '@/store/session'
import { handleMsgClick } from './openMessage'

/**
 * The to-do message inside a push message. `todoMessage` is JSON, and the payload around it may be JSON, too. In the
 * app's own notifications (`isLocalMSG`) the payload is the message itself.
 */
async function readMessage(payload: unknown): Promise<TodoMessage | undefined> {
  try {
    const outer = typeof payload === 'string' ? JSON.parse(payload) : payload
    const message = outer.isLocalMSG ? outer : JSON.parse(outer.todoMessage)
    return message.id == null ? undefined : (await inForm('todoMessage', { data: message })).data
  } catch {
    return undefined
  }
}

/** Resolves when the user is logged in and the login page has closed. */
function pastLogin(): Promise<void> {
  const isPast = () => !!topPage.value && topPage.value.route !== ENTRY_PAGE && isLoggedIn()
  return new Promise(resolve => {
    if (isPast()) resolve()
    else watch(isPast, () => resolve(), { once: true })
  })
}

/** The user tapped a notification: opens its message, after the login if need be, but not for another user. */
export async function handlePushMsg({ payload }: PushEvent): Promise<void> {
  const message = await readMessage(payload)
  if (!message) return
  const isSameUser = rememberUser()
  do {
    await pastLogin()
    await new Promise(resolve => setTimeout(resolve, 200))
    if (!isLoggedIn()) continue
    if (!isSameUser()) return
    await handleMsgClick(message, { isNotified: true })
  } while (!isLoggedIn()) // The platform said that the session had ended: once more after the login.
}

/** Shows a notification for a message that came while the app is running. Tapping it opens the message. */
export async function announceMessage({ payload, title, content }: PushEvent): Promise<void> {
  const message = await readMessage(payload)
  if (message) await notify({ title, content, payload: { ...message, isLocalMSG: true } })
}

export const watchMessages = (): void => watchPush({ tapped: handlePushMsg, received: announceMessage })
