import { Command_Url } from '@/config/settings'
import { type HttpAnswer, NoAnswer, send } from '@/device/http'
import { isOffline } from '@/device/network'
import { storage } from '@/device/storage'
import { toast } from '@/shell/feedback'
import { closeToUser, openLogin, type OpenPage, startOver } from '@/shell/stack'
import { debugLog } from '@/util/log'
import { hearTime } from '@/util/platformTime'
import type { Answer } from './answer'

/** Commands that may be sent before anybody has logged in. */
const NO_TOKEN_COMMANDS = new Set([
  'user_login',
  'create_verify_code',
  'check_verify_code',
  'send_mobile_verification_code',
  'user_register',
  'check_mobile_code',
  'mobil_has_register',
  'query_todo_message_page',
  'query_city',
  'query_district',
  'create_apply_member',
  'get_notin_equal_noChildMemberName',
  'tree_eac_user_menu',
  'get_notin_equal_memberName',
  'add_user_apply',
  'user_forget_password',
  'login_blank_page',
  'get_image_code',
  'auth_image_code',
  'member_rate',
  'query_article_detail',
  'query_article_channel_detail',
  'query_prov_company',
])

const LOGIN_EXPIRED = '登录过期，请重新登录'

/**
 * An answer belongs to the user who asked. If he has logged out meanwhile, the promise never settles: the next user
 * must not be told of it, get it written into his record, or send the next step.
 */
export async function forAsker<T>(answering: Promise<T>): Promise<T> {
  const loggedIn = () => storage.getRecord<{ userId: number }>('userInfo')?.userId
  const asker = loggedIn()
  const settle = () => (loggedIn() === asker ? answering : new Promise<never>(() => {}))
  return answering.then(settle, settle)
}

/**
 * The platform knows the session of a call no more: leads to the login. Only that session has ended: a late answer must
 * not end a new one, and of a burst the first speaks for all.
 */
export async function endSession(token: string): Promise<void> {
  if (storage.get('token') !== token) return
  storage.remove('token')
  await openLogin()
  toast(LOGIN_EXPIRED)
}

export const NO_NETWORK = '网络错误，请检查您的的网络'

/** The platform takes the time of the app's start, the same for every command. */
const envelope = { accesstoken: 'accesstoken', timestamp: Date.now(), version: '1.0' }

/**
 * Why a call is rejected whose answer never came: nobody knows whether it was carried out. Not a failure, and no
 * reason to order or pay again. Who waited for the answer tells the user, as `useSubmit` does.
 */
export class LostAnswer {
  readonly command: string
  readonly message: string

  constructor(command: string, message: string) {
    this.command = command
    this.message = message
  }
}

/** Why a call is rejected that the user has no right to. He has been told, unless the app asked by itself. */
export class MissingRight {
  readonly isTold: boolean

  constructor(isTold: boolean) {
    this.isTold = isTold
  }
}

const NO_RIGHT = '您的公司未分配此权限给您,请联系您公司管理员'

/**
 * For the record or the list that a page is about: who has no right to that has nothing to do on the page. What else a
 * page asks for closes nothing.
 */
export function closeWithoutRight(page: OpenPage, reason: unknown): void {
  if (!(reason instanceof MissingRight) || !reason.isTold) return
  toast(NO_RIGHT, { duration: 3000, mask: true })
  setTimeout(() => closeToUser(page), 1500)
}

/** What a refusal says, whether it came as a text, as a whole answer or as none. */
export function refusalText(reason: unknown): string {
  // A proxy may answer with a page of its own.
  if (typeof reason === 'string') return /^\s*</.test(reason) ? '' : reason
  const { mess, message } = (reason ?? {}) as { mess?: string; message?: string }
  return mess || message || ''
}

/**
 * For `catch`, where a refusal needs no more than what the user has been shown. Only a lost answer has not been told
 * yet. Anything else is a fault of our own and must come to light.
 */
export function ignoreRefusal(reason: unknown): void {
  if (reason instanceof Error) throw reason
  if (reason instanceof LostAnswer) toast(reason.message)
}

/** The same for uploads, whose refusal is a text that the user has not been shown yet. */
export function showRefusal(reason: unknown): void {
  ignoreRefusal(reason)
  toast(refusalText(reason))
}

/** What was asked for in the background and failed, until it succeeds again: one complaint is enough. */
const complaints = new Set<string>()

/**
 * Sends a command and settles by the answer's code. What went wrong has been shown to the user by the time the
 * promise is rejected, but for a `LostAnswer`: callers only end their busy state.
 *
 * What the user did not ask for runs `inBackground`: it takes no page away from him, and doesn't repeat its complaint.
 */
export async function httpRequest<T>(
  command: string,
  data: unknown,
  method: string,
  inBackground = false,
): Promise<Answer<T>> {
  const body = JSON.stringify({ ...envelope, command, data })
  debugLog('api/httpRequest', Command_Url, { ...envelope, command, data })

  const token = storage.get('token')
  if (!token && !NO_TOKEN_COMMANDS.has(command)) {
    void openLogin()
    throw LOGIN_EXPIRED
  }
  const wasOffline = isOffline()

  const complain = (text: string) => {
    if (!inBackground || !complaints.has(command)) toast(text)
    if (inBackground) complaints.add(command)
  }
  const lose = (text: string) => {
    if (!inBackground && !wasOffline) return new LostAnswer(command, text)
    complain(text) // It was never sent, or nobody waits for it.
    return text
  }

  let reply: HttpAnswer
  try {
    const headers = { 'content-type': 'application/json', saasToken: token }
    reply = await forAsker(send(Command_Url, { method, headers, body }))
  } catch (failure) {
    throw lose(failure instanceof NoAnswer && failure.timedOut ? '请求超时, 请刷新重试' : NO_NETWORK)
  }
  if (reply.status >= 500) throw lose('系统异常！')
  if (reply.status !== 200) throw reply.body

  const answer = reply.body as Answer<T>
  // The login page of a public network answers in the platform's place.
  if (answer?.code === undefined) throw lose(NO_NETWORK)
  hearTime(answer.timeStamp)
  switch (Number(answer.code)) {
    case 200:
      complaints.delete(command)
      return answer
    case 401:
      void endSession(token)
      throw LOGIN_EXPIRED
    case 403:
      if (!inBackground) toast(NO_RIGHT)
      throw new MissingRight(!inBackground)
    case 405:
    case 409:
      void startOver('/pages/Login/PayLoad', { params: answer })
      throw answer
    case 408:
      throw answer
    default:
      complain(answer.mess || '系统异常！')
      throw answer.mess
  }
}
