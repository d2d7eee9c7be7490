import { type Component, computed, shallowReactive, shallowRef } from 'vue'
import { ENTRY_PAGE, pages, type PageOptions, type PageRoute, tabBar, type TabRoute } from '@/config/pages'
import { exitApp } from '@/device/app'
import { debugLog } from '@/util/log'
import { formatAddress, parseAddress, type Query } from './address'
import { dropDialogs, dropMasks, refuseDialog, toast, waitVisibly } from './feedback'

export type Route = `/${PageRoute}`

/** Why a page is shown: it was opened, a page above it closed, or the app came back to the foreground. */
export type ShowCause = 'open' | 'return' | 'foreground'

/** What a page offers to the page above it with `defineExpose`. The caller asks for each member with "?.". */
// eslint-disable-next-line @typescript-eslint/no-explicit-any
export type Exposed = Record<string, any>

export interface OpenPage {
  key: number
  route: PageRoute
  options: PageOptions
  query: Query
  title: string
  component: Component
  exposed?: Exposed
  scroller?: HTMLElement
  onShow: Set<(cause: ShowCause) => void>
  onClose: Set<() => void>
  onBack: Set<() => boolean | void>
  onButton: Set<(index: number) => void>
}

type PageFiles = Record<string, () => Promise<{ default: Component }>>

let files: PageFiles = {}
let keys = 0
/** Counts the wishes for a page. Its file takes a moment to load, and only the latest wish is still wanted by then. */
let latest = 0
/** The wish that is putting a page on top. While it is the latest, a second tap on a link opens nothing more. */
let pushing = -1

/** The pages on top of each other, the top one last. */
const stack = shallowRef<OpenPage[]>([])
/** Tab pages stay mounted while another tab is shown. */
const tabs = shallowReactive<OpenPage[]>([])

export const topPage = computed<OpenPage | undefined>(() => stack.value[stack.value.length - 1])
export const mountedPages = computed(() => [...new Set([...tabs, ...stack.value])].sort((a, b) => a.key - b.key))

export const pageBelow = (page: OpenPage): OpenPage | undefined => stack.value[stack.value.indexOf(page) - 1]

/** Whether a page can be opened: menus leave out what is not there. */
export const hasPage = (route: PageRoute): boolean => `./${route}.vue` in files

const isTab = (route: Route): route is `/${TabRoute}` => tabBar.some(tab => `/${tab.route}` === route)

/** Opens the first page: the one in the address bar, where there is one. */
export async function startStack(pageFiles: PageFiles): Promise<void> {
  files = pageFiles
  const { route, query } = parseAddress(location.hash.slice(1))
  await restartAt(`/${route && hasPage(route) ? route : ENTRY_PAGE}`, query)
}

async function load(route: PageRoute): Promise<Component | undefined> {
  if (!hasPage(route)) {
    toast('页面建设中')
    return
  }
  try {
    return (await waitVisibly(files[`./${route}.vue`]())).default
  }
  catch (failure) {
    debugLog('shell/stack', failure)
    toast('页面加载失败，请重试')
  }
}

async function build(route: Route, query: Query = {}): Promise<OpenPage | undefined> {
  const mine = ++latest
  const name = route.slice(1) as PageRoute
  const component = await load(name)
  if (!component || mine !== latest) return
  const options: PageOptions = pages[name]
  return shallowReactive<OpenPage>({
    key: ++keys, route: name, options, query, title: options.title ?? '', component,
    onShow: new Set(), onClose: new Set(), onBack: new Set(), onButton: new Set(),
  })
}

function show(next: OpenPage[]): void {
  if (next[next.length - 1] !== topPage.value) dropMasks()
  stack.value = next
  writeAddress()
}

/** The address bar follows the top page. */
function writeAddress(): void {
  const top = topPage.value
  if (top) history.replaceState(history.state, '', `#${formatAddress(top.route, top.query)}`)
}

/** Puts a page on top. */
export async function openPage(route: Route, query?: Query): Promise<void> {
  if (pushing === latest) return
  const building = build(route, query)
  const mine = pushing = latest
  const page = await building
  if (pushing === mine) pushing = -1
  if (page) show([...stack.value, page])
}

/** Opens a page in place of the top one, or of the given one wherever that lies. Tab pages stay below it. */
export async function replacePage(route: Route, query?: Query, old = topPage.value): Promise<void> {
  const page = await build(route, query)
  if (!page) return
  const at = old ? stack.value.indexOf(old) : -1
  if (old && at < 0) return
  const keep = old?.options.isTabBar ? at + 1 : Math.max(at, 0)
  show([...stack.value.slice(0, keep), page, ...stack.value.slice(at + 1)])
}

/** Closes every page and opens this one. */
export async function restartAt(route: Route, query?: Query): Promise<void> {
  const page = await build(route, query)
  if (!page) return
  dropDialogs()
  tabs.splice(0, tabs.length, ...(page.options.isTabBar ? [page] : []))
  show([page])
}

/** Shows a tab page and closes all that lies on top of the tabs. */
export async function switchTab(route: `/${TabRoute}`): Promise<void> {
  let tab = tabs.find(page => `/${page.route}` === route)
  if (tab) latest++
  else {
    tab = await build(route)
    if (!tab) return
    tabs.push(tab)
  }
  show([tab])
}

/** Closes pages. From a page that stands alone the way back leads to the my tab. */
export async function goBack(count = 1): Promise<void> {
  latest++
  const pages = stack.value
  if (pages.length > 1) show(pages.slice(0, Math.max(1, pages.length - count)))
  else if (!topPage.value?.options.isTabBar) await switchTab('/pages/Home/My')
}

/**
 * Leaves a finished form for a list: back to it where it lies below, else in place of the form. Either way
 * the list is shown anew, and loads again.
 */
export async function returnTo(route: Route, query?: Query): Promise<void> {
  const at = stack.value.slice(0, -1).map(page => `/${page.route}`).lastIndexOf(route)
  if (at >= 0) await goBack(stack.value.length - 1 - at)
  else if (isTab(route)) await switchTab(route)
  else await replacePage(route, query)
}

/** Shows a list for the user to look something up: anew where he is there already, else on top of what he is doing. */
export async function lookAt(route: Route, query?: Query): Promise<void> {
  if (`/${topPage.value?.route}` === route) tellShown('return')
  else await openPage(route, query)
}

/** Opens an address that the platform hands out. */
export async function openAddress(address: string): Promise<void> {
  const { route, query } = parseAddress(address)
  if (!route) return toast('页面不存在')
  const page: Route = `/${route}`
  await (isTab(page) ? switchTab(page) : openPage(page, query))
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
  for (const shown of [...page?.onShow ?? []]) shown(cause)
}
