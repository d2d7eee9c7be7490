import { Command_Url } from '@/config/settings'
import { type HttpAnswer, NoAnswer, send } from '@/device/http'
import { isOffline } from '@/device/network'
import { storage } from '@/device/storage'
import { toast, toastAfter } from '@/shell/feedback'
import { openLogin, startOver } from '@/shell/stack'
import { debugLog } from '@/util/log'
import { setPlatformTime } from '@/util/platformTime'
import { answerAhead } from './ahead'
import type { Answer } from './answer'
import { numberIn } from './inForm'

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
 * Passes an answer on only if the same user is still logged in. Otherwise the promise never settles, so that nothing is
 * shown to, stored for or sent in the name of somebody else.
 */
export async function ifSameUser<T>(answering: Promise<T>): Promise<T> {
  const loggedIn = () => storage.get('userInfo') && `user ${storage.get('flagId')}`
  const asker = loggedIn()
  const settle = () => (loggedIn() === asker ? answering : new Promise<never>(() => {}))
  return answering.then(settle, settle)
}

/**
 * Opens the login after the platform has said that the session of this token has expired. Does nothing if the user has
 * logged in again meanwhile, or if another answer has already opened the login.
 */
export async function endSession(token: string): Promise<void> {
  if (storage.get('token') !== token) return
  storage.remove('token')
  await openLogin()
  toast(LOGIN_EXPIRED)
}

export const NO_NETWORK = '网络错误，请检查您的的网络'
const TIMED_OUT = '请求超时, 请刷新重试'
const BROKEN = '系统异常！'

/** Sent with every command. The platform accepts the time of the app's start as `timestamp`. */
const envelope = { accesstoken: 'accesstoken', timestamp: Date.now(), version: '1.0' }

/**
 * Thrown when the answer to a command never came. The command may have been carried out, so don't call it a failure:
 * the user might order or pay twice. The caller has to tell the user, as `useSubmit` does.
 */
export class LostAnswer {
  readonly command: string
  readonly message: string

  constructor(command: string, message: string) {
    this.command = command
    this.message = message
  }
}

export const NO_RIGHT = '您的公司未分配此权限给您,请联系您公司管理员'

/** Thrown when the user has no right to a command. */
export class MissingRight {
  readonly mess = NO_RIGHT
}

/** The text of a refusal, which may be a text, a whole answer or nothing. */
export function refusalText(reason: unknown): string {
  // A proxy may have answered with an HTML page.
  if (typeof reason === 'string') return /^\s*</.test(reason) ? '' : reason
  const { mess, message } = (reason ?? {}) as { mess?: string; message?: string }
  return mess || message || ''
}

/** Why the platform has refused to show something. Empty if it hasn't said so: there was no answer, or another fault. */
export const reasonText = (failure: unknown): string =>
  failure instanceof Error || failure instanceof LostAnswer ? '' : refusalText(failure)

/** The app's own words where the platform has said nothing. In the background they come without a `LostAnswer`. */
const OWN_WORDS: unknown[] = [LOGIN_EXPIRED, NO_NETWORK, TIMED_OUT, BROKEN]

/** For `catch`, where nothing may be stored yet: then a refusal means just that. Not if the platform wasn't reached. */
export function withoutRecord(failure: unknown): Answer<null> {
  const mess = reasonText(failure)
  if (failure instanceof MissingRight || OWN_WORDS.includes(failure) || !mess) throw failure
  return { code: 200, mess, data: null }
}

/**
 * For `catch`, if a refusal needs nothing more. The user has already seen its text, except that of a lost answer, which
 * is shown here. An `Error` is a bug in the app and is thrown again.
 */
export function ignoreRefusal(reason: unknown): void {
  if (reason instanceof Error) throw reason
  if (reason instanceof LostAnswer) toastAfter(reason.message)
}

/** The same for uploads, whose refusal is a text that the user has not been shown yet. */
export function showRefusal(reason: unknown): void {
  ignoreRefusal(reason)
  toast(refusalText(reason))
}

/** Background commands whose failure has been shown. It is shown again only after they have succeeded once. */
const shownFailures = new Set<string>()

/** Sends a command. The caller has to read the answer. */
export function post(command: string, data: unknown, method = 'POST'): Promise<HttpAnswer> {
  const body = JSON.stringify({ ...envelope, command, data })
  debugLog('api/httpRequest', Command_Url, { ...envelope, command, data })
  const headers = { 'content-type': 'application/json', saasToken: storage.get('token') }
  return ifSameUser(send(Command_Url, { method, headers, body }))
}

/**
 * Sends a command. If it fails, the user has already been told when the promise is rejected, so callers only end their
 * busy state. The exception is a `LostAnswer`.
 *
 * `inBackground` is for requests that the user hasn't made: use `quietly`.
 */
export async function httpRequest<T>(
  command: string,
  data: unknown,
  method: string,
  inBackground = false,
): Promise<Answer<T>> {
  const token = storage.get('token')
  if (!token && !NO_TOKEN_COMMANDS.has(command)) {
    void openLogin()
    throw LOGIN_EXPIRED
  }
  const wasOffline = isOffline()

  const show = (text: string) => {
    if (!inBackground || !shownFailures.has(command)) toastAfter(text)
    if (inBackground) shownFailures.add(command)
  }
  const withoutAnswer = (text: string, isSent = true) => {
    if (!inBackground && isSent) return new LostAnswer(command, text)
    show(text) // It was never sent, or the user isn't waiting for it.
    return text
  }

  let reply: HttpAnswer
  try {
    reply = await (answerAhead(command, data) ?? post(command, data, method))
  } catch (failure) {
    const timedOut = failure instanceof NoAnswer && failure.timedOut
    // A phone that is offline at the tap may be online a moment later, and send it after all.
    throw withoutAnswer(timedOut ? TIMED_OUT : NO_NETWORK, timedOut || !wasOffline || !isOffline())
  }
  if (reply.status >= 500) throw withoutAnswer(BROKEN)
  if (reply.status !== 200) throw reply.body

  const sent = reply.body as Answer<T>
  // A public Wi-Fi may have answered with its login page.
  if (sent?.code === undefined) throw withoutAnswer(NO_NETWORK)
  const answer = { ...sent, code: Number(sent.code), timeStamp: sent.timeStamp && numberIn(String(sent.timeStamp)) }
  setPlatformTime(answer.timeStamp)
  switch (answer.code) {
    case 200:
      shownFailures.delete(command)
      return answer
    case 401:
      void endSession(token)
      throw LOGIN_EXPIRED
    case 403:
      if (!inBackground) toastAfter(NO_RIGHT)
      throw new MissingRight()
    case 405:
    case 409:
      void startOver('/pages/Login/PayLoad', { params: answer })
      throw answer
    case 408:
      throw answer
    default:
      show(answer.mess || BROKEN)
      throw answer.mess
  }
}
