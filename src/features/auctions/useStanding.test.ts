/*
 * Tests when `useStanding` asks the platform how the bidder stands, and when it shows or withholds
 * the answer. A hand-made live session of plain refs takes the place of `useLiveSession`; changing
 * its price or `isLive` triggers a question. The mocked API takes its replies from the queue
 * `answers` and counts the calls in `asked`. The second test relies on the first having emptied
 * that queue, so that its questions fail.
 */
import { expect, test, vi } from 'vitest'
import { effectScope, nextTick, ref } from 'vue'
import type { useLiveSession } from './useLiveSession'

const [OUTBID, LEADS] = [1, 2]
/** the platform's answers, one after another; undefined: there is none */
const answers: (number | undefined)[] = []
let asked = 0
vi.mock('@/api/commandModule', () => ({ quietly: (api: unknown) => api }))
vi.mock('@/api/auctionApi', () => ({
  auctionApi: {
    async page_auction_compete_bid_price() {
      asked++
      const status = answers.shift()
      if (!status) throw '网络错误'
      return { data: { list: [{ dishCode: 'P1', status }] } }
    },
  },
}))
const { useStanding } = await import('./useStanding')

test('a bidder reads how he stands after a lost answer, too, and as long as the price is the same', async () => {
  vi.useFakeTimers()
  const [price, isLive] = [ref({ curPrice: 3000 }), ref(true)]
  const live = { session: ref({ status: 3 }), lot: ref({ id: 9, dishCode: 'P1' }), price, isLive }
  // In order: the first question is lost, its retry after 5 s finds the lead, the question at the
  // socket's break is lost, and the one after the new price finds the bid beaten.
  answers.push(undefined, LEADS, undefined, OUTBID)
  const standing = useStanding(live as unknown as ReturnType<typeof useLiveSession>)
  const after = async (ms: number) => {
    // Lets the watcher send its question before the clock moves.
    await nextTick()
    await vi.advanceTimersByTimeAsync(ms)
    return standing.value
  }
  expect(await after(0)).toBe('')
  expect(await after(5000)).toBe('领先')
  isLive.value = false // The socket breaks.
  // That question got no answer, but the price is still 3000, so the known standing holds.
  expect(await after(0)).toBe('领先')
  price.value = { curPrice: 3010 }
  // Read before the watcher has run: the standing belongs to 3000 and is hidden at 3010 at once.
  expect(standing.value).toBe('')
  expect(await after(0)).toBe('淘汰')
  vi.useRealTimers()
})

test('a platform that refuses is asked once in five seconds, however many bids have come, until the page closes', async () => {
  vi.useFakeTimers()
  const price = ref({ curPrice: 3000 })
  const live = { session: ref({ status: 3 }), lot: ref({ id: 9, dishCode: 'P1' }), price, isLive: ref(true) }
  const page = effectScope()
  page.run(() => useStanding(live as unknown as ReturnType<typeof useLiveSession>))
  for (const curPrice of [3010, 3020, 3030]) {
    await vi.advanceTimersByTimeAsync(1000)
    price.value = { curPrice }
  }
  await nextTick()
  // Set back at second 3, after the last bid's question. Of the waiting retries only the newest
  // may ask, at 8, and its own retry follows at 13.
  asked = 0
  await vi.advanceTimersByTimeAsync(10_000)
  expect(asked).toBe(2)
  page.stop()
  await vi.advanceTimersByTimeAsync(10_000)
  // The retry due at 18 still fires, but closing the page has made it outdated.
  expect(asked).toBe(2)
  vi.useRealTimers()
})
