import { inject, type InjectionKey, onMounted, onScopeDispose, onUnmounted, watch } from 'vue'
import { type Exposed, type OpenPage, pageBelow, type ShowCause, tellShown, topPage } from './stack'

/** What a page's own code sees of the shell. */

export const pageKey: InjectionKey<OpenPage> = Symbol('page')

export interface Page {
  title: string
  /** what stands on the title bar's buttons */
  buttons: readonly string[]
  readonly isTop: boolean
  /** what the page below offers with `defineExpose` */
  readonly below: Exposed | undefined
  /** a query value as text, empty when absent */
  text: (key: string) => string
  /** a query value as number; the fallback when it is absent or none */
  number: (key: string, fallback?: number) => number
  /** a record or list, handed over whole or as JSON text */
  record: <T>(key: string) => T | undefined
  scrollToTop: () => void
}

function openPageOf(): OpenPage {
  const page = inject(pageKey)
  if (!page) throw new Error('used outside a page')
  return page
}

/** The page that this component stands on. */
export function usePage(): Page {
  const page = openPageOf()
  return {
    get title() { return page.title },
    set title(text) { page.title = text },
    get buttons() { return page.options.buttons ?? [] },
    set buttons(buttons) { page.options = { ...page.options, buttons } },
    get isTop() { return topPage.value === page },
    get below() { return pageBelow(page)?.exposed },
    text(key) {
      const value = page.query[key]
      return value == null ? '' : typeof value === 'object' ? JSON.stringify(value) : String(value)
    },
    number(key, fallback = 0) {
      const value = page.query[key]
      const number = value == null || value === '' ? NaN : Number(value)
      return Number.isNaN(number) ? fallback : number
    },
    record<T>(key: string) {
      const value = page.query[key]
      if (typeof value !== 'string') return value as T | undefined
      try {
        return JSON.parse(value) as T
      }
      catch {
        return undefined
      }
    },
    scrollToTop: () => page.scroller?.scrollTo({ top: 0 }),
  }
}

/** Each function joins the page for as long as the component that calls it lives. */
function join<T>(handlers: Set<T>, handler: T): void {
  handlers.add(handler)
  onScopeDispose(() => handlers.delete(handler))
}

/** Runs when the page is shown; the cause tells opening, return and foreground apart. */
export const onPageShow = (handler: (cause: ShowCause) => void): void => join(openPageOf().onShow, handler)

/** Runs when the page leaves the stack. */
export const onPageClose = (handler: () => void): void => join(openPageOf().onClose, handler)

/** Runs on the back key or arrow; answer true to stay. The component that joined last is asked first. */
export const onBackPress = (handler: () => boolean | void): void => join(openPageOf().onBack, handler)

/** Runs on a title-bar button, counted from 0. */
export const onTitleButton = (handler: (index: number) => void): void => join(openPageOf().onButton, handler)

/** For the frame around a page: tells the page when it is shown and when it closes. */
export function announce(page: OpenPage): void {
  onMounted(() => {
    if (topPage.value === page) tellShown('open', page)
  })
  watch(() => topPage.value === page, isTop => isTop && tellShown('return', page), { flush: 'post' })
  onUnmounted(() => {
    for (const handler of [...page.onClose]) handler()
  })
}
