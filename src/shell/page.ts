import { inject, type InjectionKey, type MaybeRef, onMounted, onScopeDispose, watch } from 'vue'
import type { PageRoute } from '@/config/pages'
import { copyOf } from '@/util/copyOf'
import type { ButtonOf, Handback, QueryOf } from './pageLinks'
import { type OpenPage, pageBelow, type ShowCause, tellShown, topPage } from './stack'

/** What pages and their components use of the shell. */

export const pageKey: InjectionKey<OpenPage> = Symbol('page')

export interface Page {
  title: string
  readonly isTop: boolean
  scrollToTop: () => void
  /** Offers something to the page above this one: `page.offer({ isChecked: agreed })`. */
  offer: (offers: { [Key in keyof Handback]?: MaybeRef<Handback[Key]> }) => void
}

/** The keys of a query whose values may be of this type. */
type KeyFor<Query, Value> = {
  [Key in keyof Query]-?: Extract<NonNullable<Query[Key]>, Value> extends never ? never : Key
}[keyof Query] &
  string

/** The type of a value when it is read as text: one of the texts that the query allows, or '' if it is absent. */
type TextOf<Value> = Exclude<Value, undefined> extends string ? Exclude<Value, undefined> | '' : string

/**
 * A page with the types of its own query and buttons. In an address all values are text; these functions convert them.
 */
export interface NamedPage<Name extends PageRoute> extends Page {
  /** empty when absent */
  text: <Key extends KeyFor<QueryOf<Name>, string | number | boolean>>(key: Key) => TextOf<QueryOf<Name>[Key]>
  /** the fallback if it is absent or not a number */
  number: (key: KeyFor<QueryOf<Name>, number>, fallback?: number) => number
  /**
   * A record, a list or a boolean. It is a copy, so a form can change it without changing the page that handed it over.
   */
  record: <Key extends KeyFor<QueryOf<Name>, object | boolean>>(key: Key) => QueryOf<Name>[Key] | undefined
  /** which of its title buttons are shown */
  buttons: readonly ButtonOf<Name>[]
  /** What the title buttons do. The one called "filter" opens the `FilterSheet` by itself. */
  onButton: (actions: Record<Exclude<ButtonOf<Name>, 'filter'>, () => unknown>) => void
  /** what the page below offers */
  readonly below: Partial<Handback>
}

export function openPageOf(): OpenPage {
  const page = inject(pageKey)
  if (!page) throw new Error('used outside a page')
  return page
}

/**
 * The page that this component is on. With the page's name it also gives what only that page has, such as its query.
 */
export function usePage(): Page
export function usePage<Name extends PageRoute>(name: Name): NamedPage<Name>
export function usePage(name?: PageRoute): Page | NamedPage<PageRoute> {
  const page = openPageOf()
  if (name && name !== page.route) throw new Error(`${page.route} is not ${name}`)
  const valueOf = (key: string) => page.query[key] ?? ''
  const own: NamedPage<PageRoute> = {
    get title() {
      return page.title
    },
    set title(text) {
      page.title = text
    },
    get isTop() {
      return topPage.value === page
    },
    scrollToTop: () => page.scroller?.scrollTo({ top: 0 }),
    text: key => String(valueOf(key)) as never, // The type holds for the app's own queries, not for any address.
    number(key, fallback = 0) {
      const value = valueOf(key)
      const number = value === '' ? NaN : Number(value)
      // An id whose last digits would be lost stays a text, as it does in the platform's answers.
      if (Math.abs(number) > Number.MAX_SAFE_INTEGER) return value as never
      return Number.isNaN(number) ? fallback : number
    },
    record(key: string) {
      const value = valueOf(key)
      if (typeof value !== 'string') return copyOf(value) as never
      try {
        return JSON.parse(value)
      } catch {
        return undefined
      }
    },
    get buttons() {
      return page.buttons as never
    },
    set buttons(names) {
      page.buttons = names
    },
    onButton: actions => onTitleButton(pressed => (actions as Record<string, () => unknown>)[pressed]?.()),
    offer: offers => void Object.assign(page.offers, offers),
    get below() {
      return pageBelow(page)?.offers ?? {}
    },
  }
  return own
}

/** Adds a handler to the page, and removes it when the component that called this is gone. */
function join<T>(handlers: Set<T>, handler: T): void {
  handlers.add(handler)
  onScopeDispose(() => handlers.delete(handler))
}

/** Runs when the page is shown: opened, returned to, or back in the foreground. */
export const onPageShow = (handler: (cause: ShowCause) => void): void => join(openPageOf().onShow, handler)

/** Runs when the page leaves the stack. */
export const onPageClose = (handler: () => void): void => join(openPageOf().onClose, handler)

/** Runs on the back key or arrow. Return true to stay on the page. The handler that was added last runs first. */
export const onBackPress = (handler: () => boolean | void): void => join(openPageOf().onBack, handler)

/** For components that handle a title button themselves. Pages use `usePage('…').onButton`. */
export const onTitleButton = (handler: (name: string) => void): void => join(openPageOf().onButton, handler)

/** For `PageHost`: runs the page's `onPageShow` handlers when it is shown. */
export function announce(page: OpenPage): void {
  onMounted(() => {
    if (topPage.value === page) tellShown('open', page)
  })
  watch(
    () => topPage.value === page,
    isTop => isTop && tellShown('return', page),
    { flush: 'post' },
  )
}
