import { once } from 'node:events'
import type { Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { createAdaptorServer, type HttpBindings } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { compress } from 'hono/compress'
import { carryOut, faultsSoFar, refusals, respond } from './answering.ts'
import { openAuctionSocket } from './auctionSocket.ts'
import { map } from './map.ts'
import { product, sliderPictures } from './pictures.ts'
import { outsidePages } from './promotions.ts'
import { signingService } from './signingService.ts'
import { switchboard } from './switches.ts'
import { uploads } from './uploads.ts'
import { findPuzzle } from './world/slider.ts'

const SVG = { 'content-type': 'image/svg+xml' }

const template = `<meta charset="utf-8"><h1>授权委托书</h1>
<p>兹委托 ________（身份证号 ________________）代表本公司在翠岚汇平台办理企业认证及相关事宜。</p>
<p>委托单位（盖章）：</p><p>日期：</p>`

const platform = new Hono<{ Bindings: HttpBindings }>()
  .post('/platform/api', async context => {
    const { accesstoken, timestamp, version, command, data } = await context.req.json()
    return respond(context, String(command), () => {
      // Thrown inside the callback, so a malformed envelope is answered by `respond` like a
      // command that fails.
      if (accesstoken !== 'accesstoken' || version !== '1.0' || typeof timestamp !== 'number')
        throw new Error('请求格式不正确')
      return carryOut(command, data, context.req.header('saasToken'))
    })
  })
  .route('/platform/api', uploads)
  .get('/platform/api/certify/downTemplate', context =>
    context.body(template, 200, { 'content-type': 'application/msword' }),
  )
  .get('/platform/api/slider/:checkCode/:picture', context => {
    const { checkCode, picture } = context.req.param()
    // An unknown `checkCode` and an unknown picture name both end in a 404.
    const puzzle = findPuzzle(checkCode)
    return puzzle && sliderPictures[picture]
      ? context.body(sliderPictures[picture](puzzle), 200, SVG)
      : context.notFound()
  })
  .route('/platform/promotions', outsidePages)
  .route('/platform/signing', signingService)
  .all('/platform/*', context =>
    respond(context, context.req.path, () => {
      // `respond` gets the path in place of a command, so the list of faults names the unknown
      // address.
      throw new Error('沙盒还不认识这个地址')
    }),
  )
  // Older than the app, so it offers no update.
  .get('/app/version.json', context => context.json({ updateType: 'app', version: '1.0.0' }))
  .get('/img/product.fc48990b.png', context => context.body(product, 200, SVG))

export interface Sandbox {
  url: string
  /** what went wrong so far, and changes ordered by `next` that were not needed */
  faults: () => string[]
  refusals: readonly string[]
  stop: () => Promise<void>
}

/**
 * Starts the platform, and with `dist` also the built app at the same address. Port 0 takes any free one. Trap: all
 * sandboxes of one process share their records.
 */
export async function startSandbox({
  port,
  dist,
  host = '127.0.0.1',
}: {
  port: number
  dist?: string
  host?: string
}): Promise<Sandbox> {
  const site = new Hono<{ Bindings: HttpBindings }>()
    .route('/', platform)
    .route('/sandbox/map', map)
    .route('/sandbox', switchboard)
  // Comes after the other routes, so a built file can't hide one of their addresses.
  if (dist) {
    site.use(
      compress(),
      serveStatic({
        root: dist,
        // The names of built files change with their content, so browsers may keep them.
        onFound: (path, context) =>
          context.header(
            'cache-control',
            path.includes('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache',
          ),
      }),
    )
  }
  const server = createAdaptorServer({ fetch: site.fetch }) as Server
  // `once` rejects when the server emits an error first, so a port in use makes the start fail
  // instead of hang.
  await once(server.listen(port, host), 'listening')
  const hall = openAuctionSocket(server)
  // The port is read back from the server, since port 0 is replaced by a real one only on
  // listening.
  return {
    url: `http://${host}:${(server.address() as AddressInfo).port}`,
    faults: faultsSoFar,
    refusals,
    async stop() {
      // `closeAllConnections` doesn't reach connections that were upgraded to WebSockets, and an
      // open one would hold up the end.
      for (const socket of hall.clients) socket.terminate()
      // Listens for the event before closing, so that it can't be missed.
      const closed = once(server, 'close')
      server.close()
      // `close` only stops new connections and waits for the open ones; this ends them.
      server.closeAllConnections()
      await closed
    },
  }
}
