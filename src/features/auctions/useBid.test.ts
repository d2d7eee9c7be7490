/*
 * Drives `useBid` against a faked platform and shell. A test sets the answer to the check in
 * `platform.check`, submits a bid, and then reads `dialogs`, `said` and the calls of
 * `platform.bid` to see what the user was asked and told, and what was sent. These are shared, so
 * the lists and calls are emptied before each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { nextTick, type Ref, ref } from 'vue'
import type { useLiveSession } from './useLiveSession'

const said: string[] = []
const dialogs: { message: string; answer: (yes: boolean) => void }[] = []
const page = {}
vi.mock('@/shell/page', () => ({ openPageOf: () => page, onPageClose: () => {}, onPageShow: () => {} }))
vi.mock('@/shell/stack', () => ({ topPage: { value: page }, isOpening: {} }))
const currentToast: { value?: string } = {}
vi.mock('@/shell/feedback', () => ({
  currentToast,
  dialogs,
  // Stays open until a test calls `answer` on the dialog.
  ask: (message: string) => new Promise(answer => dialogs.push({ message, answer })),
  toast: (text: string) => said.push((currentToast.value = text)),
  waitWithUser: () => () => {},
  tell: async (text: string) => said.push(text),
}))

/**
 * Never settles, so only the time limit in `useBid` can end a bid that was sent.
 */
const never = new Promise<never>(() => {})
const platform = { check: never as Promise<unknown>, bid: vi.fn(() => never) }
vi.mock('@/api/auctionApi', () => ({
  auctionApi: {
    // Read at the time of the call, so each test can put its own answer into `platform.check`.
    check_auction_session_bid_price: () => platform.check,
    auction_session_bid_price: platform.bid,
  },
}))
/**
 * Loaded only now, because the mock factories read `dialogs`, `currentToast` and `platform`, which
 * must exist by then.
 */
const { useBid } = await import('./useBid')

/** A lot that is being bid on. */
function lotAt(curPrice: number, publicityStartPrice = 0) {
  // Real refs, so that the watch in `useBid` reacts. A curPrice of 0 means that nobody has bid
  // yet.
  return {
    session: ref({ status: 3, publicityStartPrice }),
    lot: ref({ id: 9, priceRange: 10, startPrice: 1000, weightUnit: '吨' }),
    price: ref({ curPrice }),
    isAskingPrice: ref(false),
    refresh: vi.fn(),
  } as unknown as ReturnType<typeof useLiveSession>
}

beforeEach(() => {
  said.length = 0
  dialogs.length = 0
  platform.bid.mockClear()
})
afterEach(() => vi.useRealTimers())

test('the question of the platform stays while others bid, and who confirms it bids', async () => {
  platform.check = Promise.resolve({ data: { type: 1, msg: '您的出价已领先，是否继续出价？' } })
  const live = lotAt(3000)
  const bid = useBid(live)
  bid.type('3500')
  void bid.submit()
  await vi.waitFor(() => expect(dialogs).toHaveLength(1))
  Object.assign(live.price.value!, { curPrice: 3010 })
  dialogs[0].answer(true)
  await vi.waitFor(() => expect(platform.bid).toHaveBeenCalledWith({ dishId: 9, price: 3500 }))
  expect(said).toEqual([])
})

// The step is 10, so at a price of 15 a bid of 25 is just the next step and raises no question.
// With type 1 the platform's own question ends the text. A hidden start price leaves nothing to
// compare with, so the first bid there is named whatever its size.
test.each<[string, string, number, number, string | undefined, number?]>([
  ['usual', '2600', 2550, 0, undefined],
  ['one step from a low price', '25', 15, 0, undefined],
  ['ten times the price', '25500', 2550, 0, '当前价2,550.00元/吨，您出价25,500.00元/吨。是否确认出价？'],
  ['ten times the price, by who leads', '25500', 2550, 1, '当前价2,550.00元/吨，您出价25,500.00元/吨。继续？'],
  [
    'a first one of ten times the start price',
    '10000',
    0,
    0,
    '起拍价1,000.00元/吨，您出价10,000.00元/吨。是否确认出价？',
  ],
  ['a first one on a hidden start price', '90000', 0, 0, '您出价90,000.00元/吨。是否确认出价？', 1],
  ['a later one there', '2600', 2550, 0, undefined, 1],
])('a bid far above what stands is asked about: %s', async (_, text, curPrice, type, question, isHidden) => {
  platform.check = Promise.resolve({ data: { type, msg: '继续？' } })
  const bid = useBid(lotAt(curPrice, isHidden))
  bid.type(text)
  void bid.submit()
  // Either a dialog opens or the bid goes out, never both.
  await vi.waitFor(() => expect(dialogs.length + platform.bid.mock.calls.length).toBe(1))
  expect(dialogs[0]?.message).toBe(question)
})

// A step up starts from the higher of typed and current price, so 2900 leads to 3010. A step down
// starts from the typed price.
test.each([
  ['', 1, '3010'],
  ['2900', 1, '3010'], // Others have bid more meanwhile.
  ['3200', 1, '3210'],
  ['3200', -1, '3190'],
])('from %j a step of %d leads to %s', (typed, way, result) => {
  const bid = useBid(lotAt(3000))
  bid.type(typed)
  bid.step(way as 1 | -1)
  expect(bid.entered.value).toBe(result)
})

test('a field that the user has emptied stays so when the price is read again', async () => {
  const live = lotAt(0)
  const { entered, type } = useBid(live)
  type('')
  for (const isAsking of [true, false]) {
    ;(live.isAskingPrice as Ref<boolean>).value = isAsking
    // Without a tick in between, the watch would compare false with false and not run.
    await nextTick()
  }
  expect(entered.value).toBe('')
})

test('an empty bid is none', async () => {
  await useBid(lotAt(3000)).submit()
  expect(said).toEqual(['请输入出价'])
})

test('a silent platform keeps nobody from bidding until the end', async () => {
  vi.useFakeTimers()
  platform.check = Promise.resolve({ data: { type: 0 } })
  const live = lotAt(3000)
  const bid = useBid(live)
  bid.type('3500')
  void bid.submit()
  // Still within the limit of 10 seconds; the next 6 go beyond it.
  await vi.advanceTimersByTimeAsync(5000)
  expect(bid.busy.value).toBe(true)
  await vi.advanceTimersByTimeAsync(6000)
  expect(said).toEqual([expect.stringContaining('出价可能已经生效')])
  expect(bid.busy.value).toBe(false)
  expect(live.refresh).toHaveBeenCalledOnce() // What may have counted is looked up.
})
