/*
 * Runs `useLiveSession` against an imitation of the platform, its socket and the phone, on a fake
 * clock. `platform` is the shared state: the mocked API, network and page read it when they are
 * asked, and the cases replace it at given seconds. `sockets` collects the callbacks of the
 * connections, so that a case can open or break one or send a message through it. The table
 * compares the full list of what a bidder sees and when; the longer tests count price questions in
 * `asked`. `beforeEach` resets this state, because it outlives a test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, watch } from 'vue'
import { inForm } from '@/api/inForm'
import type { SocketState } from '@/util/socketClient'

/** The platform's clock at the start. The phone believes that it is 1970. */
const START = 1_800_000_000_000
/**
 * `performance.now()` starts at 0 with the fake timers and stands still while the phone sleeps, so
 * `slept` is added: after 10 s awake and 45 s asleep the platform is 55 s past START.
 */
const clock = () => START + performance.now() + platform.slept * 1000

/**
 * A session of one lot, as the platform has it. Times are seconds from the start; `delay` is how long its answers take,
 * `slept` how long the phone has stood still.
 */
const first = {
  status: 3,
  begins: 0,
  ends: 60,
  price: 100,
  delay: 0,
  slept: 0,
  isDown: false,
  isOffline: false,
  /** whether no other page is above this one */
  isTop: true,
}
/**
 * Replaced by a copy at a change and not written to, so that `first` can be put back before the
 * next test.
 */
let platform = first
/** how often each lot's price was asked for */
let asked: Record<number, number> = {}
let sockets: { hear: (message: { data: string }) => void; tell: (state: SocketState) => void }[] = []

async function answer(tell: () => object) {
  // Read when the question is asked, and kept for its answer. With a delay of 60 set at 4.9 and
  // taken back at 5.1, the question of second 5 hangs; the one repeated after PATIENCE (8 s), at
  // 13, is answered at once.
  const { delay, isDown } = platform
  // The data is read before the wait but stamped after it, so a slow answer carries old data under
  // a new time. Asked at 1 with a delay of 3, it still says price 100 at 4, although a message has
  // told 120 at 2.
  const data = tell()
  if (delay) await new Promise(resolve => setTimeout(resolve, delay * 1000))
  if (isDown) throw '网络错误'
  return { code: 200, mess: '', data, timeStamp: clock() }
}

/**
 * The default is evaluated at each call, so answers and messages tell the state of their own
 * moment.
 */
const stateNow = ({ status, ends } = platform) => ({ status, realEndTime: START + ends * 1000 })

vi.mock('@/device/network', () => ({ isOffline: () => platform.isOffline }))
vi.mock('@/shell/page', () => ({
  usePage: () => ({
    // A getter, because the composable keeps the page object and looks at `isTop` again at every
    // tick.
    get isTop() {
      return platform.isTop
    },
  }),
  // Shows the page at once, so the first questions are sent during the call of `useLiveSession`,
  // before a timer has run.
  onPageShow: (show: (cause: string) => void) => show('open'),
}))
vi.mock('@/api/commandModule', () => ({ quietly: (api: unknown) => api }))
vi.mock('@/api/auctionApi', () => ({
  auctionApi: {
    query_auction_detail: () =>
      // The record may have no id: messages belong to the session that the page was opened with.
      answer(() => ({
        auctionSessionCode: 'A7',
        beginTime: START + platform.begins * 1000,
        auctionDishList: [{ id: 8 }, { id: 9 }],
        ...stateNow(),
      })),
    async query_auction_session_bid_price({ dishId }: { dishId: number }) {
      // Counted before the refusal and the wait, so refused, lost and slow questions are in the
      // number too.
      asked[dishId] = (asked[dishId] ?? 0) + 1
      if (dishId === 8) throw '暂不公开'
      // A price of 0 stands for none: the answer then comes without `curPrice`, which the table
      // notes as 'price none'.
      return answer(() => (platform.price ? { curPrice: platform.price } : {}))
    },
  },
}))
vi.mock('@/util/socketClient', () => ({
  SocketClient: class {
    constructor(hear: never, _: string, tell: never) {
      sockets.push({ hear, tell })
    }
    /**
     * Opens nothing. The connection counts as open only when a test tells 'open', so the time
     * before that can be tested as well.
     */
    connect() {}
    close() {}
  },
}))
const { useLiveSession } = await import('./useLiveSession')
await inForm('hallMessage', {}) // loads the forms of all answers

beforeEach(() => {
  // The phone's date is far from START, so a countdown by the phone's own clock would go wrong
  // here. `performance.now()` starts at 0 too and can be read as the time within the case.
  vi.useFakeTimers({ now: 0 })
  platform = first
  sockets = []
  asked = {}
})
afterEach(() => vi.useRealTimers())

/** What changes on the platform, silently or by a message of the socket, or what becomes of the socket itself. */
type Event = Partial<typeof first> | { message: object } | { text: string } | SocketState

/** What happens at which second, and what a bidder sees at which: the status, the price, the notice of the deal. */
test.each<[string, [number, Event][], string[]]>([
  [
    "begins by the platform's clock",
    [
      [0, { status: 2, begins: 5 }],
      [4.9, { status: 3 }],
    ],
    ['status 2 at 0', 'price 100 at 0', 'status 3 at 5'],
  ],
  [
    'waits through the count to the deal',
    [
      [0, { ends: 5 }],
      [4.9, { status: 8 }],
      [7.9, { status: 10 }],
    ],
    ['status 3 at 0', 'price 100 at 0', 'status 8 at 5', 'status 10 at 8', 'notice at 8'],
  ],
  ['no notice of an old deal', [[0, { status: 10 }]], ['status 10 at 0', 'price 100 at 0']],
  [
    'tells of the deal once, too, when a message brings the end first',
    [
      [3, { status: 10, price: 140 }],
      [3, { message: { curPrice: 100 } }],
      [4, { message: {} }],
    ],
    ['status 3 at 0', 'price 100 at 0', 'status 10 at 3', 'notice at 3', 'price 140 at 3'],
  ],
  [
    'an announced end stays against answers that come late to know it',
    [
      [3, { message: { status: 10 } }],
      [6.5, { status: 10 }],
    ],
    ['status 3 at 0', 'price 100 at 0', 'status 10 at 3', 'notice at 7'],
  ],
  [
    'a bid in the last second moves the end',
    [
      [0, { status: 8, ends: 5 }],
      [4.9, { status: 3, ends: 20 }],
      [19.9, { status: 9 }],
    ],
    ['status 8 at 0', 'price 100 at 0', 'status 3 at 5', 'status 9 at 20'],
  ],
  ['leaves alone what is no record', [[2, { text: 'null' }]], ['status 3 at 0', 'price 100 at 0']],
  [
    'asks until the line is back',
    [
      [0, { ends: 5 }],
      [1, 'open'],
      [4, { isDown: true }],
      [5, { status: 9 }],
      [12, { isDown: false }],
    ],
    ['status 3 at 0', 'price 100 at 0', 'live at 1', 'status 9 at 13'],
  ],
  [
    "doesn't wait for an answer for ever",
    [
      [0, { ends: 5 }],
      [1, 'open'],
      [4.9, { delay: 60 }],
      [5.1, { delay: 0, status: 9 }],
    ],
    ['status 3 at 0', 'price 100 at 0', 'live at 1', 'status 9 at 13'],
  ],
  [
    'an answer from before the connection broke is followed by one of now',
    [
      [1, { delay: 4 }],
      [1, 'open'],
      [1.5, { delay: 0 }],
      [2, 'gone'],
      [4.7, 'open'],
    ],
    ['status 3 at 0', 'price 100 at 0', 'live at 5', 'old at 5', 'live at 6'],
  ],
  [
    'a late answer brings no old price or state back',
    [
      [1, { delay: 3 }],
      [1, 'open'],
      [1, { delay: 0, status: 5, price: 120 }],
      [2, { message: {} }],
    ],
    ['status 3 at 0', 'price 100 at 0', 'status 5 at 2', 'price 120 at 2', 'live at 2'],
  ],
  [
    'a bid moves the end',
    [
      [0, { ends: 5 }],
      [4, { ends: 20, price: 110 }],
      [4, { message: { curPrice: 110, realEndTime: START + 20_000 } }],
      [19.9, { status: 9 }],
    ],
    ['status 3 at 0', 'price 100 at 0', 'price 110 at 4', 'status 9 at 20'],
  ],
  [
    "another lot's price is not this one's",
    [[1, { message: { dishId: 8, curPrice: 5 } }]],
    ['status 3 at 0', 'price 100 at 0'],
  ],
  [
    'a lost socket is replaced, and what was missed is read',
    [
      [1, 'open'],
      [2, 'gone'],
      [4.5, { price: 130 }],
      [5, 'open'],
    ],
    ['status 3 at 0', 'price 100 at 0', 'live at 1', 'old at 2', 'price 130 at 5', 'live at 5'],
  ],
  [
    'a price that was annulled is gone',
    [
      [1, { price: 0 }],
      [1, 'open'],
    ],
    ['status 3 at 0', 'price 100 at 0', 'price none at 1', 'live at 1'],
  ],
  [
    'where no socket opens, questions have to do',
    [
      [1, 'gone'],
      [2, { price: 130 }],
      [3, 'gone'],
      [4, { price: 140 }],
    ],
    ['status 3 at 0', 'price 100 at 0', 'price 130 at 3', 'price 140 at 5'],
  ],
  [
    'a phone without a network knows no price, and asks when it is back',
    [
      [1, 'open'],
      [2, { isOffline: true, isDown: true }],
      [11, { isOffline: false, isDown: false, price: 130 }],
      [11.5, 'open'],
    ],
    ['status 3 at 0', 'price 100 at 0', 'live at 1', 'old at 2', 'price 130 at 11', 'live at 12'],
  ],
  [
    'a connection that has broken below another page is no longer there after the return',
    [
      [1, 'open'],
      [2, { isTop: false, isOffline: true }],
      [4, { isOffline: false }],
      [5, { isTop: true }],
      [6, 'open'],
    ],
    ['status 3 at 0', 'price 100 at 0', 'live at 1', 'old at 2', 'live at 6'],
  ],
  [
    'a phone that has slept knows neither time nor price',
    [
      [1, 'open'],
      [10, { slept: 45, price: 130 }],
      [14.9, { status: 9 }],
    ],
    ['status 3 at 0', 'price 100 at 0', 'live at 1', 'old at 10', 'price 130 at 10', 'status 9 at 15'],
  ],
])('%s', async (_, events, expected) => {
  const seen: string[] = []
  // Rounds to whole seconds, because ticks come every 250 ms and events fall between seconds:
  // 'open' told at 11.5 is noted as 'live at 12'. The replacement removes the double space that an
  // empty value leaves.
  const note = (what: string, value: unknown = '') =>
    value !== undefined && seen.push(`${what} ${value} at ${Math.round(performance.now() / 1000)}`.replace('  ', ' '))
  // Changes at second 0 are in force before the session is created, so the first answer already
  // has them. The others happen while it runs.
  const [silent, later] = [events.filter(([at]) => !at), events.filter(([at]) => at)]
  for (const [, change] of silent) platform = { ...platform, ...(change as object) }

  const scope = effectScope()
  scope.run(() => {
    const { session, price, isLive } = useLiveSession('7', { dishId: 9, ended: () => note('notice') })
    // These watchers are synchronous, so that each change is noted at its moment and in its order;
    // batched ones would merge changes that follow each other directly.
    watch(
      () => session.value?.status,
      status => note('status', status),
      { flush: 'sync' },
    )
    watch(isLive, live => note(live ? 'live' : 'old'), { flush: 'sync' })
    watch(
      () => price.value?.curPrice,
      curPrice => note('price', curPrice ?? 'none'),
      { flush: 'sync' },
    )
  })
  for (const [at, event] of later) {
    // Seconds count from the start of the case, so only the difference to now is passed. Events of
    // the same second advance by 0 and keep their order in the table.
    await vi.advanceTimersByTimeAsync(at * 1000 - performance.now())
    // The newest socket; earlier ones have been replaced.
    const socket = sockets[sockets.length - 1]
    if (typeof event === 'string') socket.tell(event)
    else if ('text' in event) socket.hear({ data: event.text })
    else if ('message' in event) {
      // A message tells the platform's present state unless the case overrides a field. With the
      // price at 140, `{ curPrice: 100 }` makes a message that knows the end but not the last
      // price.
      const message = {
        auctionSessionId: 7,
        dishId: 9,
        curPrice: platform.price,
        recordList: [],
        serverTime: clock(),
        ...stateNow(),
        ...event.message,
      }
      socket.hear({ data: JSON.stringify(message) })
    } else {
      // Nothing is told to the session here: it learns of the change by its next question or by a
      // later message.
      platform = { ...platform, ...event }
      // Moves the date but not `performance.now()`. The jump of 45 s exceeds SLEEP (5 s), so the
      // next tick treats the phone as woken.
      if (event.slept) vi.setSystemTime(Date.now() + event.slept * 1000)
    }
  }
  // Time for whatever should not come, such as a second notice: the list is compared as a whole,
  // so an extra entry fails the case.
  await vi.advanceTimersByTimeAsync(30_000)
  // Disposal clears the ticking interval, which would otherwise be among the timers counted below.
  scope.stop()
  expect(seen).toEqual(expected)
  expect(vi.getTimerCount()).toBeLessThanOrEqual(1) // Only the answer that never comes still waits.
})

test('a price that is refused is asked for less and less often, without the others, until a message brings it', async () => {
  const scope = effectScope()
  const { prices, isLive } = scope.run(() => useLiveSession('7'))!
  await vi.advanceTimersByTimeAsync(1000)
  sockets[0].tell('open')
  await vi.advanceTimersByTimeAsync(60_000)
  // Lot 8 is asked at 0, again at 1 because the socket opens, then after waits of 4, 8, 16 and 32
  // s: at 5, 13, 29 and 61. Lot 9 is answered at 0 and 1 and needs no more.
  expect([asked, isLive.value]).toEqual([{ 8: 6, 9: 2 }, true])

  // Without `auctionSessionId` the message leaves the state of the session alone; only the price
  // of its lot is taken.
  const hear = (message: object) => sockets[0].hear({ data: JSON.stringify({ ...message, serverTime: clock() }) })
  hear({ dishId: 8, curPrice: 5 })
  // Long enough to reach second 93, when lot 8 would be asked again if the message had not closed
  // its question.
  await vi.advanceTimersByTimeAsync(60_000)
  expect([asked, prices.value[8]?.curPrice]).toEqual([{ 8: 6, 9: 2 }, 5])

  // On the page of that lot nothing is outdated either.
  const lot = scope.run(() => useLiveSession('7', { dishId: 8 }))!
  await vi.advanceTimersByTimeAsync(1000)
  sockets[1].tell('open')
  // The price is refused here as well, but a price that is missing doesn't count as outdated, so
  // the open socket is enough.
  expect(lot.isLive.value).toBe(true)
  scope.stop()
})

test('where no socket opens, a slow line gets one question at a time, and none from a page below another', async () => {
  // The end at 600 lies beyond the three minutes of this test, so the countdown doesn't run out in
  // it.
  platform = { ...platform, delay: 3, ends: 600 }
  const scope = effectScope()
  const { isAskingPrice } = scope.run(() => useLiveSession('7', { dishId: 9 }))!
  const answered = vi.fn()
  // Counts the moments when the question closes, not the requests that return.
  watch(isAskingPrice, isAsking => isAsking || answered(), { flush: 'sync' })
  const passMinute = async () => {
    asked = {}
    answered.mockClear()
    for (let second = 0; second < 60; second++) {
      await vi.advanceTimersByTimeAsync(1000)
      // Taken off the list, so that a socket is told 'gone' once; in some seconds there is no new
      // one.
      sockets.pop()?.tell('gone')
    }
    return { asked: asked[9] ?? 0, answered: answered.mock.calls.length }
  }
  const { asked: questions, answered: answers } = await passMinute()
  expect(questions).toBeGreaterThan(9)
  // The last question may still be waiting. Overlapping questions would close together and count
  // as one answer, which would widen the difference.
  expect(questions - answers).toBeLessThanOrEqual(1)

  platform = { ...platform, isTop: false }
  // This minute isn't judged, because a question sent before the page was covered may still be
  // answered in it.
  await passMinute()
  expect(await passMinute()).toEqual({ asked: 0, answered: 0 })
  scope.stop()
})
