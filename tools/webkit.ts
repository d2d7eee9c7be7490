import { spawn } from 'node:child_process'
import { cpSync, existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:net'
import { setTimeout as wait } from 'node:timers/promises'
import { startSandbox } from '../sandbox/server.ts'
import { pages } from '../src/config/pages.ts'
import { installWebKit } from './browsers.ts'
import { buildApp } from './build.ts'

/**
 * Opens every page in WebKit, the browser engine of iPhones, and fails if one throws an error. The pages open in one
 * window, six at a time, each in a frame as wide as a phone.
 */

const LOGINS = ['pages/Login/index', 'pages/Login/VfLogin']
const USER = '13800000001'
/**
 * Each frame has a copy of the app at an address of its own. The engine loads a script once for all frames that want it,
 * and a frame that goes meanwhile would take it away from the others.
 */
const COPIES = ['1', '2', '3', '4', '5', '6']

interface Watched extends Window {
  faults: string[]
  /** requests that have no answer yet */
  waiting: number
}

/** Runs in each page before anything else, and collects its errors. */
function watch(): void {
  const page = window as unknown as Watched
  page.faults = []
  page.waiting = 0
  const add = (fault: unknown) => page.faults.push(fault instanceof Error ? `${fault}\n${fault.stack}` : String(fault))
  addEventListener('error', ({ error }) => {
    // An event without one only says that a size changed while sizes were observed.
    if (error) add(error)
  })
  addEventListener('unhandledrejection', event => add(event.reason))
  console.error = (...parts) => parts.forEach(add)
  // WebKit allows only a hundred entries in half a minute, for all frames together.
  history.pushState = history.replaceState = () => {}
  const send = fetch
  window.fetch = (...request) => {
    page.waiting++
    return send(...request).finally(() => page.waiting--)
  }
}

/** Runs in the window around the pages. Resolves to a text for each fault. */
async function openPages(routes: string[], copies: string[]): Promise<string[]> {
  const left = [...routes]
  const faults: string[] = []
  const pause = () => new Promise(resolve => setTimeout(resolve, 30))

  async function open(route: string, copy: string): Promise<void> {
    const frame = document.body.appendChild(document.createElement('iframe'))
    frame.style.cssText = 'width: 390px; height: 844px; visibility: hidden' // not painted, to save time
    frame.src = `/${copy}/#/${route}`
    const page = () => frame.contentWindow as unknown as Watched
    const end = Date.now() + 30_000
    // The page is ready when no request is open, twice in a row.
    for (let still = 0; still < 2; await pause()) {
      const isThere = frame.contentDocument?.querySelector(`[data-route="${route}"]`) && !page().waiting
      still = isThere ? still + 1 : 0
      if (Date.now() < end) continue
      faults.push(`${route}: doesn't open`)
      break
    }
    faults.push(...(page().faults ?? []).map(fault => `${route}: ${fault}`))
    frame.remove()
  }

  await Promise.all(
    copies.map(async copy => {
      for (let route = left.shift(); route; route = left.shift()) await open(route, copy)
    }),
  )
  return faults
}

async function freePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1')
  await new Promise(resolve => server.once('listening', resolve))
  const { port } = server.address() as { port: number }
  await new Promise(resolve => server.close(resolve))
  return port
}

/** A browser window, driven from here. */
async function openWindow() {
  const port = await freePort()
  // In a process group of its own, so that the browser processes that it starts end with it.
  const driver = spawn('WPEWebDriver', [`--port=${port}`, '--host=127.0.0.1'], {
    detached: true,
    stdio: 'ignore',
    env: { ...process.env, JSC_useDFGJIT: '0' }, // Scripts that run once are not worth optimising.
  })

  async function order(path: string, body: object): Promise<unknown> {
    const answer = await fetch(`http://127.0.0.1:${port}/session${path}`, {
      method: 'POST',
      body: JSON.stringify(body),
    })
    const { value } = (await answer.json()) as { value: { error?: string; message?: string } | null }
    if (value?.error) throw new Error(`${value.error}: ${value.message}`)
    return value
  }

  const browser = { binary: '/usr/bin/cog', args: ['--automation', '--platform=headless'] }
  const wish = { capabilities: { alwaysMatch: { 'wpe:browserOptions': browser } } }
  let session: unknown
  for (let tries = 0; !session; tries++) {
    await wait(100)
    session = await order('', wish).catch(failure => {
      if (tries > 50) throw failure // The driver needs a moment to listen.
    })
  }
  const id = `/${(session as { sessionId: string }).sessionId}`
  await order(`${id}/timeouts`, { script: 300_000 })

  return {
    show: (url: string) => order(`${id}/url`, { url }),
    /** Runs a function in the window. */
    run: <Args extends unknown[], Result>(act: (...args: Args) => Result, ...args: Args) =>
      order(`${id}/execute/async`, {
        script: `const done = [...arguments].pop(); Promise.resolve((${act})(...arguments)).then(done)`,
        args,
      }) as Promise<Awaited<Result>>,
    close: () => process.kill(-driver.pid!),
  }
}

async function check(dist: string): Promise<string[]> {
  const sandbox = await startSandbox({ port: 0, dist })
  const window = await openWindow()
  try {
    await window.show(`${sandbox.url}/empty.html`)
    const faults = await window.run(openPages, LOGINS, COPIES)
    const login = await fetch(`${sandbox.url}/sandbox/log-in`, {
      method: 'POST',
      body: JSON.stringify({ phone: USER }),
    })
    const user = await login.json()
    await window.run(
      record => {
        localStorage.setItem('token', record.token)
        localStorage.setItem('userInfo', JSON.stringify(record))
      },
      user as { token: string },
    )
    const others = Object.keys(pages).filter(route => existsSync(`src/${route}.vue`) && !LOGINS.includes(route))
    return [...faults, ...(await window.run(openPages, others, COPIES))]
  } finally {
    window.close()
    await sandbox.stop()
  }
}

if (import.meta.main) {
  if (!installWebKit()) process.exit(77) // left out
  buildApp()
  const dist = `.cache/webkit-${process.pid}`
  const start = readFileSync('dist/index.html', 'utf8')
  for (const copy of COPIES) {
    cpSync('dist', `${dist}/${copy}`, { recursive: true })
    writeFileSync(`${dist}/${copy}/index.html`, start.replace('<head>', `<head><script>(${watch})()</script>`))
  }
  writeFileSync(`${dist}/empty.html`, '<!doctype html><title>WebKit</title><body></body>')
  try {
    // About one window in a hundred crashes, so a failure gets a second try.
    const faults = await check(dist).catch(() => check(dist))
    for (const fault of faults) console.log(fault)
    process.exitCode = faults.length ? 1 : 0
  } finally {
    rmSync(dist, { recursive: true })
  }
}
