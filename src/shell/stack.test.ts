/*
 * Drives the real page stack and its feedback state through whole navigation sequences and
 * compares the routes left open. Page files are replaced by stub components, so nothing is
 * rendered: a step goes from a stack command through the loading of a stub to the reactive
 * `openPages`, `mountedPages`, `question` and `shownMasks`, which the expectations read. The stack
 * lives in module variables that all tests share, and `beforeEach` brings it back to the home tab
 * alone. One promise, `slowFile`, also outlives its test, which makes the order of the two tests
 * that use it matter.
 */
import { beforeEach, expect, test, vi } from 'vitest'

// The stack writes the address bar whenever the top page changes. This stub takes that call and
// leaves the address alone, so pages opened in one test don't decide where the next `startStack`
// begins. It is hoisted to exist before the modules load.
vi.hoisted(() => Object.assign(globalThis, { history: { replaceState() {} } }))
vi.mock('@/device/app', () => ({ exitApp: vi.fn(), hideApp: vi.fn() }))

const { exitApp, hideApp } = await import('@/device/app')
const { ask, currentToast, isWaiting, question, showBusy, shownMasks, tell, untilFree, waitWithUser } =
  await import('./feedback')
const {
  closeLogin,
  closeToUser,
  endSlide,
  goBack,
  isOnScreen,
  isOpening,
  lookAt,
  mountedPages,
  openAddress,
  openLogin,
  openPage,
  openPages,
  openTab,
  pageBelow,
  pressBack,
  pressBackKey,
  replacePage,
  restartAt,
  restartAtAddress,
  returnTo,
  showMade,
  slideOf,
  startOver,
  startStack,
  switchTab,
  takePlaceOf,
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
  'sellerCenter/orderManage/index',
]
/**
 * The keys must have the form `./pages/Home/My.vue`, because the stack looks for `./${route}.vue`
 * to find out whether a page exists. A name that is not in here counts as a page that the app
 * doesn't have.
 */
const files: Parameters<typeof startStack>[0] = Object.fromEntries(
  built.map(name => [`./pages/${name}.vue`, async () => ({ default: { name } })]),
)
/**
 * The promise below sets this while it is being created, so `arrive` is ready before the first
 * test runs. Once it has been called, the slow file stays loaded for all later tests: a test that
 * needs it pending has to come before that.
 */
let arrive = () => {}
const slowFile = new Promise<{ default: object }>(resolve => {
  arrive = () => resolve({ default: {} })
})
files['./pages/market/ConfirmOrder.vue'] = () => slowFile
// This file never finishes loading. It is for tests in which only the user can end the waiting.
files['./pages/Home/NewsList.vue'] = () => new Promise(() => {})

const nameOf = ({ route }: { route: string }) => route.replace('pages/', '')

/** The open pages from the bottom to the top, by their last names. */
const pages = () => openPages.value.map(nameOf)

beforeEach(async () => {
  // This closes everything that the test before has left, including pages below a task.
  // `restartAt` alone would only end the topmost task and keep those.
  await startStack(files)
  await restartAt('/pages/Home/index')
})

test('pages stay mounted below others, and tabs beside each other', async () => {
  await openPage('/pages/Home/MsgList')
  await openPage('/pages/Home/MsgList')
  expect(pages()).toEqual(['Home/index', 'Home/MsgList', 'Home/MsgList'])
  await switchTab('/pages/Home/My')
  // Mounted pages are sorted by key, and keys rise with each page built. So the first one is the
  // home tab, although the other tab is on top now.
  const home = mountedPages.value[0]
  await openPage('/pages/Home/Setting')
  await switchTab('/pages/Home/index')
  expect(topPage.value).toBe(home)
  expect(mountedPages.value).toHaveLength(2)
  await restartAt('/pages/Login/index')
  expect(mountedPages.value).toHaveLength(1)
})

test('a message that was opened from a list leads back to that', async () => {
  await openPage('/pages/Home/MsgList')
  await openAddress('/pages/Home/Setting', 'on')
  // The search for the list begins one place below the task's first page. The task starts at place
  // 2, so the list at place 1 is found, and `goBack(1)` closes just the message.
  await returnTo('/pages/Home/MsgList')
  expect(pages()).toEqual(['Home/index', 'Home/MsgList'])
})

test('a page hands back to the one that it was opened from, but to none of another task', async () => {
  const home = topPage.value
  await openPage('/pages/Home/MsgList')
  expect(pageBelow(topPage.value!)).toBe(home)
  await openAddress('/pages/Home/Setting', 'on')
  expect(pageBelow(topPage.value!)).toBeUndefined()
})

test('a page slides over the one below it and out again, which closes it at once; tabs change without', async () => {
  // Lists the visible pages in the order in which they were built, each with the direction of its
  // slide. The page beneath has none.
  const moving = () => mountedPages.value.filter(isOnScreen).map(page => [nameOf(page), slideOf(page)])
  await openPage('/pages/Home/Setting')
  const closed = vi.fn()
  topPage.value!.onClose.add(closed)
  expect(moving()).toEqual([
    ['Home/index', undefined],
    ['Home/Setting', 'in'],
  ])
  pressBack()
  // The close handlers run as soon as the page leaves the stack, not when its slide ends. Until
  // then the page is still mounted, so that it can be seen sliding out.
  expect(closed).toHaveBeenCalledOnce()
  expect(moving()).toEqual([
    ['Home/index', undefined],
    ['Home/Setting', 'out'],
  ])
  // No animation runs here, so the slide has to be ended by hand. Only then is the closed page
  // unmounted.
  endSlide()
  expect(mountedPages.value.map(nameOf)).toEqual(['Home/index'])
  await switchTab('/pages/Home/My')
  expect(moving()).toEqual([['Home/My', undefined]])
})

test('a mask covers only its page, also when the user comes back to it', async () => {
  const done = showBusy()
  await openPage('/pages/Home/MsgList')
  expect(shownMasks.value).toHaveLength(0)
  const doneAbove = showBusy()
  await goBack()
  expect(shownMasks.value).toHaveLength(1)
  // The mask of the closed page went with it. Work that ends later still calls its function, which
  // must do no harm.
  doneAbove()
  done()
  expect(shownMasks.value).toHaveLength(0)
})

test('a page that was to open covers nothing once another one has opened', async () => {
  vi.useFakeTimers()
  void openPage('/pages/market/ConfirmOrder', { data: [] })
  // The mask for a loading page doesn't appear at once, so that quick pages don't flicker. The
  // fake clock takes the test past that delay; the opening itself can't be awaited, as its file is
  // still pending.
  vi.advanceTimersByTime(300)
  expect(shownMasks.value).toHaveLength(1)
  await openPage('/pages/Home/MsgList')
  // The mask belonged to the home page, so it could only show up again after the return to it.
  await goBack()
  expect(shownMasks.value).toHaveLength(0)
  vi.useRealTimers()
})

test('a page that loads slowly is dropped if another one is opened meanwhile', async () => {
  // The same slow page is requested twice and dropped in two ways: first by a newer request, then
  // by going back. Both raise the stack's request number, so when the file arrives at last,
  // neither request holds the latest number and neither page is shown.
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
  // A failed load must also end the opening, or the page on screen would take no more taps.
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
  // Every step starts from three pages without a task, so nothing but the first page limits how
  // far it goes back. With `goBack(9)` the number of pages to keep is max(1, 0, 3 - 9) = 1.
  await openPage('/pages/Home/MsgList')
  await openPage('/pages/Home/Setting')
  await go()
  expect(pages()).toEqual(left)
})

test('an address is opened with its query, in place of everything', async () => {
  await openPage('/pages/Home/MsgList')
  await restartAtAddress('/pages/market/Cart?id=2')
  expect(pages()).toEqual(['market/Cart'])
  // Values from an address are text: the id is '2', not 2.
  expect(topPage.value!.query).toEqual({ id: '2' })
})

test('a form leaves for the list of its own side', async () => {
  await openPage('/pages/sellerCenter/orderManage/index', { orderUserType: 0 })
  await openPage('/pages/Home/Setting')
  // The open list is for side 0, so it doesn't match side 1, and a second list replaces the form.
  // The next return asks for side 0 and finds the lower list at place 1 of 4 pages: `goBack(2)`
  // closes the form and the other list.
  await returnTo('/pages/sellerCenter/orderManage/index', { orderUserType: 1 })
  expect(pages()).toEqual(['Home/index', 'sellerCenter/orderManage/index', 'sellerCenter/orderManage/index'])
  await openPage('/pages/Home/Setting')
  await returnTo('/pages/sellerCenter/orderManage/index', { orderUserType: 0 })
  expect(pages()).toEqual(['Home/index', 'sellerCenter/orderManage/index'])
})

/** The last two columns: the pages left above a half-filled form, after a notification and after a message of the list. */
test.each<[string, () => Promise<void>, string[], string[]]>([
  ['goes back', () => goBack(2), [], []],
  ['leaves for a list that lies below', () => returnTo('/pages/Home/MsgList'), [], ['Home/MsgList']],
  ['has made something on a list', () => showMade({ page: 'pages/Home/MsgList' }), [], ['Home/MsgList']],
  ['leaves for a tab', () => returnTo('/pages/Home/My'), [], []],
  ['switches to a tab', () => switchTab('/pages/Home/index'), [], []],
  ['ends at a page', () => restartAt('/pages/Home/noAuth'), [], ['Home/noAuth']],
  ['ends at a tab', () => restartAt('/pages/Home/index'), [], []],
  ['ends at an address', () => restartAtAddress('/pages/Home/MsgList'), [], ['Home/MsgList']],
  ['goes on in its place', () => replacePage('/pages/Home/noAuth'), ['Home/noAuth'], ['Home/noAuth']],
  ['goes on to a tab', () => openTab('/pages/Home/My'), ['Home/Setting', 'Home/My'], ['Home/Setting', 'Home/My']],
])('a message leaves the form below as it is, when its step %s', async (_, step, afterNotification, afterMessage) => {
  // The message opens at place 3, above these. A list is looked for from place 2 upwards, so the
  // one at place 1 is not used, as going back to it would close the half-filled cart.
  const below = ['Home/index', 'Home/MsgList', 'market/Cart']
  for (const [task, left] of [
    ['back', afterNotification],
    ['on', afterMessage],
  ] as const) {
    await startOver('/pages/Home/index')
    await openPage('/pages/Home/MsgList')
    await openPage('/pages/market/Cart')
    await openAddress('/pages/Home/Setting', task)
    await step()
    expect(pages()).toEqual([...below, ...left])
    // This also checks that the page left on top still carries the task, whatever replaced the
    // message. With the mark, `goBack(9)` keeps max(1, 3, ...) = 3 pages; without it, only the
    // home page would be left.
    if (left.length) await goBack(9)
    expect(pages()).toEqual(below)
  }
})

/**
 * Any query finds something in here, so a page with this as its scroller counts as one with a
 * form.
 */
const form = { querySelector: () => ({}) } as unknown as HTMLElement
/** A field whose text is "42". */
const field = { querySelectorAll: () => [{ value: '42' }] } as unknown as Element
const card = { isConnected: true } as Element

test.each<[string, string, string[], boolean]>([
  ['the form on top', '/pages/market/Cart?id=2', ['Home/index', 'Home/MsgList', 'market/Cart'], true],
  ['a page below it', '/pages/Home/MsgList?id=1', ['Home/index', 'market/Cart', 'Home/MsgList'], false],
  ['another record', '/pages/market/Cart?id=3', ['Home/index', 'Home/MsgList', 'market/Cart', 'market/Cart'], false],
  ['a tab', '/pages/Shop/index', ['Home/index', 'Home/MsgList', 'market/Cart', 'Shop/index'], false],
])('a reminder of %s opens no second copy', async (_, address, left, isFormOnTop) => {
  await openAddress('/pages/Home/MsgList?id=1', 'on')
  // The reminder has no `from`. Pages are matched only by the keys that the new address has, and
  // by the id, so this cart is still recognised as the same record.
  await openAddress('/pages/market/Cart?id=2&from=list', 'on')
  const filled = topPage.value!
  filled.scroller = form
  await openAddress(address, 'back')
  expect(pages()).toEqual(left)
  expect(topPage.value === filled).toBe(isFormOnTop)
  // It must be the same page object, not a new one with the same route: what the user has filled
  // in belongs to that object.
  expect(mountedPages.value).toContain(filled)
  if (!isFormOnTop) await goBack()
  expect(topPage.value).toBe(filled)
})

test('a notification for a list leaves the half-filled sheet on it open', async () => {
  await openPage('/pages/Home/MsgList')
  const list = topPage.value!
  // The field had no text before and has "42" now, so it counts as an entry. That alone makes the
  // list a form to be kept, without any form in its scroller.
  list.touched.set(field, { before: '', card })
  await openPage('/pages/Home/Setting')
  await openAddress('/pages/Home/MsgList', 'back')
  expect(topPage.value).toBe(list)
})

test('a form below others is found again as it was filled in, and closes nothing when it is done', async () => {
  await openAddress('/pages/market/Cart?id=2', 'on')
  const filled = topPage.value!
  filled.scroller = form
  await openPage('/pages/Home/Setting')
  // The cart moves from below the settings page to the top. The settings page then begins a task
  // of its own, because the page that it was opened from is no longer beneath it.
  await openAddress('/pages/market/Cart?id=2', 'back')
  expect(topPage.value).toBe(filled)
  // The cart's task is now 'back', so its end closes only the cart, and the list is not opened.
  await returnTo('/pages/Home/MsgList')
  expect(pages()).toEqual(['Home/index', 'Home/Setting'])
})

test('a task goes on when the page below it has moved above it', async () => {
  await restartAt('/pages/Home/MsgList')
  await openAddress('/pages/Home/Setting', 'back')
  await openAddress('/pages/Home/MsgList', 'back')
  expect(pages()).toEqual(['Home/Setting', 'Home/MsgList'])
  await goBack()
  // The settings page still has the task 'back', but it is the lowest page now. With nothing to
  // return to, the task counts as none, and the page is replaced as usual.
  await returnTo('/pages/market/Cart')
  expect(pages()).toEqual(['market/Cart'])
})

test('the login opens on top of the pages when the session has ended, until the same user is back', async () => {
  await openPage('/pages/Home/MsgList')
  await Promise.all([openLogin(), openLogin()])
  // The new page takes over the 'login' mark of the page that it replaces. So the next `openLogin`
  // finds the login under way and opens nothing.
  await replacePage('/pages/Home/Setting')
  await openLogin()
  expect(pages()).toEqual(['Home/index', 'Home/MsgList', 'Home/Setting'])
  await restartAt('/pages/Login/index')
  expect(pages()).toEqual(['Home/index', 'Home/MsgList', 'Login/index'])
  expect(closeLogin()).toBe(true)
  expect(pages()).toEqual(['Home/index', 'Home/MsgList'])
  await startOver('/pages/Login/index')
  // Here the login is the only page, so there is nothing below it to go back to.
  expect(closeLogin()).toBe(false)
})

test('the login opens once, however close together two commands ask for it', async () => {
  for (let gap = 0; gap < 6; gap++) {
    await startOver('/pages/Home/index')
    const first = openLogin()
    // Each round lets the first command get one microtask further before the second starts.
    // Depending on the gap, the second one overtakes the first while it loads, finds the login
    // open at once, or finds it only after building its own page.
    for (let moment = 0; moment < gap; moment++) await null
    await Promise.all([first, openLogin()])
    expect(pages(), `${gap}`).toEqual(['Home/index', 'Login/index'])
  }
})

test('a question is shown only on its own page, and refused when that closes', async () => {
  await openPage('/pages/Home/MsgList')
  const asked = ask('Pay?')
  await openAddress('/pages/Home/Setting', 'back')
  expect(question.value).toBeUndefined()
  void tell('Restart', { global: true })
  expect(question.value!.message).toBe('Restart')
  question.value!.answer(true)
  await goBack()
  expect(question.value!.message).toBe('Pay?')
  // The page with the question closes here, which answers the question with false. Otherwise the
  // code that asked would wait forever.
  await startOver('/pages/Home/index')
  expect(await asked).toBe(false)
})

test('the notice of a missing right replaces its page, even while another page opens on top', async () => {
  await openPage('/pages/Home/MsgList')
  const asking = topPage.value!
  const next = openPage('/pages/Home/Setting')
  // The notice is built without counting as a request, so it doesn't drop the page that is
  // opening. The second call finds its page gone from the stack and does nothing.
  await Promise.all([closeToUser(asking), closeToUser(asking), next])
  expect(pages()).toEqual(['Home/index', 'Home/noAuth', 'Home/Setting'])
})

test('a page that has closed while it was looking for another one is not replaced', async () => {
  await openPage('/pages/Home/MsgList')
  const looking = topPage.value!
  await goBack()
  await openPage('/pages/Home/Setting')
  await takePlaceOf(looking, '/pages/market/Cart')
  expect(pages()).toEqual(['Home/index', 'Home/Setting'])
})

test('a tab page stays below what replaces it', async () => {
  const home = topPage.value!
  // The home tab is still in the stack after the first call, so the second one has to notice that
  // the notice already lies right above it.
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
  // The my tab has to be built first, so it isn't there yet when `pressBack` returns.
  await vi.waitFor(() => expect(pages()).toEqual(['Home/My']))
  expect(exitApp).not.toHaveBeenCalled()
  pressBack()
  expect(exitApp).toHaveBeenCalledOnce()
})

// The field always shows "42". It counts as an entry if the text before was different and its card
// is still in the document: '' asks, '42' doesn't, and neither does a card that is gone.
test.each<[string, string, Element, boolean]>([
  ['the user has entered something', '', card, true],
  ['a field shows what it did before', '42', card, false],
  ['a colleague has done it, and the form is gone', '', { isConnected: false } as Element, false],
])('back asks before a form is lost, or doesn’t: %s', async (_, before, card, asks) => {
  await openPage('/pages/Home/Setting')
  topPage.value!.touched.set(field, { before, card })
  pressBack()
  expect(question.value?.message).toBe(asks ? '已填写的内容不会保留，确定离开？' : undefined)
  expect(pages()).toEqual(asks ? ['Home/index', 'Home/Setting'] : ['Home/index'])
  question.value?.answer(true)
  await vi.waitFor(() => expect(pages()).toEqual(['Home/index']))
})

test('a press of the back key right after something has closed does not count', async () => {
  let now = performance.now()
  const clock = vi.spyOn(performance, 'now').mockImplementation(() => now)
  await openPage('/pages/Home/MsgList')
  await openPage('/pages/Home/Setting')
  // 400 ms is just more than the 350 ms during which a press is ignored after a close. The clock
  // then stands still, so the second press comes 0 ms after the first and doesn't count.
  now += 400
  pressBackKey()
  pressBackKey()
  expect(pages()).toEqual(['Home/index', 'Home/MsgList'])
  await openPage('/pages/Home/Setting')
  now += 400
  await goBack() // by itself, as after a success
  pressBackKey()
  expect(pages()).toEqual(['Home/index', 'Home/MsgList'])
  now += 400
  pressBackKey()
  expect(pages()).toEqual(['Home/index'])
  clock.mockRestore()
})

test('at the login, the back key leaves the pages below open', async () => {
  await openPage('/pages/Home/MsgList')
  await openLogin()
  pressBack()
  // There are pages below the login, so the app is only hidden. Leaving it would lose them.
  expect(hideApp).toHaveBeenCalledOnce()
  expect(pages()).toEqual(['Home/index', 'Home/MsgList', 'Login/index'])
})

test('who stops a page that a notification opens doesn’t uncover what he is sending', async () => {
  await openPage('/pages/Home/MsgList')
  const done = showBusy()
  void openPage('/pages/Home/NewsList')
  // One press stops one thing: the loading page goes first, and the mask of the request that is
  // being sent stays.
  pressBack()
  expect([isOpening.value, shownMasks.value.length]).toEqual([false, 1])
  done()
})

test.each<[string, () => unknown]>([
  ['a page loads', () => void openPage('/pages/Home/NewsList')],
  ['the platform is asked whether one may open', () => showBusy()],
])('while %s from a tab, the back key stops the waiting', async (_, wait) => {
  // Calls to the mock add up over the tests, and each of these two cases ends with one.
  vi.mocked(exitApp).mockClear()
  wait()
  pressBack()
  expect([isOpening.value, shownMasks.value.length]).toEqual([false, 0])
  expect(exitApp).not.toHaveBeenCalled()
  expect(pages()).toEqual(['Home/index'])
  pressBack()
  expect(exitApp).toHaveBeenCalledOnce()
})

test('while a step is on its way there is no way back, and a notification waits, until it or the session ends', async () => {
  vi.stubGlobal('document', { activeElement: null })
  await openPage('/pages/Home/MsgList')
  const free = waitWithUser()
  const opened = untilFree().then(() => pages())
  pressBack()
  expect([pages().length, isWaiting.value, currentToast.value?.text]).toEqual([2, true, '正在处理，请稍候'])
  const asked = ask('是否确认提交？')
  expect(isWaiting.value, 'its own question can be answered').toBe(false)
  // The question is refused before the stack looks at the waiting again, so the step is still on
  // its way afterwards.
  pressBack()
  expect([await asked, isWaiting.value]).toEqual([false, true])
  free()
  expect(await opened).toHaveLength(2)
  // Nobody ends this wait. Opening the login has to do it, or the user couldn't log in.
  waitWithUser()
  await openLogin()
  expect(isWaiting.value).toBe(false)
  vi.unstubAllGlobals()
})
