import { TIMEOUT, WSS_URL } from '@/config/settings'

/** Milliseconds without a message, not even the answer to a ping, after which the connection counts as dead. */
const SILENCE = 17_000
const RECONNECT_AFTER = 500

type Timer = ReturnType<typeof setTimeout>

/** `broken`: it is reconnecting. `gone`: it has given up, and a new client is needed. */
export type SocketState = 'open' | 'broken' | 'gone'

/**
 * Keeps one socket to the platform open: sends a ping when it has been quiet, closes it when the server stops
 * answering, and reconnects once after an error. `callback` gets every message, also the answers to pings.
 */
export class SocketClient {
  private readonly callback: (message: MessageEvent<string>) => void
  private readonly tell: (state: SocketState) => void
  private readonly websocketUrl: string
  private websock?: WebSocket
  private readonly timeout = 10_000
  private timeoutObj?: Timer
  private serverTimeoutObj?: Timer
  private reconnectData?: Timer
  /** reconnects since the last successful opening */
  private reconnectNum = 0

  /** `path` is added to the platform's socket address, with its query. */
  constructor(
    callback: (message: MessageEvent<string>) => void,
    path: string,
    tell: (state: SocketState) => void = () => {},
  ) {
    this.callback = callback
    this.tell = tell
    this.websocketUrl = WSS_URL + path
  }

  connect(): void {
    const socket = new WebSocket(this.websocketUrl)
    this.websock = socket
    // A socket that was replaced or closed may still send events. They are ignored.
    const whileCurrent =
      <Event>(handle: (event: Event) => void) =>
      (event: Event) => {
        if (this.websock === socket) handle(event)
      }
    socket.onopen = whileCurrent(() => {
      this.reconnectNum = 0
      this.heatBeat()
      this.expectMore() // The connection may die before the first message comes.
      this.tell('open')
    })
    socket.onmessage = whileCurrent((message: MessageEvent<string>) => {
      this.heatBeat()
      this.expectMore()
      this.callback(message)
    })
    socket.onerror = whileCurrent(() => this.reconnect())
    socket.onclose = whileCurrent(() => {
      if (!this.reconnectData) this.tell('gone')
    })
    setTimeout(() => {
      if (socket.readyState === WebSocket.CONNECTING) socket.close()
    }, TIMEOUT)
  }

  websocketsend(text: string): void {
    this.websock?.send(text)
  }

  close(): void {
    for (const timer of [this.timeoutObj, this.serverTimeoutObj, this.reconnectData]) clearTimeout(timer)
    this.reconnectData = undefined
    const socket = this.websock
    this.websock = undefined
    socket?.close()
  }

  private heatBeat(): void {
    clearTimeout(this.timeoutObj)
    clearTimeout(this.serverTimeoutObj)
    this.timeoutObj = setTimeout(() => {
      if (this.websock?.readyState === WebSocket.OPEN) this.websocketsend('ping')
    }, this.timeout)
  }

  private expectMore(): void {
    this.serverTimeoutObj = setTimeout(() => {
      this.close()
      this.tell('gone') // The socket's own close event comes much later, if the connection is dead.
    }, SILENCE)
  }

  private reconnect(): void {
    if (this.reconnectData || this.reconnectNum > 0) return
    clearTimeout(this.serverTimeoutObj)
    this.reconnectNum++
    this.tell('broken')
    this.reconnectData = setTimeout(() => {
      this.reconnectData = undefined
      this.connect()
    }, RECONNECT_AFTER)
  }
}
