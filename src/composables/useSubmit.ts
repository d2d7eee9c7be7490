import { computed, shallowRef } from 'vue'
import type { Answer } from '@/api/answer'
import type { CommandName } from '@/api/commandName'
import { ignoreRefusal, LostAnswer } from '@/api/httpRequest'
import { ask, showBusy, tell, toast } from '@/shell/feedback'
import { onPageClose, onPageShow, openPageOf } from '@/shell/page'
import type { PageLink } from '@/shell/pageLinks'
import { followLink, goBack, showMade, tellShown, topPage } from '@/shell/stack'
import type { Reading } from './useReading'

export interface SubmitOptions<T, Subject extends unknown[] = []> {
  /** The first thing that is wrong with what was entered, as text to show. */
  check?: (...subject: Subject) => string | undefined | void
  /** Asked before sending; an empty text asks nothing. */
  question?: string | ((...subject: Subject) => string | Promise<string>)
  /** What is asked for refuses, deletes, closes or cancels something. */
  grave?: boolean | ((...subject: Subject) => boolean)
  /** Covers the page while sending; without it only the button shows that it works. */
  mask?: string
  /** What the user has read and decides on or changes. It is read again as this goes out, and after a refusal. */
  reading?: Reading
  send: (...subject: Subject) => Promise<Answer<T> | void>
  /** Shown on success: a text, or made of the answer. */
  done?: string | ((answer: Answer<T>, ...subject: Subject) => string)
  /**
   * The page of a payment without which it doesn't count yet. It opens at once, in place of the words of success, and
   * what follows success waits until that is paid.
   */
  due?: (answer: Answer<T>, ...subject: Subject) => PageLink | undefined | false
  /**
   * It is stored before it is paid, and can be paid for from its list. So the list is shown below the payment page, not
   * the form, which would store it a second time.
   */
  isStored?: boolean
  /**
   * The list on which stands what was made, with the tab that has it: it opens there, unfiltered, from the top.
   * Where something was only changed, `after` goes back to the list, which keeps the user's place.
   */
  made?: PageLink | ((answer: Answer<T>, ...subject: Subject) => PageLink)
  /** What follows success: the way out, or a list that loads again. Without it the form may be sent again at once. */
  after?: (answer: Answer<T>, ...subject: Subject) => unknown
  /** How long the success stays on screen before that, in ms. */
  wait?: number | ((answer: Answer<T>, ...subject: Subject) => number)
  /** Opens what the answer names, where nothing was stored. Skipped once the user has left the page. */
  open?: (answer: Answer<T>, ...subject: Subject) => unknown
  /**
   * When no answer came, it may have been done all the same. Three ways to spare the user a second order:
   * - 'harmless': sending it twice changes nothing more, so the user may simply try again;
   * - a function such as `list.search`: it loads the page anew, and the user checks there before he taps again;
   * - a `LostNotice`: the user is told what may have happened and led to where he can check. The page asks before it
   *   sends anything again.
   */
  lost: 'harmless' | (() => unknown) | LostNotice
}

export interface LostNotice {
  /** what may have happened, and where to look: "联系人可能已经保存。请先到列表核对。" */
  text: string
  look?: () => unknown
  /** Where several commands are sent: the one that must not be repeated. */
  of?: CommandName
  /** The page itself makes sure that nothing is stored twice: the user isn't asked. */
  isChecked?: boolean
}

const NO_ANSWER = '未收到平台答复，'
const LOOK_FIRST = `${NO_ANSWER}请核对后再操作`
const NOT_SENT = '您已离开页面，没有提交'
/** Asked before something goes out again whose answer never came. */
export const SENT_BEFORE = '上次提交未收到平台答复，可能已经成功。确定再次提交？'

/**
 * Sending a form once. From the tap until the page is left or the platform has refused, another tap does
 * nothing; bind `busy` to the button's `loading`.
 *
 *     const { busy, run: save } = useSubmit({
 *       check: form.check,
 *       question: '确认提交？',
 *       send: () => tradeApi.save_company_contact(data),
 *       done: '保存成功',
 *       made: { page: 'pages/contactsManage/contactsList' },
 *       lost: { text: '联系人可能已经保存。请先到列表核对。', look: () => lookAt('/pages/contactsManage/contactsList') },
 *     })
 *
 * What `run` is given goes to all of them. Of several buttons that share a lock, the pressed one is known by
 * `busyWith`: `remove` as a whole is an action of a list's `RecordCard`.
 *
 * A user who leaves the page while it is being sent is still told how it ended and asked whether to pay what is due,
 * and the list that he looks at is loaded again.
 */
export function useSubmit<T, Subject extends unknown[] = []>(options: SubmitOptions<T, Subject>) {
  const page = openPageOf()
  let locked = false
  /** what is being sent, once the question has been answered */
  const sending = shallowRef<Subject>()
  let closed = false
  let comeBack = () => {}
  onPageClose(() => {
    closed = true
  })
  onPageShow(() => comeBack())

  const isTop = () => topPage.value === page
  const untilShown = () => new Promise<void>(resolve => (comeBack = resolve))

  const valueOf = <Value, Arguments extends unknown[]>(
    value: Value | ((...given: Arguments) => Value),
    ...given: Arguments
  ) => (typeof value === 'function' ? (value as (...given: Arguments) => Value)(...given) : value)

  /** Whether the user wants it to go out, as far as he has to be asked. */
  async function isWanted(...subject: Subject): Promise<boolean> {
    if (page.doubt && options.lost !== 'harmless' && !(await ask(page.doubt, { page }))) return false
    const question = await valueOf(options.question, ...subject)
    return !question || closed || (await ask(question, { page, grave: valueOf(options.grave, ...subject) }))
  }

  async function run(...subject: Subject): Promise<void> {
    if (locked) return
    const wrong = options.check?.(...subject)
    if (wrong) return toast(wrong)
    locked = true
    options.reading?.begin?.()
    try {
      if (!(await isWanted(...subject)) || closed) return
      sending.value = subject
      const sent = await deliver(...subject)
      if (sent) await conclude(sent.answer, ...subject)
    } catch (reason) {
      ignoreRefusal(reason)
    } finally {
      locked = false
      sending.value = undefined
    }
  }

  /** The page is covered meanwhile: what goes out is what the user has just agreed to. */
  async function isStillTrue(reading: Reading): Promise<boolean> {
    const uncover = showBusy(options.mask)
    try {
      return await reading.isTrue()
    } finally {
      uncover()
    }
  }

  /** Resolves to nothing where it wasn't sent or not accepted: the user has been told why. */
  async function deliver(...subject: Subject): Promise<{ answer: Answer<T> } | void> {
    const uncover = options.mask ? showBusy(options.mask) : () => {}
    try {
      const isTrue = !options.reading || (await isStillTrue(options.reading))
      if (closed) toast(NOT_SENT)
      if (closed || !isTrue) return
      const answer = (await options.send(...subject)) as Answer<T>
      if (options.lost !== 'harmless') page.doubt = undefined
      return { answer }
    } catch (reason) {
      uncover()
      if (reason instanceof LostAnswer) return await tellLost(reason)
      ignoreRefusal(reason)
      // What was refused may rest on something that has changed.
      if (!closed) await options.reading?.reload()
    } finally {
      uncover()
    }
  }

  async function conclude(answer: Answer<T>, ...subject: Subject): Promise<void> {
    const bill = options.due?.(answer, ...subject)
    if (!bill) toast(valueOf(options.done, answer, ...subject))
    if (closed) return tellWhoLeft(bill, answer, ...subject)
    if (isTop()) await options.open?.(answer, ...subject)
    if (bill) await letPay(bill, answer, ...subject)
    else await follow(answer, ...subject)
  }

  /** What follows success. It waits for the user's return while another page lies on top, and so does the lock. */
  async function follow(answer: Answer<T>, ...subject: Subject): Promise<void> {
    if (!options.after && !options.made) return
    const wait = valueOf(options.wait, answer, ...subject)
    if (wait) await new Promise(resolve => setTimeout(resolve, wait))
    if (closed) return void (await showOnList(answer, ...subject))
    if (!isTop()) await untilShown()
    await finish(answer, ...subject)
  }

  async function finish(answer: Answer<T>, ...subject: Subject): Promise<void> {
    await options.after?.(answer, ...subject)
    if (options.made) await showMade(valueOf(options.made, answer, ...subject) as PageLink)
  }

  /** The form stays below, as the way to try again, until it is paid. */
  async function letPay(bill: PageLink, answer: Answer<T>, ...subject: Subject): Promise<void> {
    if (!isTop()) await untilShown()
    if (options.isStored) {
      await finish(answer, ...subject)
      return followLink(bill)
    }
    await followLink(bill)
    const payment = topPage.value
    if (payment?.route !== bill.page) return // It couldn't be loaded, or a notification has opened another page.
    payment.onward = async () => {
      await goBack()
      await finish(answer, ...subject)
    }
    await untilShown()
  }

  /** Where the user has already gone back to the list, it shows what was made. Resolves to whether he has. */
  async function showOnList(answer: Answer<T>, ...subject: Subject): Promise<boolean> {
    const list = options.made && (valueOf(options.made, answer, ...subject) as PageLink)
    const isThere = !!list && topPage.value?.route === list.page
    if (isThere) await showMade(list)
    return isThere
  }

  async function tellWhoLeft(
    bill: PageLink | undefined | false,
    answer: Answer<T>,
    ...subject: Subject
  ): Promise<void> {
    if (!(await showOnList(answer, ...subject))) tellShown('return')
    if (!bill) return
    const name = valueOf(options.done, answer, ...subject) ?? '提交成功'
    if (await ask(`${name}，缴纳款项后生效。是否现在缴纳？`, { confirmText: '去缴纳', cancelText: '稍后缴纳' }))
      await followLink(bill)
  }

  async function tellLost(reason: LostAnswer): Promise<void> {
    const { lost } = options
    if (lost === 'harmless' || (typeof lost === 'object' && lost.of && lost.of !== reason.command))
      return toast(reason.message)
    if (typeof lost === 'object') {
      if (!lost.isChecked) page.doubt = SENT_BEFORE
      const text = NO_ANSWER + lost.text
      if (!lost.look) await tell(text)
      else if (await ask(text, { confirmText: '去查看', cancelText: '稍后查看' })) await lost.look()
      return
    }
    toast(LOOK_FIRST)
    if (closed) return tellShown('return')
    await lost()
    toast(LOOK_FIRST) // Again, because a reload that fails has replaced it by its own message.
  }

  return {
    run,
    busy: computed(() => !!sending.value),
    /** the first thing that `run` was given */
    busyWith: computed(() => sending.value?.[0] as Subject[0] | undefined),
  }
}

export type Submit<Subject extends unknown[] = []> = Pick<
  ReturnType<typeof useSubmit<unknown, Subject>>,
  'run' | 'busy' | 'busyWith'
>
