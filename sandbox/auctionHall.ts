/*
 * Opens a WebSocket endpoint on the given HTTP server, which answers each "ping" with "pong" and
 * sends nothing else.
 */
import type { Server } from 'node:http'
import { WebSocketServer } from 'ws'

/** The socket of running auctions. */
export function openAuctionHall(server: Server): WebSocketServer {
  const hall = new WebSocketServer({ server, path: '/platform/api/auction/hall' })
  return hall.on('connection', (socket) => {
    socket.on('message', (text) => {
      if (String(text) === 'ping') socket.send('pong')
    })
  })
}
