import { inject, type InjectionKey, type MaybeRef, onMounted, onScopeDispose, watch } from 'vue'
import type { PageRoute } from '@/config/pages'
import type { ButtonOf, Handback, QueryOf } from './pageLinks'
import { type OpenPage, pageBelow, type ShowCause, tellShown, topPage } from './stack'

/** What a page's own code sees of the shell. */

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

/** Of a few words or an address it is one of them. */
type TextOf<Value> = Exclude<Value, undefined> extends string ? Exclude<Value, undefined> | '' : string

/**
 * A page that knows its name, and by it what it is opened with. An address carries only text: reading turns it back.
 */
export interface NamedPage<Name extends PageRoute> extends Page {
  /** empty when absent */
  text: <Key extends KeyFor<QueryOf<Name>, string | number | boolean>>(key: Key) => TextOf<QueryOf<Name>[Key]>
  /** the fallback when it is absent or none */
  number: (key: KeyFor<QueryOf<Name>, number>, fallback?: number) => number
  /** A record, a list or a yes or no. It is a copy: what a form changes stays its own until it is saved. */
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

/** The page that this component stands on. With its name it gives what belongs to that page alone. */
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
    text: key => String(valueOf(key)) as never, // An address may hold anything; the type is what the app itself writes.
    number(key, fallback = 0) {
      const value = valueOf(key)
      const number = value === '' ? NaN : Number(value)
      return Number.isNaN(number) ? fallback : number
    },
    record(key: string) {
      const value = valueOf(key)
      try {
        return JSON.parse(typeof value === 'string' ? value : JSON.stringify(value))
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

/** For blocks that bring the action of a title button along. A page takes `usePage('…').onButton`. */
export const onTitleButton = (handler: (name: string) => void): void => join(openPageOf().onButton, handler)

/** For the frame around a page: tells the page when it is shown. */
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
