import { readonly, type Ref, ref, shallowRef } from 'vue'
import type { Answer } from '@/api/answer'
import type { CommandName } from '@/api/commandName'
import { ignoreRefusal, LostAnswer, refusalText } from '@/api/httpRequest'
import { ask, hasBegun, STILL_WAITING, tell, toast, waitWithUser } from '@/shell/feedback'
import { onPageShow, openPageOf } from '@/shell/page'
import type { PageLink } from '@/shell/pageLinks'
import { followLink, goBack, showMade, topPage } from '@/shell/stack'
import { doubtAbout, nameOfPage, noteTry } from '@/store/tries'
import type { Reading } from './useReading'

/** Every submit has an answer to a lost answer: `lost`, or the list that shows what has happened. */
export type SubmitOptions<T, Subject extends unknown[] = []> = Options<T, Subject> &
  ({ lost: Lost } | { list: RecordList })

interface RecordList {
  renew: () => unknown
  rows?: Ref<unknown[]>
  /** tells a row also when the list has loaded again meanwhile */
  nameOf?: (row: never) => string
}

interface Options<T, Subject extends unknown[]> {
  /** Returns the first mistake in the form, as text to show. */
  check?: (...subject: Subject) => string | undefined | void
  /** Asked before sending; an empty text asks nothing. */
  question?: string | ((...subject: Subject) => string | Promise<string>)
  /** The user is about to refuse, delete, close or cancel something: the button to confirm is red. */
  grave?: boolean | ((...subject: Subject) => boolean)
  /** what the user reads if it takes longer */
  mask?: string
  /** The record that the user decides on or changes. He is asked once if somebody else has changed it. */
  reading?: Reading
  send: (...subject: Subject) => Promise<Answer<T> | void>
  /** The text to show on success, or a function that makes it from the answer. */
  done?: string | ((answer: Answer<T>, ...subject: Subject) => string)
  /**
   * The payment page, if what was sent counts only once it is paid. It opens at once, without a message of success.
   * `after` and `next` wait until the payment is done.
   */
  due?: (answer: Answer<T>, ...subject: Subject) => PageLink | undefined | false
  /**
   * For `due`: the record is stored before it is paid, and can be paid from its list. So the list is shown below the
   * payment page, not the form, which would store it a second time.
   */
  isStored?: boolean
  /** Runs after success, to update the page. */
  after?: (answer: Answer<T>, ...subject: Subject) => unknown
  /**
   * Where the user goes after success:
   * - 'back';
   * - `made`: the list that has the new record, with its tab. It opens there, without a filter, from the top;
   * - a function that leaves the page. `returnTo` keeps the user's place in a list, for a record that was only changed.
   *
   * The form is finished then and is never sent again. If the next page doesn't load, the next tap only leads there. A user
   * who has no right to that page is back at the one before the form.
   */
  next?:
    | 'back'
    | { made: PageLink | ((answer: Answer<T>, ...subject: Subject) => PageLink) }
    | ((answer: Answer<T>, ...subject: Subject) => unknown)
  /** How long to wait before that, in ms, so that the message of success can be read. */
  wait?: number | ((answer: Answer<T>, ...subject: Subject) => number)
  /**
   * Opens what the answer names, for commands that store nothing. So the user may leave the page meanwhile, or begin
   * something else. Then it doesn't open.
   */
  open?: (answer: Answer<T>, ...subject: Subject) => unknown
  /**
   * For a button on the rows of a list, which `run` gets: one or several. After a success, a refusal or a lost answer the
   * list loads again, and the user keeps the place in it. Until then its rows take no tap.
   */
  list?: RecordList
  /** For `list`: after success the rows no longer belong to it, and go at once. */
  removes?: boolean
  lost?: Lost
}

/**
 * What to do if no answer came, because the platform may have done it all the same:
 * - 'harmless': sending it twice changes nothing more, so the user may simply try again;
 * - a function such as `list.search`: it loads the page again, so that the user can check before another try;
 * - a `LostNotice`: the user is told what may have happened, and where to check. The page asks before it sends anything
 *   again.
 */
export type Lost = 'harmless' | (() => unknown) | LostNotice

export interface LostNotice {
  /** what may have happened, and where to look: "联系人可能已经保存。请先到列表核对。" */
  text: string
  look?: () => unknown
  /** If `send` uses several commands: the one that must not be repeated. */
  of?: CommandName
  /** The page itself makes sure that nothing is stored twice, so the user isn't asked before the next try. */
  isChecked?: boolean
}

/** For `done`: the platform's own words, which it may leave out. */
export const platformText = ({ mess }: Answer<unknown>): string => mess || '操作成功'

const NO_ANSWER = '未收到平台答复，'
const LOOK_FIRST = `${NO_ANSWER}请核对后再操作`
const REFUSED = '操作失败，请重试'

/** The titles under which lists show their records, for the question that a row's button asks. */
export const recordTitles = new WeakMap<object, string>()

interface Tap {
  subject: readonly unknown[]
  /** NaN if it is no tap, but a step of the app */
  time: number
}

/** Two taps within this time, in ms, are one: the answer may come between them. */
const DOUBLE_TAP = 500

const isSameTap = (tap: Tap, last: Tap | undefined): boolean =>
  !!last && tap.time - last.time < DOUBLE_TAP && tap.subject.every((part, at) => part === last.subject[at])

const valueOf = <Value, Given extends unknown[]>(value: Value | ((...given: Given) => Value), ...given: Given) =>
  typeof value === 'function' ? (value as (...given: Given) => Value)(...given) : value

/**
 * Sends a form once. From the tap until the next page is open, the app waits with its user: nothing can be typed, tapped
 * or left. Bind `busy` to the button's `loading`.
 *
 *     const { busy, run: save } = useSubmit({
 *       check: form.check,
 *       question: '确认提交？',
 *       send: () => tradeApi.save_company_contact(data),
 *       done: '保存成功',
 *       next: { made: { page: 'pages/contactsManage/contactsList' } },
 *       lost: { text: '联系人可能已经保存。请先到列表核对。', look: () => lookAt('/pages/contactsManage/contactsList') },
 *     })
 *
 * The arguments of `run` are passed to all these functions. If several buttons share one `useSubmit`, as on the rows of
 * a list, `busyWith` tells whether one of them was pressed. `RecordCard` takes the whole result as the action of a button.
 *
 * However it ends, the user is told. A text that `send` or `question` throws is shown, too.
 *
 * `run` resolves to whether a sheet with the form may close. It stays open for another try: after a mistake in the form,
 * and after a refusal or a lost answer, unless the record has changed.
 */
export function useSubmit<T, Subject extends unknown[] = []>(options: SubmitOptions<T, Subject>) {
  const { reading, list, next, lost } = options
  /** Whether it must not happen twice. For a button on a row the list shows how the row stands. */
  const isNoted = !list && typeof lost === 'object' && !lost.isChecked
  /** what most of the options get */
  type Outcome = [answer: Answer<T>, ...subject: Subject]
  const page = openPageOf()
  /** what `run` was called with, from the tap until the list has loaded again */
  const current = shallowRef<Subject>()
  /** true once the user has confirmed */
  const busy = ref(false)
  /** Opens the page that comes next. Still set if that page didn't load: the next tap, or a return, tries it again. */
  let onward: (() => unknown) | undefined
  let last: Tap | undefined

  const isTop = () => topPage.value === page
  const goOn = async () => void (isTop() && (await onward?.()))
  onPageShow(() => void goOn())

  const nameOf = (record: unknown) => list?.nameOf?.(record as never) || record

  async function run(...subject: Subject): Promise<boolean | void> {
    if (onward && !list) return goOn()
    // The event has the time of the tap itself. A busy phone may handle it much later.
    const tap = { subject, time: globalThis.event?.timeStamp ?? NaN }
    if (isSameTap(tap, last)) return
    if (current.value || (list && page.isSettling)) return toast(STILL_WAITING)
    let isTaken = true
    const free = options.open ? () => {} : waitWithUser(options.mask)
    try {
      const wrong = options.check?.(...subject)
      if (wrong) return toast(wrong)
      last = tap
      current.value = subject
      reading?.begin()
      if (await isWanted(...subject)) isTaken = await carryOut(...subject)
    } catch (reason) {
      tellRefusal(reason)
    } finally {
      free()
      busy.value = false
      if (!(list && page.isSettling)) current.value = undefined
    }
    // It may have been refused because the record has changed, or done without an answer.
    return isTaken || !!(await reading?.tellChanges())
  }

  /** Asks the user to confirm, if there is something to ask. */
  async function isWanted(...subject: Subject): Promise<boolean> {
    const usual = await valueOf(options.question, ...subject)
    const doubt = isNoted ? await doubtAbout(nameOfPage(page)) : ''
    const question = doubt ? doubt + (usual || '确定再次提交？') : usual
    const [record, ...others] = [subject[0]].flat()
    const about = others.length ? undefined : recordTitles.get(record as object)
    if (question && !(await ask(question, { page, about, grave: valueOf(options.grave, ...subject) }))) return false
    busy.value = true
    return !reading || reading.isWanted()
  }

  /** Resolves to whether the platform has taken it. */
  async function carryOut(...subject: Subject): Promise<boolean> {
    const { stops } = page
    const sent = await deliver(...subject).catch(fail)
    if (!sent) return false
    const records = [subject[0]].flat().map(nameOf)
    if (options.removes && list?.rows) list.rows.value = list.rows.value.filter(row => !records.includes(nameOf(row)))
    await conclude([sent.answer, ...subject], page.stops === stops)
    return true
  }

  async function deliver(...subject: Subject): Promise<{ answer: Answer<T> }> {
    const endTry = isNoted ? noteTry(nameOfPage(page)) : () => {}
    try {
      const answer = (await options.send(...subject)) as Answer<T>
      endTry('done')
      return { answer }
    } catch (reason) {
      if (!isLost(reason)) endTry('refused')
      throw reason
    } finally {
      if (list) void settle(list)
    }
  }

  async function settle({ renew }: RecordList): Promise<void> {
    page.isSettling = true
    try {
      await renew()
    } catch (reason) {
      ignoreRefusal(reason)
    } finally {
      page.isSettling = false
      current.value = undefined
    }
  }

  /** Whether the command that must not be repeated got no answer. */
  const isLost = (reason: unknown): reason is LostAnswer =>
    reason instanceof LostAnswer && !(typeof lost === 'object' && lost.of && lost.of !== reason.command)

  async function fail(reason: unknown): Promise<undefined> {
    if (reason instanceof Error) throw reason // a fault of the app
    if (isLost(reason)) return tellLost(reason)
    tellRefusal(reason)
  }

  /** The user may have read the platform's reason already. */
  function tellRefusal(reason: unknown): void {
    if (reason) toast(reason instanceof Error ? REFUSED : refusalText(reason) || REFUSED)
    if (reason instanceof Error) throw reason
  }

  async function tellLost({ message }: LostAnswer): Promise<undefined> {
    if (lost === 'harmless') toast(message)
    else if (typeof lost !== 'object') {
      toast(LOOK_FIRST)
      void lost?.()
    } else if (!lost.look) await tell(NO_ANSWER + lost.text)
    else if (await ask(NO_ANSWER + lost.text, { confirmText: '去查看', cancelText: '稍后查看' })) await lost.look()
  }

  /** Tells the result, and leads on from there. */
  async function conclude(outcome: Outcome, isAwaited: boolean): Promise<void> {
    if (options.open && !(isTop() && isAwaited && !hasBegun())) return
    const bill = options.due?.(...outcome)
    if (bill) return letPay(outcome, bill)
    toast(valueOf(options.done, ...outcome))
    await options.open?.(...outcome)
    const wait = valueOf(options.wait, ...outcome)
    if (wait) await new Promise(resolve => setTimeout(resolve, wait))
    await finish(outcome)
  }

  /** Updates the page and leaves it. */
  async function finish(outcome: Outcome): Promise<void> {
    await options.after?.(...outcome)
    if (!next) return
    page.touched.clear() // It is sent, so nobody is asked whether to lose it.
    if (next === 'back') onward = () => goBack()
    else if (typeof next === 'function') onward = () => next(...outcome)
    else onward = () => showMade(valueOf(next.made, ...outcome) as PageLink)
    await goOn()
    const opened = topPage.value
    if (opened && opened.key > page.key) opened.isNext = true
  }

  /** Opens the payment page. The form stays below it until the payment is done, so that the user can try again. */
  async function letPay(outcome: Outcome, bill: PageLink): Promise<void> {
    if (options.isStored) {
      await finish(outcome)
      return followLink(bill)
    }
    onward = async () => {
      await followLink(bill)
      const payment = topPage.value
      if (payment?.route !== bill.page) return
      onward = undefined
      payment.onward = async () => {
        await goBack()
        await finish(outcome)
      }
    }
    await goOn()
  }

  return {
    run,
    busy: readonly(busy),
    /** Whether `run` was called with this first argument, and isn't done. */
    busyWith: (given: unknown): boolean => !!current.value && nameOf(given) === nameOf(current.value[0]),
  }
}

export type Submit<Subject extends unknown[] = []> = Pick<
  ReturnType<typeof useSubmit<unknown, Subject>>,
  'run' | 'busy' | 'busyWith'
>
