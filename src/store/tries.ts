import { askBank } from '@/api/askBank'
import type { BankOrder } from '@/api/records/payment'
import { type StorageKey, storage } from '@/device/storage'
import { textOf } from '@/shell/address'
import type { OpenPage } from '@/shell/stack'
import { platformNow } from '@/util/platformTime'
import { currentUser } from './session'

/**
 * Notes on the phone of what was sent and must not happen twice, such as an order or a payment, while its result is
 * unknown. They outlive the page and the app. Whoever does the same again reads in the question that it may have been done.
 */
interface Try extends Partial<BankOrder> {
  time: number
  /** yuan, as shown, if it was a payment */
  sum?: string
}

const KEY: StorageKey = 'unansweredTries'
const WEEK = 7 * 24 * 3_600_000
/** how long the user waits for the bank's word on an earlier payment, in ms */
const PATIENCE = 3000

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

export const lastTry = (subject: string): Try | undefined => noted().find(([name]) => name === nameOf(subject))?.[1]

/** A page with the one record that it is about, if there is one. What else its address says depends on the way there. */
export const nameOfPage = ({ route, query: { id, ids, info } }: OpenPage): string =>
  [route, textOf(id ?? ids ?? info)].join(' ')

/**
 * Called just before something is sent. The returned function takes the note away when this try has ended, or adds the
 * order that the bank is at work on. After a refusal an earlier try is still in doubt.
 */
export function noteTry(subject: string, sum?: string): (how: 'done' | 'refused' | BankOrder) => void {
  const earlier = lastTry(subject)
  const mine = { time: platformNow(), sum }
  note(subject, mine)
  return how => {
    if (lastTry(subject)?.time !== mine.time) return
    note(subject, typeof how === 'object' ? { ...mine, ...how } : how === 'refused' ? earlier : undefined)
  }
}

/** The user has seen on a list what has become of it. */
export const forgetTry = (subject: string): void => note(subject)

/** What to say before the same is sent again. Empty if nothing is in doubt. What the bank has decided is said once. */
export async function doubtAbout(subject: string): Promise<string> {
  const last = lastTry(subject)
  if (!last) return ''
  if (last.sum) {
    const payment = `上次支付${last.sum}元`
    const late = new Promise<undefined>(resolve => setTimeout(resolve, PATIENCE))
    const [standing, progress] = (await Promise.race([last.orderId && askBank(last.orderId), late])) || []
    if (standing !== 'done' && standing !== 'failed') return `${payment}还没有结果，可能已经成功。`
    forgetTry(subject)
    if (standing === 'done') return `${payment}已成功。`
    return `${payment}失败${progress?.result ? `（${progress.result}）` : ''}。`
  }
  const time = new Date(last.time)
  const isToday = time.toDateString() === new Date(platformNow()).toDateString()
  const day = isToday ? '' : `${time.getMonth() + 1}月${time.getDate()}日 `
  return `上次（${day}${time.toTimeString().slice(0, 5)}）未收到平台答复，可能已经成功。`
}
