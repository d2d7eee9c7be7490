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
import { exitApp } from '@/device/app'
import { debugLog } from '@/util/log'
import { formatAddress, parseAddress, type Query, textOf } from './address'
import { dropDialogs, dropMasks, refuseDialog, shownPage, toast, waitVisibly } from './feedback'
import type { Handback, PageLink, QueryArgument, QueryOf } from './pageLinks'

export type Route = `/${PageRoute}`

/** Why a page is shown: it was opened, a page above it closed, or the app came back to the foreground. */
export type ShowCause = 'open' | 'return' | 'foreground'

/**
 * A page that the user didn't open from the one below begins a road of its own: nothing that happens on it closes what
 * lies below, where a form may be half filled in. It tells where a step leads that ends there:
 * - 'back': to what he was doing when a notification came;
 * - 'on': to the page that the step names, as from the list of messages;
 * - 'login': the same, until he is logged in.
 */
export type Road = 'back' | 'on' | 'login'

export interface OpenPage {
  key: number
  route: PageRoute
  options: PageOptions
  query: Query
  road?: Road
  title: string
  buttons: readonly string[]
  /** a filter narrows what the page lists */
  isFiltered: boolean
  component: Component
  /** what it offers to the page above it */
  offers: Partial<Handback>
  scroller?: HTMLElement
  /**
   * Why what stands on the page may have been sent already: its last answer never came, or the bank is at work on it.
   * It is what the user is asked before anything goes out again.
   */
  doubt?: string
  /** Something on it has loaded. So the user has a right to the page, though perhaps not to every part of it. */
  hasLoaded?: boolean
  /** what follows a payment that was due for the page below, once it is done */
  onward?: () => unknown
  onShow: Set<(cause: ShowCause) => void>
  onClose: Set<() => void>
  onBack: Set<() => boolean | void>
  onButton: Set<(name: string) => void>
}

type PageFiles = Record<string, () => Promise<{ default: Component }>>

let files: PageFiles = {}
/** Pages that have been opened before are there at once. */
const loaded = new Map<PageRoute, Component>()
let keys = 0
/** Counts the requests for a page. Its file takes a moment to load, and by then only the latest request is answered. */
let latest = 0
/** While a page loads, the one on screen takes no taps. */
export const isOpening = ref(false)

/** The pages on top of each other, the top one last. */
const stack = shallowRef<OpenPage[]>([])
/** Tab pages stay mounted while another tab is shown. */
const tabs = shallowRef<OpenPage[]>([])

/** A page on its way into or out of the screen, and the one that shows beneath it meanwhile. */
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

/** The page that this one was opened from: none below the beginning of a road. */
export const pageBelow = (page: OpenPage): OpenPage | undefined =>
  page.road ? undefined : stack.value[stack.value.indexOf(page) - 1]

/** Where the road of the top page begins; 0 when the user has opened all pages himself. */
const roadStart = (): number => Math.max(0, stack.value.map(({ road }) => !!road).lastIndexOf(true))

/** Whether a step that ends here leads back to what the user was doing before. */
const leadsBack = (): boolean => roadStart() > 0 && stack.value[roadStart()].road === 'back'

/** An address from outside may name one that this version doesn't have. */
const hasPage = (route: PageRoute): boolean => `./${route}.vue` in files

const isTab = (route: Route): route is `/${TabRoute}` => tabBar.some(tab => `/${tab.route}` === route)

/** Opens the first page: the one in the address bar, where there is one, else `entry`. */
export async function startStack(pageFiles: PageFiles, entry: PageRoute = ENTRY_PAGE): Promise<void> {
  files = pageFiles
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
    const component = loaded.get(route) ?? (await waitVisibly(files[`./${route}.vue`]())).default
    loaded.set(route, component)
    return component
  } catch (failure) {
    debugLog('shell/stack', failure)
    toast('页面加载失败，请重试')
  }
}

async function build(
  route: Route,
  query: object = {},
  options: PageOptions = pages[route.slice(1) as PageRoute],
): Promise<OpenPage | undefined> {
  const name = route.slice(1) as PageRoute
  const component = await load(name)
  if (!component) return
  return shallowReactive<OpenPage>({
    key: ++keys,
    route: name,
    options,
    query: { ...query },
    road: name === ENTRY_PAGE ? 'login' : undefined,
    title: options.title ?? '',
    buttons: options.buttons ?? [],
    isFiltered: false,
    component,
    offers: proxyRefs({}),
    onShow: new Set(),
    onClose: new Set(),
    onBack: new Set(),
    onButton: new Set(),
  })
}

/** Builds a page. Resolves to nothing if another one has been requested by the time that it is ready. */
async function buildWanted(...wanted: Parameters<typeof build>): Promise<OpenPage | undefined> {
  const mine = ++latest
  isOpening.value = true
  const page = await build(...wanted)
  if (mine !== latest) return
  isOpening.value = false
  return page
}

/** The user has gone to a page that is already there: the one that still loads won't open. */
function stopOpening(): void {
  latest++
  isOpening.value = false
}

function show(next: OpenPage[], nextTabs = tabs.value): void {
  const [before, old] = [livePages.value, topPage.value]
  const top = next[next.length - 1]
  if (top !== old) {
    dropMasks()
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
    for (const closed of [...page.onClose]) closed()
  }
}

/** Puts a page in the place of another. A tab page stays below it. */
function putInPlaceOf(old: OpenPage, page: OpenPage): void {
  const next = [...stack.value]
  const at = next.indexOf(old)
  if (old.options.isTabBar) next.splice(at + 1, 0, page)
  else {
    page.road = old.road
    next[at] = page
  }
  show(next)
}

/** The address bar follows the top page. */
function writeAddress(): void {
  const top = topPage.value
  if (top) history.replaceState(history.state, '', `#${formatAddress(top.route, top.query)}`)
}

/** A tab that is opened over other pages is a page like them, with a way back. */
async function push(route: Route, query?: object, road?: Road): Promise<void> {
  const tab = tabBar.find(tab => `/${tab.route}` === route)
  const page = await buildWanted(route, query, tab && { title: tab.text })
  if (!page) return
  page.road ??= road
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

/** Closes the road of the top page: the user is back at what lies below. */
function leaveRoad(): void {
  stopOpening()
  show(stack.value.slice(0, roadStart()))
}

/** A step has ended that leads to this page, and nothing of the step stays open. */
async function endAt(route: Route, query?: object): Promise<void> {
  if (!roadStart()) return restart(route, query)
  if (leadsBack()) return leaveRoad()
  const { road } = stack.value[roadStart()]
  const page = await buildWanted(route, query)
  if (!page) return
  page.road = road
  show([...stack.value.slice(0, roadStart()), page])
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
 * Tells in the place of a page, wherever that is by now, that the user has no right to it. What he opens meanwhile
 * still opens.
 */
export async function closeToUser(page: OpenPage): Promise<void> {
  const notice = await build('/pages/Home/noAuth')
  const at = stack.value.indexOf(page)
  if (notice && at >= 0 && stack.value[at + 1]?.route !== notice.route) putInPlaceOf(page, notice)
}

/** Closes every page, on a road of its own only those of it, and opens this one. */
export const restartAt = <Name extends PageRoute, Given extends QueryOf<Name>>(
  route: `/${Name}`,
  ...[query]: QueryArgument<Name, Given>
): Promise<void> => endAt(route, query)

/** For another user, or for one who may not go on: every page closes, whatever is on it. */
export const startOver = <Name extends PageRoute, Given extends QueryOf<Name>>(
  route: `/${Name}`,
  ...[query]: QueryArgument<Name, Given>
): Promise<void> => restart(route, query)

/** The session has ended. The login lies over the pages: who comes back finds them as they are. */
export async function openLogin(): Promise<void> {
  if (stack.value.length && !stack.value.some(({ road }) => road === 'login')) await push(`/${ENTRY_PAGE}`)
}

/** The same user is back, and goes on where he was. False where he has to begin: the login lies over nothing. */
export function closeLogin(): boolean {
  const isOver = stack.value[roadStart()].road === 'login' && roadStart() > 0
  if (isOver) leaveRoad()
  return isOver
}

/** Opens a page where a menu or a table leads. */
export const followLink = ({ page, query }: PageLink): Promise<void> => push(`/${page}`, query)

/** Shows a tab page and closes all that lies on top of the tabs. A step on a road of its own ends where that began. */
export async function switchTab(route: `/${TabRoute}`): Promise<void> {
  if (roadStart()) return leaveRoad()
  const known = tabs.value.find(page => `/${page.route}` === route)
  if (known) stopOpening()
  const tab = known ?? (await buildWanted(route))
  if (tab) show([tab], known ? tabs.value : [...tabs.value, tab])
}

/** Goes on to a tab. From a road of its own that is one more page. */
export const openTab = (route: `/${TabRoute}`): Promise<void> => (roadStart() ? push(route) : switchTab(route))

/** Closes pages, but none below their road. From a page that stands alone the way back leads to the my tab. */
export async function goBack(count = 1): Promise<void> {
  stopOpening()
  const pages = stack.value
  if (pages.length > 1) show(pages.slice(0, Math.max(1, roadStart(), pages.length - count)))
  else if (!topPage.value?.options.isTabBar) await switchTab('/pages/Home/My')
}

/** A list of the seller's is not the buyer's, though both are one route. Without a side in the query any will do. */
function isOfSide({ query }: OpenPage, wanted: object = {}): boolean {
  const { orderUserType: side } = wanted as Query
  return side == null || String(query.orderUserType ?? 0) === String(side)
}

/** Where a list of the user's side lies, from this place on; -1 without one. */
const placeOf = (from: number, route: Route, query?: object): number =>
  stack.value
    .map((page, place) => place >= from && `/${page.route}` === route && isOfSide(page, query))
    .lastIndexOf(true)

/**
 * Leaves a finished form for a list: back to it where it lies below, else in place of the form. Either way
 * the list is shown anew, and loads again. A form that a notification has led to leaves for what the user was doing.
 */
export async function returnTo<Name extends PageRoute, Given extends QueryOf<Name>>(
  route: `/${Name}`,
  ...[query]: QueryArgument<Name, Given>
): Promise<void> {
  const place = placeOf(roadStart() - 1, route, query) // The road may have begun on that very list.
  if (place >= 0) await goBack(stack.value.length - 1 - place)
  else if (leadsBack()) leaveRoad()
  else if (isTab(route)) await switchTab(route)
  else await replace(route, query)
}

/**
 * Shows the list on which something that was just made stands. It opens anew, in the place of the one that the user
 * came from: on that tab, unfiltered, from the top.
 */
export async function showMade({ page: name, query }: PageLink): Promise<void> {
  const route: Route = `/${name}`
  const old = stack.value[placeOf(roadStart(), route, query)]
  if (roadStart() && (isTab(route) || (!old && leadsBack()))) return leaveRoad()
  const list = await buildWanted(route, query)
  if (!list) return
  if (isTab(route)) return show([list], [...tabs.value.filter(tab => tab.route !== name), list])
  const place = stack.value.indexOf(old ?? topPage.value)
  list.road = stack.value[place]?.road
  show([...stack.value.slice(0, place), list])
}

/** Shows a list for the user to look something up: anew where he is there already, else on top of what he is doing. */
export async function lookAt<Name extends PageRoute, Given extends QueryOf<Name>>(
  route: `/${Name}`,
  ...[query]: QueryArgument<Name, Given>
): Promise<void> {
  const page = topPage.value
  if (page && `/${page.route}` === route && isOfSide(page, query)) tellShown('return')
  else await push(route, query)
}

/**
 * Opens an address that the platform hands out in a message, on a road of its own. False when this version has no such
 * page.
 */
export async function openAddress(address: string, road: Road): Promise<boolean> {
  const { route, query } = parseAddress(address)
  if (!route) return false
  const open = stack.value.find(page => !page.options.isTabBar && page.route === route && isAbout(page, query))
  if (open) await showAgain(open, query, road)
  else if (topPage.value?.options.isTabBar && isTab(`/${route}`)) await switchTab(`/${route}` as `/${TabRoute}`)
  else await push(`/${route}`, query, road)
  return true
}

/** Whether a page was opened for the same record. The app hands over more to it than a message does. */
const isAbout = ({ query }: OpenPage, record: Query): boolean =>
  Object.keys({ ...record, id: '' }).every(key => textOf(query[key]) === textOf(record[key]))

/**
 * Shows a page that is open already, wherever that lies, as it is now: a form keeps what was filled in, and never has a
 * second copy that is sent too.
 */
async function showAgain(open: OpenPage, query: Query, road: Road): Promise<void> {
  const isForm = !!open.scroller?.querySelector('form')
  if (isForm && open === topPage.value) return tellShown('return')
  const page = isForm ? open : await buildWanted(`/${open.route}`, query)
  if (!page) return
  const others = stack.value.filter(other => other !== open)
  const above = stack.value[stack.value.indexOf(open) + 1]
  if (above) above.road ??= open.road ?? 'on' // It was opened from this one, and goes on by itself.
  page.road = open === topPage.value ? open.road : road
  show([...others, page])
}

/** Ends a step at an address with its query, as one page names it to another. */
export async function restartAtAddress(address: PageAddress): Promise<void> {
  const { route, query } = parseAddress(address)
  if (route) await endAt(`/${route}`, query)
  else toast('页面不存在')
}

/** The back key or arrow: a question, a popup or the page itself may take it; the exit pages leave the app. */
export function pressBack(): void {
  writeAddress() // a browser's back button has changed it
  const page = topPage.value
  if (refuseDialog() || !page) return
  for (const take of [...page.onBack].reverse()) if (take() === true) return
  if (page.options.isQuit) exitApp()
  else void goBack()
}

/** The app is in front of the user again. */
export const pageForeground = (): void => tellShown('foreground')

export function tellShown(cause: ShowCause, page = topPage.value): void {
  for (const shown of [...(page?.onShow ?? [])]) shown(cause)
}
