import { computed, shallowRef } from 'vue'
import type { Answer } from '@/api/answer'
import type { CommandName } from '@/api/commandName'
import { ignoreRefusal, LostAnswer } from '@/api/httpRequest'
import { ask, showBusy, tell, toast } from '@/shell/feedback'
import { onPageClose, onPageShow, usePage } from '@/shell/page'

export interface SubmitOptions<T, Subject extends unknown[] = []> {
  /** The first thing that is wrong with what was entered, as text to show. */
  check?: (...subject: Subject) => string | undefined | void
  /** Asked before sending; an empty text asks nothing. */
  question?: string | ((...subject: Subject) => string | Promise<string>)
  /** What is asked for refuses, deletes, closes or cancels something. */
  grave?: boolean | ((...subject: Subject) => boolean)
  /** Covers the page while sending; without it only the button shows that it works. */
  mask?: string
  send: (...subject: Subject) => Promise<Answer<T> | void>
  /** Shown on success: a text, or made of the answer. */
  done?: string | ((answer: Answer<T>, ...subject: Subject) => string)
  /** What follows success: the way out, or a list that loads again. Without it the form may be sent again at once. */
  after?: (answer: Answer<T>, ...subject: Subject) => unknown
  /** How long the success stays on screen before that, in ms. */
  wait?: number | ((answer: Answer<T>, ...subject: Subject) => number)
  /** Where the answer leads. Nothing was sent for good, so a user who has gone on by himself is left in peace. */
  open?: (answer: Answer<T>, ...subject: Subject) => unknown
  /**
   * When no answer came, it may have been done all the same. Three ways to spare the user a second order:
   * - 'harmless': sending it again changes nothing more, so he may simply try again;
   * - a function that loads what he sees anew, `list.search`: he looks before he taps again;
   * - a `LostNotice`: he is told, and led to where he can look, if there is such a place.
   */
  lost: 'harmless' | (() => unknown) | LostNotice
}

export interface LostNotice {
  text: string
  look?: () => unknown
  /** Where several commands are sent: the one that it is about. Repeating the others does no harm. */
  of?: CommandName
}

const LOOK_FIRST = '未收到平台答复，请核对后再操作'

/**
 * Sending a form once. From the tap until the page is left or the platform has refused, another tap does
 * nothing; bind `busy` to the button's `loading`.
 *
 *     const { busy, run: save } = useSubmit({
 *       check: form.check,
 *       question: '确认提交？',
 *       send: () => tradeApi.save_company_contact(data),
 *       done: '保存成功',
 *       after: () => returnTo('/pages/contactsManage/contactsList'),
 *       lost: { text: '未收到平台答复，联系人可能已经保存。请先到列表核对。', look: () => lookAt('/pages/contactsManage/contactsList') },
 *     })
 *
 * What `run` is given goes to all of them. Of several buttons that share a lock, the pressed one is known by
 * `busyWith`: `remove` as a whole is an action of a list's `RecordCard`.
 */
export function useSubmit<T, Subject extends unknown[] = []>(options: SubmitOptions<T, Subject>) {
  const page = usePage()
  let locked = false
  /** what is being sent, once the question has been answered */
  const sending = shallowRef<Subject>()
  let closed = false
  let comeBack = () => {}
  onPageClose(() => {
    closed = true
  })
  onPageShow(() => comeBack())

  const valueOf = <Value, Arguments extends unknown[]>(
    value: Value | ((...given: Arguments) => Value),
    ...given: Arguments
  ) => (typeof value === 'function' ? (value as (...given: Arguments) => Value)(...given) : value)

  async function run(...subject: Subject): Promise<void> {
    if (locked) return
    const wrong = options.check?.(...subject)
    if (wrong) return toast(wrong)
    locked = true
    let answered = false
    try {
      const question = await valueOf(options.question, ...subject)
      if (question && !closed && !(await ask(question, { grave: valueOf(options.grave, ...subject) }))) return
      if (closed) return
      sending.value = subject
      const answer = (await options
        .send(...subject)
        .finally(options.mask ? showBusy(options.mask) : undefined)) as Answer<T>
      answered = true
      toast(valueOf(options.done, answer, ...subject))
      if (page.isTop) await options.open?.(answer, ...subject)
      if (!options.after) return
      const wait = valueOf(options.wait, answer, ...subject)
      if (wait) await new Promise(resolve => setTimeout(resolve, wait))
      // The user may have gone on by himself in the meantime. What has been sent waits for his return, locked.
      if (!closed && !page.isTop)
        await new Promise<void>(resolve => {
          comeBack = resolve
        })
      if (!closed) await options.after(answer, ...subject)
    } catch (reason) {
      if (reason instanceof LostAnswer && !answered) await tellLost(reason)
      else ignoreRefusal(reason)
    } finally {
      locked = false
      sending.value = undefined
    }
  }

  async function tellLost(reason: LostAnswer): Promise<void> {
    const { lost } = options
    if (lost === 'harmless' || (typeof lost === 'object' && lost.of && lost.of !== reason.command))
      return toast(reason.message)
    if (typeof lost === 'object') {
      if (!lost.look) await tell(lost.text)
      else if (await ask(lost.text, { confirmText: '去查看', cancelText: '稍后查看' })) await lost.look()
      return
    }
    toast(LOOK_FIRST)
    if (!closed) await lost()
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
