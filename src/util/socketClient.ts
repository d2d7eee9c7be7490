import { TIMEOUT, WSS_URL } from '@/config/settings'

/** A server that has sent nothing for this long, and so has not answered a ping, is gone. */
const SILENCE = 17_000
const RECONNECT_AFTER = 500

type Timer = ReturnType<typeof setTimeout>

/** `broken`: it tries once to come back. `gone`: only a new client will do. */
export type SocketState = 'open' | 'broken' | 'gone'

/**
 * Keeps one socket to the platform open: pings when it has been quiet, closes it when the server falls silent and
 * reconnects once after an error. Every message goes to the owner as it came, the answers to pings included.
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

  /** `path` follows the socket address of the platform, query included. */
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
    // A socket that has been replaced or given up may still speak.
    const whileCurrent =
      <Event>(handle: (event: Event) => void) =>
      (event: Event) => {
        if (this.websock === socket) handle(event)
      }
    socket.onopen = whileCurrent(() => {
      this.reconnectNum = 0
      this.heatBeat()
      this.expectMore() // A line that dies before the first message says nothing of it.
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
      this.tell('gone') // Over a dead line, the socket itself would say so much later.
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
