import { computed, onScopeDispose, ref, shallowReactive, shallowRef, watch } from 'vue'
import { auctionApi } from '@/api/auctionApi'
import { quietly } from '@/api/commandModule'
import { ignoreRefusal, reasonText } from '@/api/httpRequest'
import { inForm } from '@/api/inForm'
import type { AuctionHallMessage, LivePrice, LiveSession } from '@/api/records/auction'
import { isOffline } from '@/device/network'
import { onPageShow, usePage } from '@/shell/page'
import { debugLog } from '@/util/log'
import { SocketClient } from '@/util/socketClient'
import { uuid } from '@/util/uuid'
import { isOver, sessionStatus } from './status'

const { waits, runs, paused, passing, dealt, changing, ending } = sessionStatus
type Status = number | undefined
/** The statuses in which bids can come at any time. */
const HEARD: readonly Status[] = [runs, paused, changing, ending]

/** Milliseconds from a failure to the next try. */
const RETRY = 2000
/** The longest such time, if tries fail one after another. */
const LONGEST = 32_000
/** After so many milliseconds a slow request gets a second one beside it. */
const PATIENCE = 8000
/** Milliseconds between requests when the time has run out and the platform has no news yet. */
const PAUSE = 1000
/** For so long an announced end stands against answers that don't know it yet. */
const TRUST = 60_000
/** If the countdown has stood still for so many milliseconds, the phone was asleep. */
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

/** The record in a text of the socket, if it has one. */
async function readMessage(text: string): Promise<AuctionHallMessage | undefined> {
  try {
    const { data } = await inForm('hallMessage', { data: JSON.parse(text) as AuctionHallMessage | null })
    return data && typeof data === 'object' ? data : undefined
  } catch {
    return undefined
  }
}

/**
 * A request that is repeated until the platform answers, or until `close` says that the answer came in another way. Call
 * `repeat` regularly; `isDue` says that the last answer is too old. When the user asks, failures are shown; otherwise
 * they are silent.
 */
function question(send: (api: typeof auctionApi) => Promise<void>, waitAfter = (_failures: number) => RETRY) {
  const isOpen = ref(false)
  const hasFailed = ref(false)
  /** why, in the platform's words */
  const reason = ref('')
  let latest = 0
  let notBefore = 0
  let failures = 0

  /** A repeated request keeps its number: whichever of its answers comes first counts. */
  async function ask(aloud = false, mine = ++latest): Promise<void> {
    const settle = (open: boolean, wait: number) => {
      if (mine === latest && isOpen.value) [isOpen.value, notBefore] = [open, performance.now() + wait]
    }
    isOpen.value = true
    notBefore = performance.now() + PATIENCE
    if (aloud) hasFailed.value = false
    try {
      await send(aloud ? auctionApi : quietly(auctionApi))
      hasFailed.value = false
      failures = 0
      settle(false, PAUSE)
    } catch (failure) {
      reason.value = reasonText(failure)
      hasFailed.value = true
      settle(true, waitAfter(++failures))
      ignoreRefusal(failure)
    }
  }

  function close(): void {
    latest++
    failures = 0
    isOpen.value = hasFailed.value = false
  }

  return {
    isOpen,
    hasFailed,
    reason,
    ask,
    close,
    repeat: (isDue = false): unknown => (isOpen.value || isDue) && performance.now() >= notBefore && ask(false, latest),
  }
}

/**
 * A running session for bidders: its status, the time that is left by the platform's clock, and the live prices of all
 * lots, or of the lot `dishId`. It updates itself: a socket reports each bid, and is replaced when it breaks. When the
 * time has run out, it asks the platform every second for the new status.
 *
 * `ended` is called when the session ends with a deal while the user is watching.
 */
export function useLiveSession(id: string, { dishId, ended }: { dishId?: number; ended?: () => unknown } = {}) {
  const page = usePage()
  const session = shallowRef<LiveSession>()
  /** by the ids of the lots; missing while unknown */
  const prices = shallowRef<Readonly<Record<number, LivePrice | undefined>>>({})
  /** ms until the bidding begins or ends, in whole seconds; undefined until the platform has sent its time */
  const remaining = ref<number>()

  const lots = computed(() =>
    (session.value?.auctionDishList ?? []).filter(({ id }) => dishId === undefined || id === dishId),
  )
  const status = computed(() => session.value?.status)
  const isCounting = computed(() => status.value === waits || status.value === runs)
  /** The platform has announced the end, but its last answer doesn't know it yet. */
  let isDoubted = false
  const isDue = () => isDoubted || status.value === passing || (isCounting.value && !remaining.value)

  // The phone's clock may be wrong. So the time is the last one of the platform (0 if there is none), plus what has
  // passed since then.
  let toldTime = 0
  let toldAt = 0
  const serverNow = () => toldTime + performance.now() - toldAt

  /** Takes the time of an answer if it is later than ours: the faster an answer came, the more exact its time is. */
  function tellTime(time: number): void {
    if (!toldTime || time > serverNow()) [toldTime, toldAt] = [time, performance.now()]
  }

  function countDown(): void {
    const { beginTime = 0, realEndTime = 0 } = session.value ?? {}
    const left = (status.value === waits ? beginTime : realEndTime) - serverNow()
    remaining.value = toldTime ? Math.max(0, Math.ceil(left / 1000) * 1000) : undefined
  }

  // Newer data must not be overwritten by older data. Answers are compared by their time. Socket messages arrive in
  // order. If a message has come while an answer was awaited, the answer may be older, because its time is that of
  // sending, not that of reading the data.
  let stateTime = 0
  const priceTimes: Record<number, number> = {}
  const heard = { states: 0, prices: {} as Record<number, number> }
  /** the last status that has been handled */
  let followed: number | undefined
  /** the number of the current connection; 0 while there is none */
  const line = ref(0)
  let isClosed = false
  let overSince = 0

  function setState(next: LiveSession, time: number): void {
    tellTime(time)
    if (isOver(next.status) && !isOver(status.value)) overSince = performance.now()
    session.value = next
    countDown()
  }

  /**
   * Whether an answer says that bids still count, although the platform has just announced the end. A bid in the last
   * second may really have moved the end, if nobody has won yet.
   */
  const isBehind = (next: LiveSession, time: number): boolean =>
    isOver(status.value) &&
    HEARD.includes(next.status) &&
    performance.now() < overSince + TRUST &&
    !(status.value === passing && (next.realEndTime ?? 0) > time)

  const stateQuestion = question(async api => {
    const { states } = heard
    const { data, timeStamp = 0 } = await api.query_auction_detail({ id })
    if (isClosed || timeStamp < stateTime) return
    if (!data) throw '' // There is no session with this id.
    stateTime = timeStamp
    isDoubted = isBehind(data, timeStamp)
    setState(isDoubted || heard.states > states ? { ...data, ...liveFields(session.value!) } : data, timeStamp)
    if (isDoubted) return
    connect()
    const before = followed
    followed = status.value
    if (before === undefined || followed === before) return
    void askPrices()
    if (followed === dealt) ended?.()
  })

  /** the connection on which each price was last told */
  const toldOn = shallowReactive<Record<number, number>>({})
  const setPrice = (id: number, price: LivePrice, on = line.value): void => {
    prices.value = { ...prices.value, [id]: price }
    toldOn[id] = on
  }

  /** Whether the socket is open and no bid was missed. Otherwise the prices may be outdated. */
  const isLive = computed(
    () => !!line.value && lots.value.every(({ id }) => !prices.value[id] || toldOn[id] === line.value),
  )

  async function askPrice(api: typeof auctionApi, id: number): Promise<void> {
    const messages = heard.prices[id]
    const lineBefore = line.value
    const { data, timeStamp = 0 } = await api.query_auction_session_bid_price({ dishId: id })
    if (heard.prices[id] !== messages || timeStamp < (priceTimes[id] ?? 0)) return
    priceTimes[id] = timeStamp
    setPrice(id, data ?? {}, lineBefore)
  }

  /** One for each lot, because the platform may refuse the price of one. That is asked for less and less often. */
  const priceQuestions = new Map<number, ReturnType<typeof question>>()
  function priceQuestion(id: number): ReturnType<typeof question> {
    const known = priceQuestions.get(id)
    if (known) return known
    const added = question(
      api => askPrice(api, id),
      failures => Math.min(RETRY * 2 ** (failures - 1), LONGEST),
    )
    priceQuestions.set(id, added)
    return added
  }
  const askPrices = () => Promise.all(lots.value.map(({ id }) => priceQuestion(id).ask()))
  watch(() => lots.value.map(({ id }) => id).join(), askPrices)

  async function refresh(aloud = false): Promise<void> {
    await Promise.all([stateQuestion.ask(aloud), askPrices()])
  }

  let lastTick = Date.now()
  const ticking = setInterval(() => {
    if (Math.abs(Date.now() - lastTick) > SLEEP) wakeUp()
    lastTick = Date.now()
    countDown()
    if (line.value && isOffline()) hangUp()
    if (!page.isTop) return // Coming back loads everything anew.
    connect()
    if (!session.value) return
    stateQuestion.repeat(isDue())
    // On a slow line the answer from before a break may come after the one of now.
    for (const { id } of lots.value) priceQuestion(id).repeat(!!line.value && toldOn[id] !== line.value)
  }, 250)

  async function hear({ data }: MessageEvent<string>): Promise<void> {
    if (!data || data === 'pong') return
    const message = await readMessage(data)
    if (!message) return debugLog('auctions/useLiveSession', data)
    const { auctionSessionId, serverTime, curPrice, recordList } = message
    if (session.value && String(auctionSessionId) === id) {
      heard.states++
      setState({ ...session.value, ...liveFields(message) }, serverTime)
      // A message says that the session is over, but not who has won.
      if (status.value !== followed) void stateQuestion.ask()
    }
    const lot = lots.value.find(({ id }) => id === message.dishId)
    if (lot) {
      heard.prices[lot.id] = (heard.prices[lot.id] ?? 0) + 1
      setPrice(lot.id, { ...prices.value[lot.id], curPrice, recordList })
      priceQuestion(lot.id).close()
    }
  }

  let socket: SocketClient | undefined
  let lines = 0
  let nextTry = 0
  const tryAfter = (wait: number) => {
    nextTry = performance.now() + wait
  }

  /** Opens a socket if bids can come and none is open. */
  function connect(): void {
    if (line.value || isOffline() || !HEARD.includes(status.value) || performance.now() < nextTry) return
    tryAfter(PATIENCE)
    // Until it is open, ask for the prices, but nothing again whose answer is still awaited.
    if (socket) for (const each of [stateQuestion, ...lots.value.map(({ id }) => priceQuestion(id))]) each.repeat(true)
    socket?.close()
    socket = new SocketClient(hear, `/auction/hall?userId=${session.value!.auctionSessionCode}-${uuid()}`, news => {
      line.value = news === 'open' ? ++lines : 0
      if (line.value)
        void refresh() // Bids may have been missed meanwhile, and the end may have changed.
      else tryAfter(news === 'gone' ? RETRY : PATIENCE)
    })
    socket.connect()
  }

  /** Replaces the socket at once. A dead connection would otherwise look open for a while. */
  function hangUp(): void {
    line.value = nextTry = 0
    socket?.close()
  }

  /** After the phone has slept, the countdown is wrong and the connection may be dead. */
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

  /** the lot `dishId` and its price */
  const lot = computed(() => (dishId === undefined ? undefined : lots.value[0]))
  const price = computed(() => lot.value && prices.value[lot.value.id])

  const ofLot = priceQuestion(dishId ?? 0)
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
    /** true until the platform has answered, even after several tries */
    isAskingPrice: ofLot.isOpen,
    // For `CardState`: the loading state of the session, and that of the price.
    state: stateOf(session, stateQuestion),
    reason: stateQuestion.reason,
    priceState: stateOf(price, ofLot),
    reload: () => refresh(true),
  }
}
