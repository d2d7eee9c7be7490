import { existsSync } from 'node:fs'
import { type Browser, chromium, devices, type Page } from 'playwright-core'
import { startSandbox } from '../sandbox/server.ts'
import { buildApp, runVite } from './build.ts'
import { chromiumPath } from './chromium.ts'

/**
 * How the built app feels on a slow phone: Chromium with the processor slowed four times. Times depend on the
 * machine, so the start is compared with that of a bare page with the same login form, in the same run.
 */
const SLOWDOWN = 4
const RUNS = 9
const ROWS = 1000
const SETTINGS = 'pages/Home/Setting'
const ORDER_LIST = 'pages/sellerCenter/orderManage/index'

buildApp()
runVite('production', '.cache/bare', process.env, 'tools/bench/bare')
const [app, bare] = await Promise.all(['dist', '.cache/bare'].map(dist => startSandbox({ port: 0, dist })))
const browser = await chromium.launch({ executablePath: chromiumPath() })

const starts: { ours: Start; theirs: Start }[] = []
for (let run = 0; run <= RUNS; run++) {
  starts.push({ ours: await measureStart(browser, app.url), theirs: await measureStart(browser, bare.url) })
}
starts.shift() // warmed up
const ours = median(starts.map(start => start.ours.time))
const theirs = median(starts.map(start => start.theirs.time))
const [{ ours: { script }, theirs: { script: bareScript } }] = starts

const results = [
  ['', 'measured', 'goal'],
  ['login form visible', `${ours} ms, ${(ours / theirs).toFixed(2)} times the bare page's ${theirs} ms`, 'at most 1.3 times'],
  ['compressed script before it', `${script} kB (bare page: ${bareScript} kB)`, 'at most 80 kB'],
  ['a page opened again', await onPage(SETTINGS, measureOpening), 'under 100 ms'],
  [`scrolling ${ROWS} orders`, await onPage(ORDER_LIST, measureScrolling), 'no frame over 50 ms'],
]
await browser.close()
await Promise.all([app.stop(), bare.stop()])

const widths = [0, 1, 2].map(column => Math.max(...results.map(row => row[column].length)))
for (const row of results) console.log(row.map((cell, column) => cell.padEnd(widths[column])).join('   '))

async function newPage(on: Browser): Promise<Page> {
  const context = await on.newContext({ ...devices['Pixel 7'], viewport: { width: 390, height: 844 }, deviceScaleFactor: 2 })
  const page = await context.newPage()
  const client = await context.newCDPSession(page)
  await client.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  return page
}

interface Start { time: number; script: number }

/** From an empty cache until a finger would meet the form's button: milliseconds, and kilobytes of script. */
async function measureStart(on: Browser, url: string): Promise<Start> {
  const page = await newPage(on)
  const client = await page.context().newCDPSession(page)
  const scripts = new Set<string>()
  let bytes = 0
  client.on('Network.responseReceived', ({ requestId, type }) => { if (type === 'Script') scripts.add(requestId) })
  client.on('Network.loadingFinished', (end) => { if (scripts.has(end.requestId)) bytes += end.encodedDataLength })
  const start = new Promise<Start>((done) => {
    client.on('Runtime.bindingCalled', ({ payload }) => done({ time: Math.round(Number(payload)), script: Math.round(bytes / 1000) }))
  })
  // Playwright's own ways to wait would take part of the slowed processor.
  await client.send('Network.enable')
  await client.send('Runtime.enable')
  await client.send('Runtime.addBinding', { name: 'reportForm' })
  await page.addInitScript(() => {
    const look = () => {
      const button = document.querySelector('button[type=submit]')
      const box = button?.getBoundingClientRect()
      const hit = box && document.elementFromPoint(box.x + box.width / 2, box.y + box.height / 2)
      if (hit && button!.contains(hit)) (window as unknown as { reportForm: (time: string) => void }).reportForm(`${performance.now()}`)
      else requestAnimationFrame(look)
    }
    requestAnimationFrame(look)
  })
  await page.goto(url, { waitUntil: 'commit' })
  const measured = await start
  await page.context().close()
  return measured
}

/** Measures on a page of a logged-in user. */
async function onPage(route: string, measure: (page: Page) => Promise<string>): Promise<string> {
  if (!existsSync(`src/${route}.vue`)) return 'not there yet'
  const page = await newPage(browser)
  try {
    await page.goto(app.url)
    await page.getByLabel('手机号码').fill('13800000001')
    await page.getByLabel('登录密码').fill('Steel2026')
    await page.getByText('我已阅读并同意遵守').tap()
    await page.getByRole('button', { name: '登录', exact: true }).tap()
    await page.getByRole('tab', { name: '我的' }).tap()
    return await measure(page)
  }
  catch (failure) {
    return `failed: ${(failure as Error).message.split('\n')[0]}`
  }
  finally {
    await page.context().close()
  }
}

/** From the tap on a link until the page has been drawn, again and again. The first time loads it. */
async function measureOpening(page: Page): Promise<string> {
  const times: number[] = []
  for (let run = 0; run <= RUNS; run++) {
    const opened = page.evaluate(() => new Promise<number>((done) => {
      const shown = () => [...document.querySelectorAll('[data-route]')].find(section => section.checkVisibility())
      addEventListener('click', (tap) => {
        const before = shown()
        const look = () => requestAnimationFrame(() => {
          // The frame after it begins when this one has been drawn.
          if (shown() !== before) requestAnimationFrame(() => done(performance.now() - tap.timeStamp))
          else look()
        })
        look()
      }, { capture: true, once: true })
    }))
    await page.getByText('设置', { exact: true }).filter({ visible: true }).tap()
    times.push(Math.round(await opened))
    await page.evaluate(() => history.back())
    await page.getByText('设置', { exact: true }).filter({ visible: true }).waitFor()
    await page.waitForTimeout(300)
  }
  const [first, ...later] = times
  return `${median(later)} ms (the first time: ${first} ms)`
}

/** The platform's orders are repeated until there are enough; a fast finger runs through them. */
async function measureScrolling(page: Page): Promise<string> {
  await page.route('**/platform/api', async (route) => {
    const { command, data } = route.request().postDataJSON()
    if (command !== 'page_order') return route.continue()
    const response = await route.fetch()
    const answer = await response.json()
    const { list } = answer.data
    answer.data.list = data.pageNo > 1 ? [] : Array.from({ length: ROWS }, (_, index) => ({ ...list[index % list.length], orderId: index + 1 }))
    answer.data.isLastPage = true
    return route.fulfill({ response, json: answer })
  })
  await page.goto('about:blank')
  await page.goto(`${app.url}/#/${ORDER_LIST}`)
  await page.waitForFunction(height => (document.querySelector('main')?.scrollHeight ?? 0) > height, ROWS * 50)
  const frames = await page.evaluate(() => new Promise<number[]>((done) => {
    const list = document.querySelector('main')!
    const times: number[] = []
    let last = performance.now()
    const scroll = (now: number) => {
      times.push(now - last)
      last = now
      const before = list.scrollTop
      list.scrollTop += 150
      if (list.scrollTop > before) requestAnimationFrame(scroll)
      else done(times)
    }
    requestAnimationFrame(scroll)
  }))
  const later = frames.slice(1)
  return `longest frame ${Math.round(Math.max(...later))} ms, ${later.filter(time => time > 50).length} of ${later.length} over 50 ms`
}

function median(values: number[]): number {
  return [...values].sort((a, b) => a - b)[values.length >> 1]
}
