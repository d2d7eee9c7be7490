import { readonly, type Ref, ref, shallowReactive } from 'vue'
import type { Answer } from '@/api/answer'
import type { CommandName } from '@/api/commandName'
import { ignoreRefusal, LostAnswer, refusalText } from '@/api/httpRequest'
import { ask, showBusy, tell, toast } from '@/shell/feedback'
import { onPageClose, onPageShow, openPageOf } from '@/shell/page'
import type { PageLink } from '@/shell/pageLinks'
import { followLink, goBack, showMade, tellShown, topPage } from '@/shell/stack'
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
  /** The text of a busy mask that covers the page while sending. Without it only the button shows progress. */
  mask?: string
  /** The record that the user decides on or changes. It is loaded again just before sending, and after a refusal. */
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
  /** Runs after success, to update the page. The form can be sent again once that is done, unless there is a `next`. */
  after?: (answer: Answer<T>, ...subject: Subject) => unknown
  /**
   * Where the user goes after success:
   * - 'back';
   * - `made`: the list that has the new record, with its tab. It opens there, without a filter, from the top;
   * - a function that leaves the page. `returnTo` keeps the user's place in a list, for a record that was only changed.
   *
   * The form is finished then and is never sent again. If the next page doesn't open, the next tap only leads there.
   */
  next?:
    | 'back'
    | { made: PageLink | ((answer: Answer<T>, ...subject: Subject) => PageLink) }
    | ((answer: Answer<T>, ...subject: Subject) => unknown)
  /** How long to wait before that, in ms, so that the message of success can be read. */
  wait?: number | ((answer: Answer<T>, ...subject: Subject) => number)
  /** Opens what the answer names, for commands that store nothing. If the user has left the page, he is told instead. */
  open?: (answer: Answer<T>, ...subject: Subject) => unknown
  /**
   * For a button on the rows of a list, which `run` gets: one or several. After a success, a refusal or a lost answer the
   * list loads again, and the user keeps the place in it. Until then only these rows are locked.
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

const NO_ANSWER = '未收到平台答复，'
const LOOK_FIRST = `${NO_ANSWER}请核对后再操作`
const NOT_SENT = '您已离开页面，没有提交'
const NOT_OPENED = '您已离开页面，没有打开'
export const STILL_SENDING = '正在处理，请稍候'
const REFUSED = '操作失败，请重试'
/**
 * The titles under which lists show their records. A message that reaches the user on another page names the record by
 * it.
 */
export const recordTitles = new WeakMap<object, string | number>()

/** Said before sending again if the last try got no answer. */
export const SENT_BEFORE = '上次提交未收到平台答复，可能已经成功。'

interface Tap {
  subject: readonly unknown[]
  /** NaN if it is no tap, but a step of the app */
  time: number
}

/** Two taps within this time, in ms, are one. */
const DOUBLE_TAP = 500

const isSameTap = (tap: Tap, last: Tap | undefined): boolean =>
  !!last && tap.time - last.time < DOUBLE_TAP && tap.subject.every((part, at) => part === last.subject[at])

/**
 * The records that are being sent, or whose change their list doesn't show yet, and which button has sent them. All
 * buttons of a list share them, so that no two send the same row.
 */
type UnderWay = Map<unknown, object>
const underWayIn = new WeakMap<RecordList, UnderWay>()

function sharedBy(list: RecordList): UnderWay {
  const records = underWayIn.get(list) ?? shallowReactive<UnderWay>(new Map())
  underWayIn.set(list, records)
  return records
}

const valueOf = <Value, Given extends unknown[]>(value: Value | ((...given: Given) => Value), ...given: Given) =>
  typeof value === 'function' ? (value as (...given: Given) => Value)(...given) : value

/**
 * Sends a form once. From the tap until the page is left or the platform has refused, another tap does nothing. Bind
 * `busy` to the button's `loading`.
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
 * However it ends, the user is told. If he leaves the page while it is sending, the result is still shown, a payment that
 * is due is offered, and the list on screen is loaded again. A text that `send` or `question` throws is shown, too.
 */
export function useSubmit<T, Subject extends unknown[] = []>(options: SubmitOptions<T, Subject>) {
  const { reading, list, next, lost } = options
  /** Whether this could do the same again that is in doubt. A button on a row can't: the list shows how the row stands. */
  const mayRepeat = !list && lost !== 'harmless'
  /** what most of the options get */
  type Outcome = [answer: Answer<T>, ...subject: Subject]
  const page = openPageOf()
  const underWay = list ? sharedBy(list) : shallowReactive<UnderWay>(new Map())
  /** from the tap to the end */
  let locked = false
  /** the same, but only once the user has confirmed */
  const busy = ref(false)
  /**
   * Opens the page that comes next. Still set if that page didn't load, or if a notification has opened another one
   * meanwhile: then it is tried again at the next tap, or when the user comes back.
   */
  let onward: (() => unknown) | undefined
  let isGoing = false
  let closed = false
  let comeBack = () => {}
  onPageClose(() => {
    closed = true
  })
  onPageShow(cause => {
    comeBack()
    // What was opening as another page came on top has been dropped, and may still be loading.
    if (cause === 'return') isGoing = false
    if (onward) void goOn()
  })

  const isTop = () => topPage.value === page
  const untilShown = () => (isTop() ? undefined : new Promise<void>(resolve => (comeBack = resolve)))
  /** Says what a text is about if the user is looking at something else by now. */
  function named(text: string): string {
    const number = reading?.number?.() ?? recordTitles.get(last?.subject[0] as object)
    const name = [page.title, number].filter(Boolean).join(' ')
    return isTop() || !name ? text : `${name}：${text}`
  }

  const nameOf = (record: unknown) => list?.nameOf?.(record as never) || record

  let last: Tap | undefined

  async function run(...subject: Subject): Promise<void> {
    if (onward && !list) return goOn()
    // The event has the time of the tap itself. A busy phone may handle it much later.
    const tap = { subject, time: globalThis.event?.timeStamp ?? NaN }
    if (isSameTap(tap, last)) return
    const records = [subject[0]].flat().map(nameOf)
    if (locked || records.some(record => underWay.has(record))) return toast(STILL_SENDING)
    const wrong = options.check?.(...subject)
    if (wrong) return toast(wrong)
    locked = true
    last = tap
    onward = undefined
    reading?.begin?.()
    try {
      if (await isWanted(...subject)) await carryOut(records, ...subject)
    } catch (reason) {
      tellRefusal(reason)
    } finally {
      locked = false
    }
  }

  /** Asks the user to confirm, if there is something to ask. */
  async function isWanted(...subject: Subject): Promise<boolean> {
    const usual = await valueOf(options.question, ...subject)
    const question = mayRepeat && page.doubt ? page.doubt + (usual || '确定再次提交？') : usual
    return !question || closed || (await ask(question, { page, grave: valueOf(options.grave, ...subject) }))
  }

  async function carryOut(records: unknown[], ...subject: Subject): Promise<void> {
    const { stops } = page
    busy.value = true
    for (const record of records) underWay.set(record, run)
    try {
      const sent = await deliver(...subject).catch(fail)
      if (!sent) return
      if (options.removes && list?.rows) list.rows.value = list.rows.value.filter(row => !records.includes(nameOf(row)))
      await conclude([sent.answer, ...subject], page.stops === stops)
    } finally {
      busy.value = false
      // Not awaited, so that the user can go on with other rows while the list loads.
      void Promise.resolve(renewal).then(() => records.forEach(record => underWay.delete(record)))
    }
  }

  /** the loading of `list` after the last try */
  let renewal: Promise<unknown> | undefined

  /** Resolves to nothing if it wasn't sent, because the record has changed or the user has left. He has been told. */
  async function deliver(...subject: Subject): Promise<{ answer: Answer<T> } | undefined> {
    // While the record is loaded again, nobody can change what the user has just confirmed.
    const uncover = reading || options.mask ? showBusy(options.mask, page) : () => {}
    try {
      const isTrue = closed || !reading || (await reading.isTrue())
      if (closed) toast(named(NOT_SENT))
      if (closed || !isTrue) return
      if (!options.mask) uncover()
      page.isSent = !!next
      const answer = (await options.send(...subject)) as Answer<T>
      if (mayRepeat) page.doubt = undefined
      return { answer }
    } finally {
      uncover()
      if (list && !closed) renewal = Promise.resolve(list.renew()).catch(ignoreRefusal)
    }
  }

  async function fail(reason: unknown): Promise<undefined> {
    page.isSent = false
    if (reason instanceof LostAnswer) return tellLost(reason)
    if (reason instanceof Error) toast(named(REFUSED)) // a fault of the app
    tellRefusal(reason)
    // It may have been refused because the record has changed.
    if (!closed) await reading?.reload()
  }

  /** The user may have read the platform's reason already, but not what it is about. */
  function tellRefusal(reason: unknown): void {
    if (reason instanceof Error) throw reason
    if (reason) toast(named(refusalText(reason) || REFUSED))
  }

  async function tellLost({ command, message }: LostAnswer): Promise<undefined> {
    if (lost === 'harmless' || (typeof lost === 'object' && lost.of && lost.of !== command)) {
      toast(named(message))
    } else if (typeof lost === 'object') {
      if (!lost.isChecked) page.doubt = SENT_BEFORE
      const text = named(NO_ANSWER + lost.text)
      if (!lost.look) await tell(text, { global: true })
      else if (await ask(text, { confirmText: '去查看', cancelText: '稍后查看', global: true })) await lost.look()
    } else {
      toast(named(LOOK_FIRST))
      if (closed) tellShown('return')
      else await lost?.()
    }
  }

  /** Tells the result, and leads on from there. */
  async function conclude(outcome: Outcome, isWaiting: boolean): Promise<void> {
    const bill = options.due?.(...outcome)
    const done = valueOf(options.done, ...outcome)
    if (!bill && done) toast(named(done))
    if (options.open && !isTop()) toast(named(NOT_OPENED))
    if (closed) return concludeElsewhere(outcome, bill)
    if (isTop() && isWaiting) await options.open?.(...outcome)
    if (bill) await letPay(outcome, bill)
    else if (options.after || next) await follow(outcome)
  }

  /** Updates the page and leaves it. If another page is on top, that waits for the user's return. */
  async function follow(outcome: Outcome): Promise<void> {
    const wait = valueOf(options.wait, ...outcome)
    if (wait) await new Promise(resolve => setTimeout(resolve, wait))
    if (closed) return void (await showOnList(outcome))
    await untilShown()
    await finish(outcome)
  }

  async function finish(outcome: Outcome): Promise<void> {
    await options.after?.(...outcome)
    if (!next) return
    if (next === 'back') onward = () => goBack()
    else if (typeof next === 'function') onward = () => next(...outcome)
    else onward = () => showMade(valueOf(next.made, ...outcome) as PageLink)
    await goOn()
  }

  async function goOn(): Promise<void> {
    if (isGoing || closed || !isTop()) return
    isGoing = true
    try {
      await onward?.()
    } finally {
      isGoing = false
    }
  }

  /** Opens the payment page. The form stays below it until the payment is done, so that the user can try again. */
  async function letPay(outcome: Outcome, bill: PageLink): Promise<void> {
    await untilShown()
    if (options.isStored) {
      await finish(outcome)
      return followLink(bill)
    }
    page.isSent = false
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

  /** If the user has already gone back to the list, shows the new record there. Resolves to whether that was so. */
  async function showOnList(outcome: Outcome): Promise<boolean> {
    if (typeof next !== 'object') return false
    const made = valueOf(next.made, ...outcome) as PageLink
    const isThere = topPage.value?.route === made.page
    if (isThere) await showMade(made)
    return isThere
  }

  /** Tells the result after the user has left the page. */
  async function concludeElsewhere(outcome: Outcome, bill: PageLink | undefined | false): Promise<void> {
    if (!(await showOnList(outcome))) tellShown('return')
    if (!bill) return
    const done = named(valueOf(options.done, ...outcome) ?? '提交成功')
    const question = `${done}，缴纳款项后生效。是否现在缴纳？`
    if (await ask(question, { confirmText: '去缴纳', cancelText: '稍后缴纳', global: true })) await followLink(bill)
  }

  return {
    run,
    busy: readonly(busy),
    /** Whether `run` was called with this first argument, and isn't done. */
    busyWith: (given: unknown): boolean => underWay.get(nameOf(given)) === run,
  }
}

export type Submit<Subject extends unknown[] = []> = Pick<
  ReturnType<typeof useSubmit<unknown, Subject>>,
  'run' | 'busy' | 'busyWith'
>
