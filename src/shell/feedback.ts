import { computed, shallowReactive, shallowRef } from 'vue'

/** Toasts, questions and the busy mask. `FeedbackHost.vue` draws them; it loads when the first one is due. */

export interface Toast {
  text: string
  duration: number
  mask: boolean
}

export interface Dialog {
  key: number
  title: string
  message: string
  confirmText: string
  /** undefined: there is nothing to refuse */
  cancelText?: string
  /** what it is about: it is asked while that is on screen, and refused when that closes. Without one it always is. */
  page?: object
  /** what is asked for refuses, deletes, closes or cancels something */
  grave?: boolean
  answer: (yes: boolean) => void
}

export const currentToast = shallowRef<Toast>()
export const dialogs = shallowReactive<Dialog[]>([])
export const masks = shallowReactive<{ text: string }[]>([])

/** The page on screen, as the stack tells. */
export const shownPage = shallowRef<object>()
export const question = computed(() => dialogs.find(({ page }) => !page || page === shownPage.value))

let keys = 0

/** Shows a short text. A later one replaces it. */
export function toast(text: string | undefined, { duration = 2000, mask = false } = {}): void {
  if (text) currentToast.value = { text, duration, mask }
}

interface DialogOptions extends Partial<Pick<Dialog, 'title' | 'confirmText' | 'cancelText' | 'grave' | 'page'>> {
  /** about the app, not about a page */
  global?: boolean
}

function open(message: string, { global, ...options }: DialogOptions): Promise<boolean> {
  return new Promise(resolve => {
    const entry: Dialog = {
      title: '提示',
      confirmText: '确定',
      page: global ? undefined : shownPage.value,
      ...options,
      message,
      key: ++keys,
      answer(yes) {
        const at = dialogs.indexOf(entry)
        if (at >= 0) dialogs.splice(at, 1)
        resolve(yes)
      },
    }
    dialogs.push(entry)
  })
}

/** Asks and resolves to whether the user confirmed. Several questions wait for each other. */
export const ask = (message: string, options: DialogOptions = {}): Promise<boolean> =>
  open(message, { cancelText: '取消', ...options })

/** Tells something that the user has to confirm. Resolves to false when the app moved on without him. */
export const tell = (message: string, options: Omit<DialogOptions, 'cancelText'> = {}): Promise<boolean> =>
  open(message, options)

/**
 * Covers the page until what it returns is called, `save().finally(showBusy('保存中...'))`, or until the user leaves
 * the page: the way out stays free. Masks may overlap.
 */
export function showBusy(text = '加载中...'): () => void {
  const mask = { text }
  masks.push(mask)
  return () => {
    const at = masks.indexOf(mask)
    if (at >= 0) masks.splice(at, 1)
  }
}

/** Waits for something that is over in a moment as a rule; when it is not, the screen is covered until it is. */
export async function waitVisibly<T>(running: Promise<T>): Promise<T> {
  let done = () => {}
  const slow = setTimeout(() => {
    done = showBusy()
  }, 200)
  try {
    return await running
  } finally {
    clearTimeout(slow)
    done()
  }
}

/** A mask covers the page that it was shown on, and no other. */
export const dropMasks = (): unknown => masks.splice(0)

/** Questions of a page that is gone must not be answered any more. */
export function dropDialogs(page: object): void {
  for (const dialog of [...dialogs]) if (dialog.page === page) dialog.answer(false)
}

/** A back press refuses the question on screen. */
export function refuseDialog(): boolean {
  const asked = question.value
  asked?.answer(false)
  return !!asked
}
