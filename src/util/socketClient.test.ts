/*
 * Plays a timetable of socket events to the client and compares what it does, and at which second.
 * A fake WebSocket notes connecting, sending and closing, and the client's states go into the same
 * log, so one list shows both order and timing. The clock is fake as well: nothing really waits,
 * and each test starts at 0.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { SocketClient } from './socketClient'

// With 60 s, the timer that closes a socket still connecting lies behind the 59 s of a run and
// stays out of the log.
vi.mock('@/config/settings', () => ({ TIMEOUT: 60_000, WSS_URL: 'wss://platform/api' }))

const sockets: FakeSocket[] = []
let log: string[] = []
const note = (event: string) => log.push(`${event} ${Date.now() / 1000}`)

/**
 * The client compares with CONNECTING and OPEN of the global WebSocket, so the fake has to have
 * them.
 */
class FakeSocket {
  static CONNECTING = 0
  static OPEN = 1
  readyState = 0
  onopen?: (event: unknown) => void
  onmessage?: (event: unknown) => void
  onerror?: (event: unknown) => void
  onclose?: (event: unknown) => void
  url: string

  constructor(url: string) {
    this.url = url
    sockets.push(this)
    note('connect')
  }

  send = (text: string) => note(text)
  /**
   * Fires no close event. The timetable has to contain it, and can let it come late or not at all.
   */
  close(): void {
    this.readyState = 3
    note('close')
  }
}

beforeEach(() => {
  vi.useFakeTimers({ now: 0 })
  vi.stubGlobal('WebSocket', FakeSocket)
  sockets.length = 0
  log = []
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

type Event = 'open' | 'message' | 'error' | 'close' | 'owner closes'

/** What happens at which second, and what the client does about it in the first 59. */
test.each<[string, [number, Event][], string[]]>([
  [
    'a server that answers no ping is gone',
    [
      [0, 'open'],
      [17.1, 'close'],
    ],
    ['open 0', 'ping 10', 'close 17', 'gone 17'],
  ],
  [
    'messages every 9 s need no ping',
    [[0, 'open'], ...[9, 18, 27, 36, 45, 54].map((at): [number, Event] => [at, 'message'])],
    ['open 0'],
  ],
  [
    'silence after a message closes, for good',
    [
      [0, 'open'],
      [15, 'message'],
      [30, 'message'],
      [47.1, 'close'],
    ],
    ['open 0', 'ping 10', 'ping 25', 'ping 40', 'close 47', 'gone 47'],
  ],
  [
    'a failed reconnect is the last',
    [
      [1, 'error'],
      [1, 'close'],
      [2, 'error'],
      [2, 'close'],
    ],
    ['broken 1', 'connect 1.5', 'gone 2'],
  ],
  [
    'a successful one allows another',
    [
      [0, 'open'],
      [1, 'error'],
      [1, 'close'],
      [2, 'open'],
      [3, 'error'],
      [3, 'close'],
    ],
    ['open 0', 'broken 1', 'connect 1.5', 'open 2', 'broken 3', 'connect 3.5'],
  ],
  [
    'two errors at once reconnect once',
    [
      [1, 'error'],
      [1.2, 'error'],
    ],
    ['broken 1', 'connect 1.5'],
  ],
  [
    'closing calls a reconnect off',
    [
      [1, 'error'],
      [1.2, 'owner closes'],
      [1.3, 'close'],
    ],
    ['broken 1', 'close 1.2'],
  ],
  [
    'closing ends the heartbeat',
    [
      [0, 'open'],
      [5, 'message'],
      [6, 'owner closes'],
    ],
    ['open 0', 'close 6'],
  ],
])('%s', (_, events, expected) => {
  const client = new SocketClient(() => {}, '/hall?userId=1', note)
  client.connect()
  expect(sockets[0].url).toBe('wss://platform/api/hall?userId=1')
  // Drops the first connect, so a connect in the expected list is a reconnect.
  log = []
  for (const [at, event] of events) {
    vi.advanceTimersByTime(at * 1000 - Date.now())
    // The newest socket gets the event: after a reconnect at 1.5, an opening at 2 belongs to the
    // second one.
    const socket = sockets[sockets.length - 1]
    if (event === 'owner closes') client.close()
    else if (event === 'open') {
      socket.readyState = FakeSocket.OPEN
      socket.onopen!({})
    } else socket[`on${event}`]!({})
  }
  vi.advanceTimersByTime(59_000 - Date.now())
  // For example, a message at 30 restarts both timers: ping at 40, closing at 47. The close event
  // at 47.1 then finds no current socket and adds no second "gone".
  expect(log).toEqual(expected)
})

test('every message reaches the owner, until he closes', () => {
  const got: unknown[] = []
  const client = new SocketClient(message => got.push(message), '')
  client.connect()
  sockets[0].onmessage!({ data: 'pong' })
  client.close()
  sockets[0].onmessage!({ data: 'late' })
  expect(got).toEqual([{ data: 'pong' }])
})
