import { beforeEach, expect, test, vi } from 'vitest'

vi.hoisted(() => Object.assign(globalThis, { history: { replaceState() {} } }))
vi.mock('@/device/app', () => ({ exitApp: vi.fn() }))

const { exitApp } = await import('@/device/app')
const { ask, currentToast, masks, showBusy } = await import('./feedback')
const {
  closeToUser,
  endSlide,
  goBack,
  isOnScreen,
  isOpening,
  lookAt,
  mountedPages,
  openAddress,
  openPage,
  pageBelow,
  pressBack,
  replacePage,
  restartAt,
  restartAtAddress,
  returnTo,
  slideOf,
  startStack,
  switchTab,
  topPage,
} = await import('./stack')

const built = [
  'Login/index',
  'Home/index',
  'Home/My',
  'Shop/index',
  'Home/MsgList',
  'Home/Setting',
  'Home/noAuth',
  'market/Cart',
]
const files: Parameters<typeof startStack>[0] = Object.fromEntries(
  built.map(name => [`./pages/${name}.vue`, async () => ({ default: { name } })]),
)
let arrive = () => {}
const slowFile = new Promise<{ default: object }>(resolve => {
  arrive = () => resolve({ default: {} })
})
files['./pages/market/ConfirmOrder.vue'] = () => slowFile

const nameOf = ({ route }: { route: string }) => route.replace('pages/', '')

/** The open pages from the bottom to the top, by their last names. */
function pages(): string[] {
  const names = []
  for (let page = topPage.value; page; page = pageBelow(page)) names.unshift(nameOf(page))
  return names
}

beforeEach(async () => {
  await startStack(files)
  await restartAt('/pages/Home/index')
})

test('pages stay mounted below others, and tabs beside each other', async () => {
  await openPage('/pages/Home/MsgList')
  await openPage('/pages/Home/MsgList')
  expect(pages()).toEqual(['Home/index', 'Home/MsgList', 'Home/MsgList'])
  await switchTab('/pages/Home/My')
  const home = mountedPages.value[0]
  await openPage('/pages/Home/Setting')
  await switchTab('/pages/Home/index')
  expect(topPage.value).toBe(home)
  expect(mountedPages.value).toHaveLength(2)
  await restartAt('/pages/Login/index')
  expect(mountedPages.value).toHaveLength(1)
})

test('a page slides over the one below it and out again, which closes it at once; tabs change without', async () => {
  const moving = () => mountedPages.value.filter(isOnScreen).map(page => [nameOf(page), slideOf(page)])
  await openPage('/pages/Home/Setting')
  const closed = vi.fn()
  topPage.value!.onClose.add(closed)
  expect(moving()).toEqual([
    ['Home/index', undefined],
    ['Home/Setting', 'in'],
  ])
  pressBack()
  expect(closed).toHaveBeenCalledOnce()
  expect(moving()).toEqual([
    ['Home/index', undefined],
    ['Home/Setting', 'out'],
  ])
  endSlide()
  expect(mountedPages.value.map(nameOf)).toEqual(['Home/index'])
  await switchTab('/pages/Home/My')
  expect(moving()).toEqual([['Home/My', undefined]])
})

test('a mask ends with its page', async () => {
  const done = showBusy()
  await openPage('/pages/Home/MsgList')
  expect(masks).toHaveLength(0)
  const later = showBusy()
  done()
  expect(masks).toHaveLength(1)
  later()
})

test('the latest wish wins over a page that is slow to load', async () => {
  const overtaken = openPage('/pages/market/ConfirmOrder', { data: [] })
  expect(isOpening.value).toBe(true)
  await openPage('/pages/Home/MsgList')
  expect(isOpening.value).toBe(false)
  const calledOff = openPage('/pages/market/ConfirmOrder', { data: [] })
  await goBack()
  expect(isOpening.value).toBe(false)
  arrive()
  await Promise.all([overtaken, calledOff])
  expect(pages()).toEqual(['Home/index'])
})

test('a page that is not there opens nothing', async () => {
  await openPage('/pages/waybill/index')
  expect(currentToast.value?.text).toBe('页面建设中')
  expect(isOpening.value).toBe(false)
  expect(pages()).toEqual(['Home/index'])
})

test.each<[string, () => Promise<void>, string[]]>([
  ['replacing a page', () => replacePage('/pages/Home/noAuth'), ['Home/index', 'Home/MsgList', 'Home/noAuth']],
  ['going back', () => goBack(), ['Home/index', 'Home/MsgList']],
  ['going back too far', () => goBack(9), ['Home/index']],
  ['leaving a form for the list below', () => returnTo('/pages/Home/MsgList'), ['Home/index', 'Home/MsgList']],
  [
    'leaving a form for a list that is not there',
    () => returnTo('/pages/market/Cart'),
    ['Home/index', 'Home/MsgList', 'market/Cart'],
  ],
  [
    'looking something up',
    () => lookAt('/pages/Home/MsgList'),
    ['Home/index', 'Home/MsgList', 'Home/Setting', 'Home/MsgList'],
  ],
  [
    'looking something up where one is',
    () => lookAt('/pages/Home/Setting'),
    ['Home/index', 'Home/MsgList', 'Home/Setting'],
  ],
  ['leaving a form for a tab', () => returnTo('/pages/Shop/index'), ['Shop/index']],
])('%s', async (_, go, left) => {
  await openPage('/pages/Home/MsgList')
  await openPage('/pages/Home/Setting')
  await go()
  expect(pages()).toEqual(left)
})

test('an address is opened with its query: on top, or in place of everything', async () => {
  await openAddress('/pages/market/Cart?id=1')
  expect(pages()).toEqual(['Home/index', 'market/Cart'])
  await restartAtAddress('/pages/market/Cart?id=2')
  expect(pages()).toEqual(['market/Cart'])
  expect(topPage.value!.query).toEqual({ id: '2' })
})

test('a page without a right gives way in its own place, while another one opens over it', async () => {
  await openPage('/pages/Home/MsgList')
  const asking = topPage.value!
  const next = openPage('/pages/Home/Setting')
  await Promise.all([closeToUser(asking), closeToUser(asking), next])
  expect(pages()).toEqual(['Home/index', 'Home/noAuth', 'Home/Setting'])
})

test('a tab page stays below what replaces it', async () => {
  const home = topPage.value!
  await Promise.all([closeToUser(home), closeToUser(home)])
  expect(pages()).toEqual(['Home/index', 'Home/noAuth'])
  await switchTab('/pages/Home/index')
  await replacePage('/pages/Home/Setting')
  expect(pages()).toEqual(['Home/index', 'Home/Setting'])
})

test('the back key: a question is refused, the page may take it, a lone page leads to the my tab, the exit pages leave the app', async () => {
  await restartAt('/pages/Home/Setting')
  const question = ask('?')
  pressBack()
  expect(await question).toBe(false)
  expect(pages()).toEqual(['Home/Setting'])
  const take = () => true
  topPage.value!.onBack.add(take)
  pressBack()
  expect(pages()).toEqual(['Home/Setting'])
  topPage.value!.onBack.delete(take)
  pressBack()
  await vi.waitFor(() => expect(pages()).toEqual(['Home/My']))
  expect(exitApp).not.toHaveBeenCalled()
  pressBack()
  expect(exitApp).toHaveBeenCalledOnce()
})
