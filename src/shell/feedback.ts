import { computed, ref, shallowReactive, shallowRef, watch } from 'vue'

/** Toasts, questions and the busy mask. `FeedbackHost.vue` draws them; it loads when it is first needed. */

export interface Toast {
  text: string
  duration: number
  mask: boolean
}

export interface Dialog {
  key: number
  title: string
  /** the name of the record that the question is about */
  about?: string
  message: string
  confirmText: string
  /** undefined: the dialog has only the button to confirm */
  cancelText?: string
  /**
   * The page that it belongs to. It is shown while that page is on top, and refused when the page closes. Without a
   * page it is always shown.
   */
  page?: object
  /** The user is about to refuse, delete, close or cancel something: the button to confirm is red. */
  grave?: boolean
  answer: (yes: boolean) => void
}

export const currentToast = shallowRef<Toast>()
export const dialogs = shallowReactive<Dialog[]>([])
/** Without a page it covers the whole app, see `waitWithUser`. */
const masks = shallowReactive<{ text: string; page?: object }[]>([])

/** The page on screen. `stack.ts` sets it, because it imports this file and not the other way round. */
export const shownPage = shallowRef<object>()
/** the masks of the page on screen */
export const shownMasks = computed(() => masks.filter(({ page }) => page === shownPage.value))
export const question = computed(() => dialogs.find(({ page }) => !page || page === shownPage.value))

const isStep = ({ page }: { page?: object }) => !page
/** Something that changes the platform's data is on its way, or waits for the user's word. */
export const hasBegun = (): boolean => masks.some(isStep)
/** how many sheets are open in which the user decides something for the step that is on its way */
const sheets = ref(0)

/** Something that changes the platform's data is on its way: the whole app takes no tap, no typing and no way back. */
export const isWaiting = computed(() => hasBegun() && !question.value && !sheets.value)

/** What the user waits for now, in words. */
export const busyText = computed(() => (isWaiting.value ? masks.filter(isStep) : shownMasks.value).slice(-1)[0]?.text)

let keys = 0

let readUntil = 0
/** the texts that wait until the one on screen has been read */
const waiting = new Set<string>()

/** How many milliseconds it takes to read a text. */
const readingTime = (text = ''): number => Math.min(Math.max(2000, text.length * 150), 10_000)

/** Shows a short text. A later one replaces it. */
export function toast(text: string | undefined, { duration = readingTime(text), mask = false } = {}): void {
  if (!text) return
  currentToast.value = { text, duration, mask }
  readUntil = Date.now() + duration
  for (const other of waiting) if (text.includes(other)) waiting.delete(other)
}

/**
 * The same for what isn't the result of a step, such as a page that doesn't load: it comes after the text that the user
 * may still be reading, unless that says it, too.
 */
export function toastAfter(text: string | undefined): void {
  if (!text || (readUntil > Date.now() && currentToast.value?.text.includes(text))) return
  waiting.add(text)
  const show = () => {
    const wait = readUntil - Date.now()
    if (wait > 0) setTimeout(show, wait)
    else if (waiting.has(text)) toast(text)
  }
  show()
}

/** Takes a text back: what it says is of no use to the user. */
export function takeBack(text: string): void {
  waiting.delete(text)
  if (currentToast.value?.text === text) currentToast.value = { ...currentToast.value, duration: 0 }
}

/** Who taps has read the text on screen. */
export const endReading = (): void => {
  readUntil = 0
}

interface DialogOptions extends Partial<
  Pick<Dialog, 'title' | 'about' | 'confirmText' | 'cancelText' | 'grave' | 'page'>
> {
  /** shown on every page, and not gone with one: it is about the app, or how something has ended */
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

/**
 * Asks a question, and resolves to whether the user confirmed. Several questions are shown one after the other. Whether to
 * cancel something isn't answered with "取消", which could mean yes.
 */
export const ask = (message: string, options: DialogOptions = {}): Promise<boolean> =>
  open(message, { cancelText: message.includes('取消') ? '不取消' : '取消', ...options })

/**
 * Shows a message that the user has to confirm. Resolves to false if it was closed in another way, as with its page.
 */
export const tell = (message: string, options: Omit<DialogOptions, 'cancelText'> = {}): Promise<boolean> =>
  open(message, options)

function cover(mask: (typeof masks)[number]): () => void {
  masks.push(mask)
  return () => {
    const at = masks.indexOf(mask)
    if (at >= 0) masks.splice(at, 1)
  }
}

/**
 * Covers the page until the returned function is called: `save().finally(showBusy('保存中...'))`. The way back stays free.
 * Who leaves the page meanwhile and comes back finds it covered still. Several masks can be shown at once.
 */
export const showBusy = (text = '加载中...', page = shownPage.value): (() => void) => cover({ text, page })

export const STILL_WAITING = '正在处理，请稍候'

/**
 * For what changes the platform's data: from here until the returned function is called, the whole app waits. Only a
 * question of the step itself can be answered meanwhile.
 */
export function waitWithUser(text = STILL_WAITING): () => void {
  ;(document.activeElement as HTMLElement | null)?.blur() // closes the keyboard
  return cover({ text })
}

/** For a sheet in which the user decides something while a step is on its way. */
export const decideInSheet = <T>(deciding: Promise<T>): Promise<T> => {
  sheets.value++
  return deciding.finally(() => sheets.value--)
}

/** Resolves when no step is on its way. */
export const untilFree = async (): Promise<void> => {
  if (hasBegun()) await new Promise(free => watch(hasBegun, free, { once: true }))
}

/** Nobody waits any longer for the steps that are on their way: the session has ended, or they need no waiting. */
export function endWaiting(): void {
  for (const mask of masks.filter(isStep)) masks.splice(masks.indexOf(mask), 1)
}

/** The same, but the page is covered only after 200 ms. */
export function showSlow(): () => void {
  const page = shownPage.value
  let done = () => {}
  const slow = setTimeout(() => {
    done = showBusy(undefined, page)
  }, 200)
  return () => {
    clearTimeout(slow)
    done()
  }
}

/** Covers the page while something runs, but only if it takes longer than 200 ms. */
export const waitVisibly = <T>(running: Promise<T>): Promise<T> => running.finally(showSlow())

/** Removes the masks of a page: it has closed, or the user has stopped waiting. */
export function dropMasks(page: object): void {
  for (const mask of masks.filter(mask => mask.page === page)) masks.splice(masks.indexOf(mask), 1)
}

/** Refuses the questions of a closed page, so that nobody can answer them any more. */
export function dropDialogs(page: object): void {
  for (const dialog of [...dialogs]) if (dialog.page === page) dialog.answer(false)
}

/** Refuses the question on screen, and returns whether there was one. */
export function refuseDialog(): boolean {
  const asked = question.value
  asked?.answer(false)
  return !!asked
}
