import { afterEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'
import type { useLiveSession } from './useLiveSession'

const said: string[] = []
const page = {}
vi.mock('@/shell/page', () => ({ openPageOf: () => page, onPageClose: () => {}, onPageShow: () => {} }))
vi.mock('@/shell/stack', () => ({ topPage: { value: page } }))
vi.mock('@/shell/feedback', () => ({
  toast: (text: string) => said.push(text),
  tell: async (text: string) => said.push(text),
}))

const never = new Promise<never>(() => {})
const platform = { check: never as Promise<unknown>, bid: never }
vi.mock('@/api/auctionApi', () => ({
  auctionApi: { check_auction_session_bid_price: () => platform.check, auction_session_bid_price: () => platform.bid },
}))
const { useBid } = await import('./useBid')

afterEach(() => vi.useRealTimers())

test.each([
  ['check', never, '请求超时, 请刷新重试', false],
  ['bid', Promise.resolve({ data: { type: 0 } }), expect.stringContaining('出价可能已经生效'), true],
])('a silent platform keeps nobody from bidding until the end: %s', async (_, check, text, isUnsure) => {
  vi.useFakeTimers()
  said.length = 0
  platform.check = check
  const refresh = vi.fn()
  const live = { lot: ref({ id: 9 }), price: ref(), isAskingPrice: ref(false), refresh } as unknown as ReturnType<
    typeof useLiveSession
  >
  const bid = useBid(live)
  void bid.submit()
  await vi.advanceTimersByTimeAsync(5000)
  expect(bid.busy.value).toBe(true)
  await vi.advanceTimersByTimeAsync(6000)
  expect(said).toEqual([text])
  expect(bid.busy.value).toBe(false)
  // What may have counted is looked up before the next one.
  expect([bid.isUnsure.value, refresh.mock.calls.length]).toEqual([isUnsure, Number(isUnsure)])
})
