import { computed, type Ref, shallowReactive, shallowRef } from 'vue'
import type { Answer } from '@/api/answer'
import type { CommandName } from '@/api/commandName'
import { ignoreRefusal, LostAnswer, refusalText } from '@/api/httpRequest'
import { ask, currentToast, showBusy, tell, toast } from '@/shell/feedback'
import { onPageClose, onPageShow, openPageOf } from '@/shell/page'
import type { PageLink } from '@/shell/pageLinks'
import { followLink, goBack, isOpening, showMade, tellShown, topPage } from '@/shell/stack'
import type { Reading } from './useReading'

/** Every submit has an answer to a lost answer: `lost`, or the list that shows what has happened. */
export type SubmitOptions<T, Subject extends unknown[] = []> = Options<T, Subject> &
  ({ lost: Lost } | { list: RecordList })

interface RecordList {
  renew: () => unknown
  rows?: Ref<unknown[]>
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
const STILL_SENDING = '正在处理，请稍候'
const REFUSED = '操作失败，请重试'
/** Asked before sending again if the last try got no answer. */
export const SENT_BEFORE = '上次提交未收到平台答复，可能已经成功。确定再次提交？'

/** Two taps within this time, in ms, are one. */
const DOUBLE_TAP = 500

/**
 * The rows of each list that are being sent, or whose change it doesn't show yet, and which button has sent them. No
 * other button sends them meanwhile.
 */
const underWay = new WeakMap<RecordList, Map<unknown, object>>()

function rowsUnderWay(list: RecordList): Map<unknown, object> {
  const rows = underWay.get(list) ?? shallowReactive(new Map<unknown, object>())
  underWay.set(list, rows)
  return rows
}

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
  const page = openPageOf()
  let locked = false
  /**
   * Opens the page that comes next. Still set if that page didn't load, or if a notification has opened another one
   * meanwhile: then it is tried again at the next tap, or when the user comes back.
   */
  let onward: (() => unknown) | undefined
  /** the arguments of `run`, from the user's confirmation to the end */
  const sending = shallowRef<Subject>()
  const rows = list && rowsUnderWay(list)
  /** the loading of `list` after the last try */
  let renewal: Promise<unknown> | undefined
  let closed = false
  let comeBack = () => {}
  onPageClose(() => {
    closed = true
  })
  onPageShow(() => {
    comeBack()
    if (onward) void goOn()
  })

  const isTop = () => topPage.value === page
  /** Says what a text is about if the user is looking at something else by now. */
  function named(text: string): string {
    const name = [page.title, reading?.number?.()].filter(Boolean).join(' ')
    return isTop() || !name ? text : `${name}：${text}`
  }
  const untilShown = () => new Promise<void>(resolve => (comeBack = resolve))

  const valueOf = <Value, Arguments extends unknown[]>(
    value: Value | ((...given: Arguments) => Value),
    ...given: Arguments
  ) => (typeof value === 'function' ? (value as (...given: Arguments) => Value)(...given) : value)

  /** The last tap, if it has sent something without a question. */
  let tap: { given: Subject[0]; time: number } | undefined
  const isDoubleTap = ([given]: Subject) => tap && tap.given === given && performance.now() - tap.time < DOUBLE_TAP

  /** the message on screen at the tap */
  let said: unknown
  /** `page.stops` at the tap */
  let stops: number

  /** Some refusals come without a word, or with one that nobody has shown. */
  function tellRefusal(reason: unknown): void {
    ignoreRefusal(reason)
    if (reason && currentToast.value === said && !isOpening.value) toast(refusalText(reason) || REFUSED)
  }

  function confirms(question: string, grave?: boolean): Promise<boolean> {
    tap = undefined
    return ask(question, { page, grave })
  }

  /** Asks the user to confirm, if there is something to ask. */
  async function isWanted(...subject: Subject): Promise<boolean> {
    if (page.doubt && lost !== 'harmless' && !(await confirms(page.doubt))) return false
    const question = await valueOf(options.question, ...subject)
    return !question || closed || (await confirms(question, valueOf(options.grave, ...subject)))
  }

  const rowsOf = ([given]: Subject): unknown[] => [given].flat()

  async function run(...subject: Subject): Promise<void> {
    if (onward && !list) return goOn()
    if (isDoubleTap(subject)) return
    if (locked || rowsOf(subject).some(row => rows?.has(row))) return toast(STILL_SENDING)
    const wrong = options.check?.(...subject)
    if (wrong) return toast(wrong)
    locked = true
    onward = undefined
    renewal = undefined
    tap = { given: subject[0], time: performance.now() }
    said = currentToast.value
    stops = page.stops
    reading?.begin?.()
    try {
      if (!(await isWanted(...subject))) return
      sending.value = subject
      for (const row of rowsOf(subject)) rows?.set(row, run)
      const sent = await deliver(...subject)
      if (sent) await conclude(sent.answer, ...subject)
      else tap = undefined
    } catch (reason) {
      tellRefusal(reason)
    } finally {
      locked = false
      sending.value = undefined
      void free(subject)
    }
  }

  /** Not awaited, so that the user can go on with other rows while the list loads. */
  async function free(subject: Subject): Promise<void> {
    await renewal
    for (const row of rowsOf(subject)) if (rows?.get(row) === run) rows.delete(row)
  }

  function renewList(): void {
    renewal = Promise.resolve(list?.renew()).catch(ignoreRefusal)
  }

  /** Loads the record again. The page is covered meanwhile, so that nobody changes what the user has just confirmed. */
  async function isStillTrue(reading: Reading): Promise<boolean> {
    const uncover = showBusy(options.mask)
    try {
      return await reading.isTrue()
    } finally {
      uncover()
    }
  }

  /** Sends it. Resolves to nothing if it wasn't sent or was refused. The user has been told why. */
  async function deliver(...subject: Subject): Promise<{ answer: Answer<T> } | void> {
    const uncover = options.mask ? showBusy(options.mask) : () => {}
    try {
      const isTrue = closed || !reading || (await isStillTrue(reading))
      if (closed) toast(named(NOT_SENT))
      if (closed || !isTrue) return
      page.isSent = !!next
      const answer = (await options.send(...subject)) as Answer<T>
      if (lost !== 'harmless') page.doubt = undefined
      return { answer }
    } catch (reason) {
      uncover()
      page.isSent = false
      if (reason instanceof LostAnswer) return await tellLost(reason)
      tellRefusal(reason)
      // It may have been refused because the record has changed.
      if (closed) return
      renewList()
      await reading?.reload()
    } finally {
      uncover()
    }
  }

  async function conclude(answer: Answer<T>, ...subject: Subject): Promise<void> {
    const bill = options.due?.(answer, ...subject)
    const done = valueOf(options.done, answer, ...subject)
    if (!bill && done) toast(named(done))
    if (options.open && !isTop()) toast(named(NOT_OPENED))
    if (closed) return concludeElsewhere(bill, answer, ...subject)
    if (isTop() && page.stops === stops) await options.open?.(answer, ...subject)
    if (bill) await letPay(bill, answer, ...subject)
    else await follow(answer, ...subject)
  }

  /** Updates the page and leaves it. If another page is on top, that waits for the user's return. */
  async function follow(answer: Answer<T>, ...subject: Subject): Promise<void> {
    if (options.removes && list?.rows) list.rows.value = list.rows.value.filter(row => !rowsOf(subject).includes(row))
    renewList()
    if (!options.after && !next) return
    const wait = valueOf(options.wait, answer, ...subject)
    if (wait) await new Promise(resolve => setTimeout(resolve, wait))
    if (closed) return void (await showOnList(answer, ...subject))
    if (!isTop()) await untilShown()
    await finish(answer, ...subject)
  }

  async function finish(answer: Answer<T>, ...subject: Subject): Promise<void> {
    await options.after?.(answer, ...subject)
    if (!next) return
    if (next === 'back') onward = () => goBack()
    else if (typeof next === 'function') onward = () => next(answer, ...subject)
    else onward = () => showMade(valueOf(next.made, answer, ...subject) as PageLink)
    await goOn()
  }

  let isGoing = false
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
  async function letPay(bill: PageLink, answer: Answer<T>, ...subject: Subject): Promise<void> {
    if (!isTop()) await untilShown()
    if (options.isStored) {
      await finish(answer, ...subject)
      return followLink(bill)
    }
    onward = async () => {
      await followLink(bill)
      const payment = topPage.value
      if (payment?.route !== bill.page) return
      onward = undefined
      page.isSent = false
      payment.onward = async () => {
        await goBack()
        await finish(answer, ...subject)
      }
    }
    await goOn()
  }

  /** If the user has already gone back to the list, shows the new record there. Resolves to whether that was so. */
  async function showOnList(answer: Answer<T>, ...subject: Subject): Promise<boolean> {
    if (typeof next !== 'object') return false
    const made = valueOf(next.made, answer, ...subject) as PageLink
    const isThere = topPage.value?.route === made.page
    if (isThere) await showMade(made)
    return isThere
  }

  /** Tells the result after the user has left the page. */
  async function concludeElsewhere(
    bill: PageLink | undefined | false,
    answer: Answer<T>,
    ...subject: Subject
  ): Promise<void> {
    if (!(await showOnList(answer, ...subject))) tellShown('return')
    if (!bill) return
    const done = named(valueOf(options.done, answer, ...subject) ?? '提交成功')
    if (await ask(`${done}，缴纳款项后生效。是否现在缴纳？`, { confirmText: '去缴纳', cancelText: '稍后缴纳' }))
      await followLink(bill)
  }

  async function tellLost(reason: LostAnswer): Promise<void> {
    if (lost === 'harmless' || (typeof lost === 'object' && lost.of && lost.of !== reason.command))
      return toast(named(reason.message))
    if (typeof lost === 'object') {
      if (!lost.isChecked) page.doubt = SENT_BEFORE
      const text = named(NO_ANSWER + lost.text)
      if (!lost.look) await tell(text)
      else if (await ask(text, { confirmText: '去查看', cancelText: '稍后查看' })) await lost.look()
      return
    }
    const askToLook = () => toast(named(LOOK_FIRST))
    askToLook()
    if (closed) return tellShown('return')
    await lost?.()
    renewList()
    void renewal?.then(askToLook) // Again, because a reload that fails has replaced it by its own message.
  }

  return {
    run,
    busy: computed(() => !!sending.value),
    /** Whether `run` was called with this first argument, and isn't done. */
    busyWith: (given: unknown): boolean => (!!sending.value && sending.value[0] === given) || rows?.get(given) === run,
  }
}

export type Submit<Subject extends unknown[] = []> = Pick<
  ReturnType<typeof useSubmit<unknown, Subject>>,
  'run' | 'busy' | 'busyWith'
>
