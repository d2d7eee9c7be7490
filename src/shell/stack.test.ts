import { beforeEach, expect, test, vi } from 'vitest'

vi.hoisted(() => Object.assign(globalThis, { history: { replaceState() {} } }))
vi.mock('@/device/app', () => ({ exitApp: vi.fn() }))

const { exitApp } = await import('@/device/app')
const { ask, currentToast, masks, showBusy } = await import('./feedback')
const {
  goBack, lookAt, mountedPages, openAddress, openPage, pageBelow, pressBack, replacePage, restartAt, returnTo, startStack, switchTab, topPage,
} = await import('./stack')

const built = ['Login/index', 'Home/index', 'Home/My', 'Shop/index', 'Home/MsgList', 'Home/Setting', 'Home/noAuth', 'market/Cart']
const files = Object.fromEntries(built.map(name => [`./pages/${name}.vue`, async () => ({ default: { name } })]))

/** The open pages from the bottom to the top, by their last names. */
function pages(): string[] {
  const names = []
  for (let page = topPage.value; page; page = pageBelow(page)) names.unshift(page.route.replace('pages/', ''))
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

test('a mask ends with its page', async () => {
  const done = showBusy()
  await openPage('/pages/Home/MsgList')
  expect(masks).toHaveLength(0)
  const later = showBusy()
  done()
  expect(masks).toHaveLength(1)
  later()
})

test('two taps on a link open one page, and the latest wish counts', async () => {
  await Promise.all([openPage('/pages/Home/MsgList'), openPage('/pages/Home/MsgList')])
  expect(pages()).toEqual(['Home/index', 'Home/MsgList'])
  await Promise.all([openPage('/pages/Home/Setting'), restartAt('/pages/Login/index')])
  expect(pages()).toEqual(['Login/index'])
})

test('who has left a page that was slow to open can open another', async () => {
  void openPage('/pages/Home/MsgList')
  await goBack()
  await openPage('/pages/Home/Setting')
  expect(pages()).toEqual(['Home/index', 'Home/Setting'])
})

test('a page that is not built opens nothing', async () => {
  await openPage('/pages/waybill/index')
  expect(currentToast.value?.text).toBe('页面建设中')
  expect(pages()).toEqual(['Home/index'])
})

test.each<[string, () => Promise<void>, string[]]>([
  ['replacing a page', () => replacePage('/pages/Home/noAuth'), ['Home/index', 'Home/MsgList', 'Home/noAuth']],
  ['replacing one below', () => replacePage('/pages/Home/noAuth', {}, pageBelow(topPage.value!)), ['Home/index', 'Home/noAuth', 'Home/Setting']],
  ['going back', () => goBack(), ['Home/index', 'Home/MsgList']],
  ['going back too far', () => goBack(9), ['Home/index']],
  ['leaving a form for the list below', () => returnTo('/pages/Home/MsgList'), ['Home/index', 'Home/MsgList']],
  ['leaving a form for a list that is not there', () => returnTo('/pages/market/Cart'), ['Home/index', 'Home/MsgList', 'market/Cart']],
  ['looking something up', () => lookAt('/pages/Home/MsgList'), ['Home/index', 'Home/MsgList', 'Home/Setting', 'Home/MsgList']],
  ['looking something up where one is', () => lookAt('/pages/Home/Setting'), ['Home/index', 'Home/MsgList', 'Home/Setting']],
  ['leaving a form for a tab', () => returnTo('/pages/Shop/index'), ['Shop/index']],
  ['an address of the platform', () => openAddress('/pages/market/Cart?id=1'), ['Home/index', 'Home/MsgList', 'Home/Setting', 'market/Cart']],
])('%s', async (_, go, left) => {
  await openPage('/pages/Home/MsgList')
  await openPage('/pages/Home/Setting')
  await go()
  expect(pages()).toEqual(left)
})

test('a tab page stays below what replaces it', async () => {
  await replacePage('/pages/Home/noAuth')
  expect(pages()).toEqual(['Home/index', 'Home/noAuth'])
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
