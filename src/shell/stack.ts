import { type Component, computed, proxyRefs, ref, shallowReactive, shallowRef } from 'vue'
import {
  ENTRY_PAGE,
  type PageAddress,
  pages,
  type PageOptions,
  type PageRoute,
  tabBar,
  type TabRoute,
} from '@/config/pages'
import { exitApp, hideApp } from '@/device/app'
import { debugLog } from '@/util/log'
import { formatAddress, parseAddress, type Query, textOf } from './address'
import { hasEntries, leaveEntries, type Touched } from './entries'
import {
  dropDialogs,
  dropMasks,
  endWaiting,
  isWaiting,
  refuseDialog,
  shownMasks,
  shownPage,
  showSlow,
  STILL_WAITING,
  toast,
  toastAfter,
} from './feedback'
import type { Handback, PageLink, QueryArgument, QueryOf } from './pageLinks'

export type Route = `/${PageRoute}`

/** Why a page is shown: it was opened, a page above it closed, or the app came back to the foreground. */
export type ShowCause = 'open' | 'return' | 'foreground'

/**
 * The pages in the stack can belong to separate tasks. A task begins with a page that wasn't opened from the one below
 * it, but by a notification, a message or the end of the session. Whatever happens in a task, the pages below it stay
 * open, because a form there may be half filled in. The value says what happens when the task is done:
 * - 'back': its pages close, and the user is back at the pages below. For notifications.
 * - 'on': the page opens that the task leads to. For messages that were opened from their list.
 * - 'login': like 'on', until the user has logged in. Then its pages close.
 */
export type Task = 'back' | 'on' | 'login'

export interface OpenPage {
  key: number
  route: PageRoute
  options: PageOptions
  query: Query
  task?: Task
  title: string
  buttons: readonly string[]
  /** the page shows a list, and a filter is set */
  isFiltered: boolean
  component: Component
  /** what the page above may use, see `Handback` */
  offers: Partial<Handback>
  scroller?: HTMLElement
  /** something on the page has loaded */
  hasLoaded?: boolean
  /** the app has opened it after a step, not the user */
  isNext?: boolean
  /** what the user has touched in its forms, see `entries.ts` */
  touched: Map<Element, Touched>
  /** Its list loads again after a step. The rows take no tap until then: they may move. */
  isSettling?: boolean
  /** how often the user has stopped waiting for what was to open */
  stops: number
  /** where the back key leads, if not to the page below */
  wayOut?: () => unknown
  /** on a payment page: what to do after the payment, such as leaving the form that it was for */
  onward?: () => unknown
  onShow: Set<(cause: ShowCause) => void>
  onClose: Set<() => void>
  onBack: Set<() => boolean | void>
  onButton: Set<(name: string) => void>
}

type PageFiles = Record<string, () => Promise<{ default: Component }>>

let files: PageFiles = {}
/** Called with the address of a page that is about to open, before its script loads. */
let opens: ((address: string) => void) | undefined
/** The components of pages that have been opened before. */
const loaded = new Map<PageRoute, Component>()
let keys = 0
/**
 * The number of the latest request for a page. If another page is requested while one loads, the older one is dropped.
 */
let latest = 0
/** True while a page loads. The page on screen takes no taps then. */
export const isOpening = ref(false)
/** Removes the mask that covers the page on screen meanwhile. */
let uncover = () => {}

/** The pages on top of each other, the top one last. */
const stack = shallowRef<OpenPage[]>([])
/** Tab pages stay mounted while another tab is shown. */
const tabs = shallowRef<OpenPage[]>([])

/** The page that slides in or out, and the page that is visible beneath it. */
const slide = shallowRef<{ page: OpenPage; beneath: OpenPage; way: 'in' | 'out' }>()

export const openPages = computed(() => stack.value)
export const topPage = computed<OpenPage | undefined>(() => stack.value[stack.value.length - 1])
const livePages = computed(() => [...new Set([...tabs.value, ...stack.value])])
export const mountedPages = computed(() =>
  [...new Set([...livePages.value, ...(slide.value ? [slide.value.page] : [])])].sort((a, b) => a.key - b.key),
)

export const isOnScreen = (page: OpenPage): boolean =>
  page === topPage.value || page === slide.value?.page || page === slide.value?.beneath
export const slideOf = (page: OpenPage): 'in' | 'out' | undefined =>
  slide.value?.page === page ? slide.value.way : undefined
export const endSlide = (): void => {
  slide.value = undefined
}

/** The page that this one was opened from. The first page of a task has none. */
export const pageBelow = (page: OpenPage): OpenPage | undefined =>
  page.task ? undefined : stack.value[stack.value.indexOf(page) - 1]

/** The place in the stack where the top page's task begins; 0 if it has none, or if there are no pages below it. */
const taskStart = (): number => Math.max(0, stack.value.map(({ task }) => !!task).lastIndexOf(true))

/** Whether the user returns to the pages below when the top page's task is done. */
const leadsBack = (): boolean => taskStart() > 0 && stack.value[taskStart()].task === 'back'

/** An address from outside may name a page that this version doesn't have. */
const hasPage = (route: PageRoute): boolean => `./${route}.vue` in files

const isTab = (route: Route): route is `/${TabRoute}` => tabBar.some(tab => `/${tab.route}` === route)

/** Opens the first page: the one in the address bar, where there is one, else `entry`. */
export async function startStack(
  pageFiles: PageFiles,
  entry: PageRoute = ENTRY_PAGE,
  onOpen?: typeof opens,
): Promise<void> {
  files = pageFiles
  opens = onOpen
  loaded.clear()
  const { route, query } = parseAddress(location.hash.slice(1))
  await restart(`/${route && hasPage(route) ? route : entry}`, query)
}

async function load(route: PageRoute): Promise<Component | undefined> {
  if (!hasPage(route)) {
    toast('页面建设中')
    return
  }
  try {
    const component = loaded.get(route) ?? (await files[`./${route}.vue`]()).default
    loaded.set(route, component)
    return component
  } catch (failure) {
    debugLog('shell/stack', failure)
    toastAfter('页面加载失败，请重试')
  }
}

async function build(
  route: Route,
  query: object = {},
  options: PageOptions = pages[route.slice(1) as PageRoute],
): Promise<OpenPage | undefined> {
  const name = route.slice(1) as PageRoute
  opens?.(formatAddress(name, query as Query))
  const component = await load(name)
  if (!component) return
  return shallowReactive<OpenPage>({
    key: ++keys,
    route: name,
    options,
    query: { ...query },
    task: name === ENTRY_PAGE ? 'login' : undefined,
    title: options.title ?? '',
    buttons: options.buttons ?? [],
    isFiltered: false,
    component,
    offers: proxyRefs({}),
    touched: new Map(),
    stops: 0,
    onShow: new Set(),
    onClose: new Set(),
    onBack: new Set(),
    onButton: new Set(),
  })
}

/** Builds a page. Resolves to nothing if another page has been requested meanwhile. */
async function buildWanted(...wanted: Parameters<typeof build>): Promise<OpenPage | undefined> {
  stopOpening()
  const mine = latest
  isOpening.value = true
  uncover = showSlow()
  const page = await build(...wanted)
  if (mine !== latest) return
  stopOpening()
  return page
}

/** Drops the page that is still loading, because the user has gone to one that is already open. */
function stopOpening(): void {
  latest++
  isOpening.value = false
  uncover()
}

function show(next: OpenPage[], nextTabs = tabs.value): void {
  const [before, old] = [livePages.value, topPage.value]
  const top = next[next.length - 1]
  if (top !== old) {
    if (old && !next.includes(old)) closedAt = performance.now()
    if (old && next.includes(old)) slide.value = { page: top, beneath: old, way: 'in' }
    else if (old && stack.value.includes(top)) slide.value = { page: old, beneath: top, way: 'out' }
    else endSlide()
  }
  stack.value = next
  tabs.value = nextTabs
  shownPage.value = top
  writeAddress()
  for (const page of before) {
    if (livePages.value.includes(page)) continue
    dropDialogs(page)
    dropMasks(page)
    for (const closed of [...page.onClose]) closed()
  }
}

/** Replaces a page by another. A tab page stays open, below the new page. */
function putInPlaceOf(old: OpenPage, page: OpenPage): void {
  const next = [...stack.value]
  const at = next.indexOf(old)
  if (old.options.isTabBar) next.splice(at + 1, 0, page)
  else {
    page.task = old.task
    next[at] = page
  }
  show(next)
}

/** The address bar follows the top page. */
function writeAddress(): void {
  const top = topPage.value
  if (!top) return
  const hash = `#${formatAddress(top.route, top.query)}`
  // Browsers are slow at this, also when nothing changes.
  if (hash !== location.hash) history.replaceState(history.state, '', hash)
}

/** Opens a page on top. A tab page becomes an ordinary page there, with a title bar and a way back. */
async function push(route: Route, query?: object, task?: Task): Promise<void> {
  const tab = tabBar.find(tab => `/${tab.route}` === route)
  const page = await buildWanted(route, query, tab && { title: tab.text })
  if (!page) return
  page.task ??= task
  show([...stack.value, page])
}

async function replace(route: Route, query?: object): Promise<void> {
  const page = await buildWanted(route, query)
  if (page && topPage.value) putInPlaceOf(topPage.value, page)
}

async function restart(route: Route, query?: object): Promise<void> {
  const page = await buildWanted(route, query)
  if (page) show([page], page.options.isTabBar ? [page] : [])
}

/** Closes the top page's task. The user is back at the pages below it. */
function leaveTask(): void {
  stopOpening()
  show(stack.value.slice(0, taskStart()))
}

/** Closes the pages of the top page's task and opens this one, unless the task leads back to the pages below. */
async function endAt(route: Route, query?: object): Promise<void> {
  if (!taskStart()) return restart(route, query)
  if (leadsBack() || isTab(route)) return leaveTask()
  const { task } = stack.value[taskStart()]
  const page = await buildWanted(route, query)
  if (!page) return
  page.task = task
  show([...stack.value.slice(0, taskStart()), page])
}

/** Puts a page on top. */
export const openPage = <Name extends PageRoute, Given extends QueryOf<Name>>(
  route: `/${Name}`,
  ...[query]: QueryArgument<Name, Given>
): Promise<void> => push(route, query)

/** Opens a page in place of the top one. Tab pages stay below it. */
export const replacePage = <Name extends PageRoute, Given extends QueryOf<Name>>(
  route: `/${Name}`,
  ...[query]: QueryArgument<Name, Given>
): Promise<void> => replace(route, query)

/**
 * Replaces a page by another, for what turns out while the page loads: wherever it is in the stack by now, and only if it
 * is still there. A page that the user opens meanwhile still opens.
 */
export async function takePlaceOf(page: OpenPage, route: Route): Promise<void> {
  const next = await build(route)
  const at = stack.value.indexOf(page)
  if (next && at >= 0 && stack.value[at + 1]?.route !== next.route) putInPlaceOf(page, next)
}

/** Replaces a page by the notice that the user has no right to it. */
export const closeToUser = (page: OpenPage): Promise<void> => takePlaceOf(page, '/pages/Home/noAuth')

/**
 * Closes every page and opens this one. In a task only its own pages close. The page opens only if the task doesn't lead
 * back to those below, and never if it is a tab.
 */
export const restartAt = <Name extends PageRoute, Given extends QueryOf<Name>>(
  route: `/${Name}`,
  ...[query]: QueryArgument<Name, Given>
): Promise<void> => endAt(route, query)

/** Closes every page, half-filled forms too, and opens this one. For a change of user, or if the user may not go on. */
export const startOver = <Name extends PageRoute, Given extends QueryOf<Name>>(
  route: `/${Name}`,
  ...[query]: QueryArgument<Name, Given>
): Promise<void> => {
  endWaiting()
  return restart(route, query)
}

/** Opens the login on top of all pages when the session has ended. They stay as they are for the user's return. */
export async function openLogin(): Promise<void> {
  endWaiting()
  const isDone = () => !stack.value.length || stack.value.some(({ task }) => task === 'login')
  if (isDone()) return
  const page = await buildWanted(`/${ENTRY_PAGE}`)
  if (page && !isDone()) show([...stack.value, page]) // Another command may have opened it a moment ago.
}

/** Closes the login when the same user is back. False if there are no pages below it to go back to. */
export function closeLogin(): boolean {
  const isOver = stack.value[taskStart()].task === 'login' && taskStart() > 0
  if (isOver) leaveTask()
  return isOver
}

/** Opens the page that a menu or a table names. */
export const followLink = ({ page, query }: PageLink): Promise<void> => push(`/${page}`, query)

/**
 * Shows a tab page and closes all pages on top of the tabs. In a task only its own pages close, and the user is back at
 * the pages below.
 */
export async function switchTab(route: `/${TabRoute}`): Promise<void> {
  if (taskStart()) return leaveTask()
  const known = tabs.value.find(page => `/${page.route}` === route)
  if (known) stopOpening()
  const tab = known ?? (await buildWanted(route))
  if (tab) show([tab], known ? tabs.value : [...tabs.value, tab])
}

/** Shows a tab page. In a task it opens on top, so that nothing closes. */
export const openTab = (route: `/${TabRoute}`): Promise<void> => (taskStart() ? push(route) : switchTab(route))

/** Closes the top pages, but none below their task. If only one page is open, it leads to the my tab. */
export async function goBack(count = 1): Promise<void> {
  stopOpening()
  const pages = stack.value
  if (pages.length > 1) show(pages.slice(0, Math.max(1, taskStart(), pages.length - count)))
  else if (!topPage.value?.options.isTabBar) await switchTab('/pages/Home/My')
}

/**
 * Whether a page is for the same side of the trade. Buyers and sellers share some lists, and `orderUserType` tells them
 * apart. If the query has none, any list will do.
 */
function isOfSide({ query }: OpenPage, wanted: object = {}): boolean {
  const { orderUserType: side } = wanted as Query
  return side == null || String(query.orderUserType ?? 0) === String(side)
}

/** The place in the stack of the topmost list with this route and side, not below `from`; -1 if there is none. */
const placeOf = (from: number, route: Route, query?: object): number =>
  stack.value
    .map((page, place) => place >= from && `/${page.route}` === route && isOfSide(page, query))
    .lastIndexOf(true)

/**
 * Leaves a finished form for a list, which loads again:
 * - If the list is open below the form, the user goes back to it.
 * - If not, and a notification has led to the form, the user returns to the pages below instead.
 * - Otherwise the list opens in place of the form.
 */
export async function returnTo<Name extends PageRoute, Given extends QueryOf<Name>>(
  route: `/${Name}`,
  ...[query]: QueryArgument<Name, Given>
): Promise<void> {
  const place = placeOf(taskStart() - 1, route, query) // The task may have been opened from this list.
  if (place >= 0) await goBack(stack.value.length - 1 - place)
  else if (leadsBack()) leaveTask()
  else if (isTab(route)) await switchTab(route)
  else await replace(route, query)
}

/**
 * Shows the list with a record that was just made. The list is opened anew, in place of the one that the user came
 * from: so it shows the given tab, without a filter, from the top.
 */
export async function showMade({ page: name, query }: PageLink): Promise<void> {
  const route: Route = `/${name}`
  const old = stack.value[placeOf(taskStart(), route, query)]
  if (taskStart() && (isTab(route) || (!old && leadsBack()))) return leaveTask()
  const list = await buildWanted(route, query)
  if (!list) return
  if (isTab(route)) return show([list], [...tabs.value.filter(tab => tab.route !== name), list])
  const place = stack.value.indexOf(old ?? topPage.value)
  list.task = stack.value[place]?.task
  show([...stack.value.slice(0, place), list])
}

/**
 * Shows a list where the user can check something. If it is on screen already it loads again, otherwise it opens on
 * top.
 */
export async function lookAt<Name extends PageRoute, Given extends QueryOf<Name>>(
  route: `/${Name}`,
  ...[query]: QueryArgument<Name, Given>
): Promise<void> {
  const page = topPage.value
  if (page && `/${page.route}` === route && isOfSide(page, query)) tellShown('return')
  else await push(route, query)
}

/** Opens an address from a message of the platform, as a task. False if this version has no such page. */
export async function openAddress(address: string, task: Task): Promise<boolean> {
  const { route, query } = parseAddress(address)
  if (!route) return false
  const open = stack.value.find(page => !page.options.isTabBar && page.route === route && isAbout(page, query))
  if (open) await showAgain(open, query, task)
  else if (topPage.value?.options.isTabBar && isTab(`/${route}`)) await switchTab(`/${route}` as `/${TabRoute}`)
  else await push(`/${route}`, query, task)
  return true
}

/**
 * Whether a page shows the record that an address names. The page may have been opened with more than the address has.
 */
const isAbout = ({ query }: OpenPage, record: Query): boolean =>
  Object.keys({ ...record, id: '' }).every(key => textOf(query[key]) === textOf(record[key]))

/**
 * Brings a page to the top that is already open below. A form keeps what was filled in. Trap: a second copy of the form
 * could be sent as well.
 */
async function showAgain(open: OpenPage, query: Query, task: Task): Promise<void> {
  const isForm = !!open.scroller?.querySelector('form') || hasEntries(open)
  if (isForm && open === topPage.value) return tellShown('return')
  const page = isForm ? open : await buildWanted(`/${open.route}`, query)
  if (!page) return
  const others = stack.value.filter(other => other !== open)
  const above = stack.value[stack.value.indexOf(open) + 1]
  if (above) above.task ??= open.task ?? 'on' // The page it was opened from moves away.
  page.task = open === topPage.value ? open.task : task
  show([...others, page])
}

/** Like `restartAt`, for an address with its query that another page has handed over. */
export async function restartAtAddress(address: PageAddress): Promise<void> {
  const { route, query } = parseAddress(address)
  if (route) await endAt(`/${route}`, query)
  else toast('页面不存在')
}

/** Whether the user was waiting for a page. He goes on with the one on screen. */
function stopWaiting(page: OpenPage): boolean {
  if (isOpening.value) stopOpening()
  else if (page.options.isQuit && shownMasks.value.length) dropMasks(page)
  else return false
  page.stops++
  return true
}

/**
 * Handles the back key and arrow. It refuses the question on screen, if there is one, or stops the opening of a page.
 * Otherwise a popup or the page may handle it. If they don't, the page closes, once the user has agreed to lose what he
 * has entered. On some pages, such as the tabs, he leaves the app; if there are others below, it stays open.
 */
export function pressBack(): void {
  writeAddress() // a browser's back button has changed it
  if (isWaiting.value) return toast(STILL_WAITING)
  const page = topPage.value
  if (refuseDialog() || !page || stopWaiting(page)) return
  for (const handle of [...page.onBack].reverse()) if (handle() === true) return
  if (!page.options.isQuit) void leaveEntries(page, page.wayOut ?? (() => goBack()))
  else if (stack.value.length > 1) hideApp()
  else exitApp()
}

/**
 * So many milliseconds after something has closed, a press of the back key was still meant for that: a quick thumb that
 * closes a list must not leave the form behind it, nor the list if the form has just closed by itself.
 */
const REACTION = 350
let closedAt = -REACTION

/** For the phone's back key. */
export function pressBackKey(): void {
  if (performance.now() - closedAt < REACTION) return
  closedAt = performance.now()
  pressBack()
}

/** Called when the app comes back to the foreground. */
export const pageForeground = (): void => tellShown('foreground')

export function tellShown(cause: ShowCause, page = topPage.value): void {
  for (const shown of [...(page?.onShow ?? [])]) shown(cause)
}
