import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { auctionApi } from '@/api/auctionApi'
import { quietly } from '@/api/commandModule'
import type { AuctionHallMessage, LivePrice, LiveSession } from '@/api/records/auction'
import { onPageShow } from '@/shell/page'
import { ignoreRefusal } from '@/util/httpRequest'
import { debugLog } from '@/util/log'
import { SocketClient } from '@/util/socketClient'
import { uuid } from '@/util/uuid'
import { sessionStatus } from './status'

const { waits, runs, passing, dealt } = sessionStatus

/** How long after the socket is lost a new one is tried. */
const RETRY = 3000

const liveFields = ({ status, realEndTime, lookerCount, signUpCount, bidPriceCount }: LiveSession | AuctionHallMessage): Partial<LiveSession> =>
  ({ status, realEndTime, lookerCount, signUpCount, bidPriceCount })

/**
 * One session as bidders follow it: its state by the platform's clock, and the live price of one lot, the first or the one that is named.
 * It stays true by itself. A socket tells of each bid, and is replaced when it is lost; when the time has run out, the platform is asked
 * every second until it knows what comes next.
 *
 * `ended` hears when the user has watched the session end with a deal.
 */
export function useLiveSession(id: string, { dishId, ended }: { dishId?: number; ended?: () => unknown } = {}) {
  const session = shallowRef<LiveSession>()
  const state = ref<'loading' | 'loaded' | 'failed'>('loading')
  /** without it nobody knows the price yet */
  const price = shallowRef<LivePrice>()
  /** ms until the bidding begins or ends */
  const remaining = ref(0)
  const isConnected = ref(false)

  const lotId = computed(() => dishId ?? session.value?.auctionDishList?.[0]?.id)
  const isCounting = computed(() => [waits, runs].includes(session.value?.status as never))

  // The phone's clock may be wrong: time is what the platform has told, and what has passed since.
  let toldTime = 0
  let toldAt = 0
  const serverNow = () => toldTime + performance.now() - toldAt

  /** What took longest to arrive tells the least. */
  function tellTime(time = 0): void {
    if (time > serverNow()) [toldTime, toldAt] = [time, performance.now()]
  }

  function countDown(): void {
    const { status, beginTime = 0, realEndTime = 0 } = session.value ?? {}
    remaining.value = isCounting.value ? Math.max(0, (status === waits ? beginTime : realEndTime) - serverNow()) : 0
  }

  // What was told later stands, whether it came by an answer or by the socket.
  let stateTime = 0
  let priceTime = 0
  let question = 0
  let isAsking = false

  async function loadPrice(): Promise<void> {
    const lot = lotId.value
    if (lot === undefined) return
    try {
      const { data, timeStamp = 0 } = await quietly(auctionApi).query_auction_session_bid_price({ dishId: lot })
      if (!data || lot !== lotId.value || timeStamp < priceTime) return
      priceTime = timeStamp
      price.value = data
    }
    catch (reason) {
      ignoreRefusal(reason)
    }
  }

  async function load(api = auctionApi): Promise<void> {
    const mine = ++question
    isAsking = true
    if (!session.value) state.value = 'loading'
    try {
      const { data, timeStamp = 0 } = await api.query_auction_detail({ id })
      if (mine !== question) return
      if (data) take(data, timeStamp)
      state.value = session.value ? 'loaded' : 'failed'
    }
    catch (reason) {
      if (mine === question && !session.value) state.value = 'failed'
      ignoreRefusal(reason)
    }
    finally {
      if (mine === question) isAsking = false
    }
    connect()
  }

  function take(data: LiveSession, time: number): void {
    tellTime(time)
    session.value = time < stateTime ? { ...data, ...liveFields(session.value ?? data) } : data
    stateTime = Math.max(stateTime, time)
    countDown()
  }

  const reload = async (): Promise<void> => {
    await load()
    await loadPrice()
  }

  /** The time has run out, and only the platform knows what comes next. */
  async function askAgain(): Promise<void> {
    const before = session.value?.status
    await load(quietly(auctionApi))
    const status = session.value?.status
    if (status === before || status === passing) return
    if (status === dealt) ended?.()
    await loadPrice()
  }

  const ticking = setInterval(() => {
    countDown()
    const isDue = session.value?.status === passing || (isCounting.value && !remaining.value)
    if (isDue && !isAsking) void askAgain()
  }, 1000)

  function hear({ data }: MessageEvent<string>): void {
    if (!data || data === 'pong') return
    let message: AuctionHallMessage
    try {
      message = JSON.parse(data)
    }
    catch {
      return debugLog('auctions/useLiveSession', data)
    }
    const { auctionSessionId, serverTime, curPrice, recordList } = message
    if (session.value && String(auctionSessionId) === String(session.value.id) && serverTime >= stateTime) {
      take({ ...session.value, ...liveFields(message) }, serverTime)
    }
    if (String(message.dishId) === String(lotId.value) && serverTime >= priceTime) {
      priceTime = serverTime
      price.value = { ...price.value, curPrice, recordList }
    }
  }

  let socket: SocketClient | undefined
  let retry: ReturnType<typeof setTimeout> | undefined

  function connect(): void {
    if (socket || session.value?.status !== runs) return
    clearTimeout(retry)
    socket = new SocketClient(hear, `/auction/hall?userId=${session.value.auctionSessionCode}-${uuid()}`, (isOpen) => {
      isConnected.value = isOpen
      if (isOpen) return void load(quietly(auctionApi)).then(loadPrice) // Bids may have been missed, and the end may have moved.
      socket = undefined
      retry = setTimeout(connect, RETRY)
    })
    socket.connect()
  }

  onPageShow(reload)
  onScopeDispose(() => {
    question++
    clearInterval(ticking)
    clearTimeout(retry)
    session.value = undefined
    socket?.close()
  })

  return { session, state, price, remaining, isCounting, isConnected, reload }
}
