import { ref } from 'vue'
import type { Answer } from '@/api/commandModule'
import { ask, showBusy, toast } from '@/shell/feedback'
import { onPageClose, onPageShow, usePage } from '@/shell/page'
import { ignoreRefusal, LostAnswer } from '@/util/httpRequest'

export interface SubmitOptions<T, Subject extends unknown[] = []> {
  /** The first thing that is wrong with what was entered, as text to show. */
  check?: () => string | undefined | void
  /** Asked before sending; an empty text asks nothing. */
  question?: string | ((...subject: Subject) => string)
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
  /** When no answer came it may have been done: what to tell the user, and where he can look before he tries again. */
  lost?: { text: string; look: () => unknown }
}

/**
 * Sending a form once. From the tap until the page is left or the platform has refused, another tap does
 * nothing; bind `busy` to the button's `loading`.
 *
 *     const { busy, run: save } = useSubmit({
 *       check: () => form.name ? undefined : '请输入名称',
 *       question: '确认提交？',
 *       send: () => tradeApi.save_company_contact(form),
 *       done: '保存成功',
 *       after: () => returnTo('/pages/contactsManage/contactsList'),
 *     })
 *
 * What `run` is given goes to all of them: a button of a list's rows calls `remove(row)`.
 */
export function useSubmit<T, Subject extends unknown[] = []>(options: SubmitOptions<T, Subject>) {
  const page = usePage()
  const busy = ref(false)
  let closed = false
  let comeBack = () => {}
  onPageClose(() => { closed = true })
  onPageShow(() => comeBack())

  async function run(...subject: Subject): Promise<void> {
    if (busy.value) return
    const wrong = options.check?.()
    if (wrong) return toast(wrong)
    busy.value = true
    try {
      const question = typeof options.question === 'function' ? options.question(...subject) : options.question
      if (question && !await ask(question)) return
      const answer = await options.send(...subject).finally(options.mask ? showBusy(options.mask) : undefined) as Answer<T>
      toast(typeof options.done === 'function' ? options.done(answer, ...subject) : options.done)
      if (page.isTop) await options.open?.(answer, ...subject)
      if (!options.after) return
      const wait = typeof options.wait === 'function' ? options.wait(answer, ...subject) : options.wait
      if (wait) await new Promise(resolve => setTimeout(resolve, wait))
      // The user may have gone on by himself in the meantime. What has been sent waits for his return, locked.
      if (!closed && !page.isTop) await new Promise<void>((resolve) => { comeBack = resolve })
      if (!closed) await options.after(answer, ...subject)
    }
    catch (reason) {
      ignoreRefusal(reason)
      const { lost } = options
      if (lost && reason instanceof LostAnswer && await ask(lost.text, { confirmText: '去查看', cancelText: '稍后查看' })) await lost.look()
    }
    finally {
      busy.value = false
    }
  }

  return { busy, run }
}
