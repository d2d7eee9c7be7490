import { shallowRef } from 'vue'
import type { Answer } from '@/api/commandModule'
import { ask, showBusy, toast } from '@/shell/feedback'
import { onPageClose, usePage } from '@/shell/page'
import { ignoreRefusal } from '@/util/httpRequest'

export interface SubmitOptions<T> {
  /** The first thing that is wrong with what was entered, as text to show. */
  check?: () => string | undefined | void
  /** Asked before sending. */
  question?: string | (() => string)
  /** Covers the page while sending; without it only the button shows that it works. */
  mask?: string
  send: () => Promise<Answer<T> | void>
  /** Shown on success: a text, or made of the answer. */
  done?: string | ((answer: Answer<T>) => string)
  /** The way out after success. Without one the page stays and may submit again. */
  leave?: (answer: Answer<T>) => unknown
  /** How long the success stays on screen before the way out, in ms. */
  wait?: number
  /** After a refusal, or when nobody knows the outcome. The request function has shown the reason already. */
  failed?: (reason: unknown) => unknown
}

/**
 * Sending a form once. From the tap until the page is left or the platform has refused, another tap does
 * nothing; bind `busy` to the button's `loading`.
 *
 *     const save = useSubmit({
 *       check: () => form.name ? undefined : '请输入名称',
 *       question: '确认提交？',
 *       send: () => tradeApi.save_company_contact(form),
 *       done: '保存成功',
 *       leave: () => returnTo('/pages/contactsManage/contactsList'),
 *     })
 */
export function useSubmit<T>(options: SubmitOptions<T>) {
  const page = usePage()
  const busy = shallowRef(false)
  let closed = false
  onPageClose(() => { closed = true })

  async function run(): Promise<void> {
    if (busy.value) return
    const wrong = options.check?.()
    if (wrong) return toast(wrong)
    busy.value = true
    try {
      const { question } = options
      if (question && !await ask(typeof question === 'function' ? question() : question)) return
      const unmask = options.mask ? showBusy(options.mask) : undefined
      const answer = await options.send().finally(unmask) as Answer<T>
      toast(typeof options.done === 'function' ? options.done(answer) : options.done)
      if (!options.leave) return
      if (options.wait ?? (options.done ? 1000 : 0)) await new Promise(resolve => setTimeout(resolve, options.wait ?? 1000))
      // The user may have left by himself in the meantime.
      if (!closed && page.isTop) await options.leave(answer)
    }
    catch (reason) {
      ignoreRefusal(reason)
      await options.failed?.(reason)
    }
    finally {
      busy.value = false
    }
  }

  return { busy, run }
}
