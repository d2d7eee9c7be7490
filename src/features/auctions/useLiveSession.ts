import { computed, onScopeDispose, ref, shallowRef, watch } from 'vue'
import { auctionApi } from '@/api/auctionApi'
import { quietly } from '@/api/commandModule'
import { ignoreRefusal } from '@/api/httpRequest'
import type { AuctionHallMessage, LivePrice, LiveSession } from '@/api/records/auction'
import { isOffline } from '@/device/network'
import { onPageShow } from '@/shell/page'
import { debugLog } from '@/util/log'
import { SocketClient } from '@/util/socketClient'
import { uuid } from '@/util/uuid'
import { sessionStatus } from './status'

const { waits, runs, paused, passing, dealt, changing, ending } = sessionStatus
/** Bids come, or may come again without warning. */
const HEARD: readonly (number | undefined)[] = [runs, paused, changing, ending]

/** How long after a failure the next try begins, and how long one may take until another is made beside it. */
const RETRY = 2000
const PATIENCE = 8000
/** How long an answer counts that has found nothing new after the time has run out. */
const PAUSE = 1000
/** Who has not counted for so long has slept. */
const SLEEP = 5000

const liveFields = ({
  status,
  realEndTime,
  lookerCount,
  signUpCount,
  bidPriceCount,
}: LiveSession | AuctionHallMessage): Partial<LiveSession> => ({
  status,
  realEndTime,
  lookerCount,
  signUpCount,
  bidPriceCount,
})

/** What a text of the socket says, where it is a record. */
function readMessage(text: string): AuctionHallMessage | undefined {
  try {
    const message: unknown = JSON.parse(text)
    return message && typeof message === 'object' ? (message as AuctionHallMessage) : undefined
  } catch {
    return undefined
  }
}

/**
 * Something that the platform is asked for until it answers. `repeat` is called again and again; `isDue`: the last
 * answer has run out. What the user asks for himself is asked aloud: he hears of a failure.
 */
function question(send: (api: typeof auctionApi) => Promise<void>) {
  const isOpen = ref(false)
  const hasFailed = ref(false)
  let latest = 0
  let notBefore = 0

  async function ask(aloud = false): Promise<void> {
    const mine = ++latest
    const settle = (open: boolean, wait: number) => {
      if (mine === latest) [isOpen.value, notBefore] = [open, performance.now() + wait]
    }
    settle(true, PATIENCE)
    if (aloud) hasFailed.value = false
    try {
      await send(aloud ? auctionApi : quietly(auctionApi))
      hasFailed.value = false
      settle(false, PAUSE)
    } catch (reason) {
      hasFailed.value = true
      settle(true, RETRY)
      ignoreRefusal(reason)
    }
  }

  return {
    isOpen,
    hasFailed,
    ask,
    repeat: (isDue = false): unknown => (isOpen.value || isDue) && performance.now() >= notBefore && ask(),
  }
}

/**
 * One session as bidders follow it: its state by the platform's clock, and the live prices of its lots, or of the one
 * that is named. It stays true by itself. A socket tells of each bid, and is replaced when it is lost; when the time has
 * run out, the platform is asked every second until it knows what comes next.
 *
 * `ended` hears when the user has watched the session end with a deal.
 */
export function useLiveSession(id: string, { dishId, ended }: { dishId?: number; ended?: () => unknown } = {}) {
  const session = shallowRef<LiveSession>()
  /** by the lots' ids; whose price isn't there, nobody knows it yet */
  const prices = shallowRef<Readonly<Record<number, LivePrice | undefined>>>({})
  /** ms until the bidding begins or ends, in whole seconds, once the platform has told the time */
  const remaining = ref<number>()
  /** Each bid is heard of, and none has been missed. Else the price may be an old one. */
  const isLive = ref(false)

  const lots = computed(() =>
    (session.value?.auctionDishList ?? []).filter(({ id }) => dishId === undefined || id === dishId),
  )
  const status = computed(() => session.value?.status)
  const isCounting = computed(() => status.value === waits || status.value === runs)
  const isDue = () => status.value === passing || (isCounting.value && !remaining.value)

  // The phone's clock may be wrong: time is what the platform has told, 0 where it has not, and what has passed since.
  let toldTime = 0
  let toldAt = 0
  const serverNow = () => toldTime + performance.now() - toldAt

  /** What took longest to arrive tells the least. */
  function tellTime(time: number): void {
    if (!toldTime || time > serverNow()) [toldTime, toldAt] = [time, performance.now()]
  }

  function countDown(): void {
    const { beginTime = 0, realEndTime = 0 } = session.value ?? {}
    const left = (status.value === waits ? beginTime : realEndTime) - serverNow()
    remaining.value = toldTime ? Math.max(0, Math.ceil(left / 1000) * 1000) : undefined
  }

  // What the platform said later stands. Of answers their time tells which that is. Messages come in their order; how
  // many have come while an answer was awaited tells whether it is older: its time is that of its sending, and a bid
  // may have come since it was made.
  let stateTime = 0
  const priceTimes: Record<number, number> = {}
  const heard = { states: 0, prices: {} as Record<number, number> }
  /** the last status whose consequences have been drawn */
  let followed: number | undefined
  /** the number of the socket's connection, 0 while there is none */
  let line = 0
  let isClosed = false

  function setState(next: LiveSession, time: number): void {
    tellTime(time)
    session.value = next
    countDown()
  }

  const stateQuestion = question(async api => {
    const { states } = heard
    const { data, timeStamp = 0 } = await api.query_auction_detail({ id })
    if (isClosed || timeStamp < stateTime) return
    if (!data) throw '' // Nobody has a session with this id, or not yet.
    stateTime = timeStamp
    setState(heard.states > states ? { ...data, ...liveFields(session.value!) } : data, timeStamp)
    connect()
    const before = followed
    followed = status.value
    if (before === undefined || followed === before) return
    void priceQuestion.ask()
    if (followed === dealt) ended?.()
  })

  const setPrice = (id: number, price: LivePrice): void => {
    prices.value = { ...prices.value, [id]: { ...prices.value[id], ...price } }
  }

  async function askPrice(api: typeof auctionApi, id: number): Promise<void> {
    const messages = heard.prices[id]
    const { data, timeStamp = 0 } = await api.query_auction_session_bid_price({ dishId: id })
    if (heard.prices[id] !== messages || timeStamp < (priceTimes[id] ?? 0)) return
    priceTimes[id] = timeStamp
    setPrice(id, data ?? {})
  }

  const priceQuestion = question(async api => {
    const lineBefore = line
    await Promise.all(lots.value.map(({ id }) => askPrice(api, id)))
    if (line && line === lineBefore) isLive.value = true
  })
  watch(
    () => lots.value.map(({ id }) => id).join(),
    () => void priceQuestion.ask(),
  )

  async function refresh(aloud = false): Promise<void> {
    await Promise.all([stateQuestion.ask(aloud), priceQuestion.ask()])
  }

  let lastTick = Date.now()
  const ticking = setInterval(() => {
    if (Math.abs(Date.now() - lastTick) > SLEEP) wakeUp()
    lastTick = Date.now()
    countDown()
    if (line && isOffline()) hangUp()
    connect()
    if (!session.value) return
    stateQuestion.repeat(isDue())
    priceQuestion.repeat()
  }, 250)

  function hear({ data }: MessageEvent<string>): void {
    if (!data || data === 'pong') return
    const message = readMessage(data)
    if (!message) return debugLog('auctions/useLiveSession', data)
    const { auctionSessionId, serverTime, curPrice, recordList } = message
    if (session.value && String(auctionSessionId) === String(session.value.id)) {
      heard.states++
      setState({ ...session.value, ...liveFields(message) }, serverTime)
      // A message tells that it is over, but not who has won.
      if (status.value !== followed) void stateQuestion.ask()
    }
    const lot = lots.value.find(({ id }) => String(id) === String(message.dishId))
    if (lot) {
      heard.prices[lot.id] = (heard.prices[lot.id] ?? 0) + 1
      setPrice(lot.id, { curPrice, recordList })
    }
  }

  let socket: SocketClient | undefined
  let lines = 0
  let nextTry = 0
  const tryAfter = (wait: number) => {
    nextTry = performance.now() + wait
  }

  /** One socket at a time, as long as there is something to hear. */
  function connect(): void {
    if (line || isOffline() || !HEARD.includes(status.value) || performance.now() < nextTry) return
    tryAfter(PATIENCE)
    if (socket) void refresh() // Until one opens, questions have to do.
    socket?.close()
    socket = new SocketClient(hear, `/auction/hall?userId=${session.value!.auctionSessionCode}-${uuid()}`, news => {
      line = news === 'open' ? ++lines : 0
      isLive.value = false
      if (line)
        void refresh() // Bids may have been missed, and the end may have moved.
      else tryAfter(news === 'gone' ? RETRY : PATIENCE)
    })
    socket.connect()
  }

  /** A line that has died without a word would look alive for a while. The next try begins at once. */
  function hangUp(): void {
    ;[line, nextTry] = [0, 0]
    isLive.value = false
    socket?.close()
  }

  /** While the phone slept, its count of time stood still, and the line may have died. */
  function wakeUp(): void {
    hangUp()
    toldTime = 0
    countDown()
  }

  onPageShow(cause => {
    if (cause === 'foreground') wakeUp()
    void refresh(true)
  })
  onScopeDispose(() => {
    isClosed = true
    session.value = undefined
    clearInterval(ticking)
    socket?.close()
  })

  /** the lot that is named, and its price */
  const lot = computed(() => (dishId === undefined ? undefined : lots.value[0]))
  const price = computed(() => lot.value && prices.value[lot.value.id])

  const stateOf = (data: typeof session | typeof price, { hasFailed }: typeof stateQuestion) =>
    computed(() => (data.value ? 'loaded' : hasFailed.value ? 'failed' : 'loading'))
  return {
    session,
    lot,
    price,
    prices,
    remaining,
    isLive,
    refresh,
    /** until the platform has answered, however often it takes */
    isAskingPrice: priceQuestion.isOpen,
    // What `CardState` shows meanwhile, of the session and of the price alone.
    state: stateOf(session, stateQuestion),
    priceState: stateOf(price, priceQuestion),
    reload: () => refresh(true),
  }
}
