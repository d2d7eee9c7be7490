import type { Server } from 'node:http'
import { type WebSocket, WebSocketServer } from 'ws'
import { asKept } from './habits.ts'
import { onAuctionNews } from './world/auctions.ts'

/** The app adds a UUID to the session's code, so that each screen has an address of its own. */
const TAIL = '-00000000-0000-0000-0000-000000000000'.length

/** Sends each bid to everybody who follows that auction. */
export function openAuctionSocket(server: Server): WebSocketServer {
  const hall = new WebSocketServer({ server, path: '/platform/api/auction/hall' })
  const followers = new Map<WebSocket, string>()
  onAuctionNews((code, message) => {
    for (const [socket, followed] of followers) if (followed === code) socket.send(JSON.stringify(message, asKept))
  })
  return hall.on('connection', (socket, { url = '' }) => {
    followers.set(socket, new URL(url, 'ws://hall').searchParams.get('userId')?.slice(0, -TAIL) ?? '')
    socket.on('close', () => followers.delete(socket))
    socket.on('message', text => {
      if (String(text) === 'ping') socket.send('pong')
    })
  })
}
