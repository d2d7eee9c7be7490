import { type StorageKey, storage } from '@/device/storage'
import { textOf } from '@/shell/address'
import type { OpenPage } from '@/shell/stack'
import { platformNow } from '@/util/platformTime'
import { currentUser } from './session'

/**
 * Notes on the phone of what was sent and must not happen twice, such as an order or a payment, while its result is
 * unknown. They outlive the page and the app. Whoever does the same again reads in the question that it may have been done.
 */
interface Try {
  time: number
  /** yuan, as shown, if it was a payment */
  sum?: string
}

const KEY: StorageKey = 'unansweredTries'
const WEEK = 7 * 24 * 3_600_000

/** Without those older than a week: they have been found on a list by now. */
const noted = (): [string, Try][] =>
  Object.entries(storage.getRecord<Record<string, Try>>(KEY) ?? {}).filter(
    ([, { time }]) => platformNow() - time < WEEK,
  )

/** The notes belong to the company: a colleague on the same phone reads them, too. */
const nameOf = (subject: string) => `${currentUser().customerId ?? currentUser().userId} ${subject}`

function note(subject: string, last?: Try): void {
  const others = noted().filter(([name]) => name !== nameOf(subject))
  storage.setRecord(KEY, Object.fromEntries(last ? [...others, [nameOf(subject), last]] : others))
}

const lastTry = (subject: string): Try | undefined => noted().find(([name]) => name === nameOf(subject))?.[1]

/** A page with the record that it is about, such as the order that its query names. */
export const nameOfPage = ({ route, query }: OpenPage): string =>
  [route, ...Object.values(query).map(value => (value as { id?: unknown } | null)?.id ?? textOf(value))].join(' ')

/**
 * Called just before something is sent. The returned function takes the note away when this try has ended. After a refusal
 * an earlier one is still in doubt.
 */
export function noteTry(subject: string, sum?: string): (end: 'done' | 'refused') => void {
  const earlier = lastTry(subject)
  const mine = { time: platformNow(), sum }
  note(subject, mine)
  return end => {
    if (lastTry(subject)?.time === mine.time) note(subject, end === 'refused' ? earlier : undefined)
  }
}

/** The user has seen on a list what has become of it. */
export const forgetTry = (subject: string): void => note(subject)

/** What to say before the same is sent again. Empty if nothing is in doubt. */
export function doubtAbout(subject: string): string {
  const last = lastTry(subject)
  if (!last) return ''
  if (last.sum) return `上次支付${last.sum}元还没有结果，可能已经成功。`
  const time = new Date(last.time)
  const isToday = time.toDateString() === new Date(platformNow()).toDateString()
  const day = isToday ? '' : `${time.getMonth() + 1}月${time.getDate()}日 `
  return `上次提交（${day}${time.toTimeString().slice(0, 5)}）未收到平台答复，可能已经成功。`
}
