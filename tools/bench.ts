import { type Browser, chromium, devices, type Page } from 'playwright-core'
import { startSandbox } from '../sandbox/server.ts'
import { buildApp, runVite } from './build.ts'
import { chromiumPath } from './browsers.ts'

/**
 * Measures how fast the built app is on a slow phone: in Chromium, with the processor slowed four times. The times
 * depend on the machine, so each is compared with that of a bare page, measured in turn with the app.
 */
const SLOWDOWN = 4
const RUNS = 25
const ROWS = 1000
const ORDER_LIST = 'pages/sellerCenter/orderManage/index'
const SHOP = 'pages/sellerCenter/shopManage/index'
const PRICES = { few: 50, many: 200 }

buildApp()
runVite('production', '.cache/bare', process.env, 'tools/bench/bare')
const [app, bare] = await Promise.all(['dist', '.cache/bare'].map(dist => startSandbox({ port: 0, dist })))
const browser = await chromium.launch({ executablePath: chromiumPath() })

const [ours, theirs] = [await logIn(), await newPage(browser)]
await theirs.goto(bare.url)
const scripts: number[] = []
const start = (url: string) => async () => {
  const { time, script } = await measureStart(browser, url)
  scripts.push(script)
  return time
}
/** Starts the app at a page, for a user who is logged in and has opened it before. */
async function startAt(route: string, sign: string): Promise<() => Promise<number>> {
  const url = `${app.url}/${route}`
  const page = await newPage(browser, await storedSession())
  await page.goto(url)
  await page.locator(sign).first().waitFor()
  const stored = await page.evaluate(() => ({ ...localStorage }) as Record<string, string>)
  await page.context().close()
  return async () => (await measureStart(browser, url, sign, stored)).time
}

const results = [
  ['', 'the app', 'a bare page', 'times', 'goal'],
  await compare('the login form stands there', start(app.url), start(bare.url), 'at most 1.2 times'),
  ['compressed script before it', ...scripts.slice(0, 2).map(size => `${size.toFixed()} kB`), '', 'at most 80 kB'],
  await compare('home stands there with its prices', await startAt('', 'td'), start(bare.url), 'at most 1.4 times'),
  await compare(
    'the order list, from a message',
    await startAt(`#/${ORDER_LIST}`, 'article'),
    start(bare.url),
    'at most 1.8 times',
  ),
  await compare('the mall', await startAt('#/pages/Shop/index', 'article'), start(bare.url), 'at most 1.8 times'),
  await compare(
    'a page opens again',
    () => measureOpening(ours),
    () => measureOpening(theirs),
    'at most 2 times',
  ),
]
await openOrders(ours)
await theirs.getByRole('button', { name: '订单' }).tap()
results.push(
  line(`scrolling ${ROWS} orders`, await measureScrolling(ours), await measureScrolling(theirs), 'at most 1.5 times'),
)
results.push(...(await measureForms(await logIn('13800000040'))))
await browser.close()
await Promise.all([app.stop(), bare.stop()])

const widths = results[0].map((_, column) => Math.max(...results.map(row => row[column].length)))
for (const row of results) console.log(row.map((cell, column) => cell.padEnd(widths[column])).join('   '))

async function compare(
  name: string,
  measureOurs: () => Promise<number>,
  measureTheirs: () => Promise<number>,
  goal: string,
): Promise<string[]> {
  const [app, bare] = await middles(measureOurs, measureTheirs, RUNS)
  return line(name, app, bare, goal)
}

/** The medians of two measurements that take turns. The first pair only warms up. */
async function middles(
  measureOne: () => Promise<number>,
  measureOther: () => Promise<number>,
  runs: number,
): Promise<number[]> {
  const times: [one: number, other: number][] = []
  for (let run = 0; run <= runs; run++) times.push([await measureOne(), await measureOther()])
  return [0, 1].map(side => median(times.slice(1).map(pair => pair[side])))
}

function line(name: string, app: number, bare: number, goal: string): string[] {
  return [name, `${app.toFixed()} ms`, `${bare.toFixed()} ms`, (app / bare).toFixed(2), goal]
}

/** What the app stores on the phone for a user who is logged in. */
async function storedSession(phone = '13800000001'): Promise<Record<string, string>> {
  const answer = await fetch(`${app.url}/sandbox/log-in`, { method: 'POST', body: JSON.stringify({ phone }) })
  const user = (await answer.json()) as { token: string }
  return { token: user.token, userInfo: JSON.stringify(user), phoneNumber: phone }
}

async function newPage(on: Browser, stored: Record<string, string> = {}): Promise<Page> {
  const localStorage = Object.entries(stored).map(([name, value]) => ({ name, value }))
  const context = await on.newContext({
    storageState: { cookies: [], origins: [{ origin: app.url, localStorage }] },
    ...devices['Pixel 7'],
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
  })
  const page = await context.newPage()
  const client = await context.newCDPSession(page)
  await client.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  return page
}

interface Start {
  time: number
  script: number
}

/**
 * Opens an address with an empty cache, until the element `sign` can be tapped. Measures the milliseconds, and the
 * kilobytes of script.
 */
async function measureStart(
  on: Browser,
  url: string,
  sign = 'button[type=submit]',
  stored?: Record<string, string>,
): Promise<Start> {
  const page = await newPage(on, stored)
  const client = await page.context().newCDPSession(page)
  const start = new Promise<Start>(done => {
    client.on('Runtime.bindingCalled', ({ payload }) => done(JSON.parse(payload) as Start))
  })
  // Playwright's own ways to wait would take part of the slowed processor, and so would listening to each request.
  await client.send('Runtime.enable')
  await client.send('Runtime.addBinding', { name: 'reportForm' })
  await page.addInitScript(sign => {
    const look = () => {
      const wanted = document.querySelector(sign)
      const box = wanted?.getBoundingClientRect()
      const hit = box && document.elementFromPoint(box.x + box.width / 2, box.y + Math.min(box.height / 2, 50))
      if (!hit || !wanted!.contains(hit)) return requestAnimationFrame(look)
      const time = performance.now()
      const loaded = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
      const scripts = loaded.filter(({ name }) => name.endsWith('.js')).map(file => file.encodedBodySize)
      const script = scripts.reduce((sum, size) => sum + size, 0) / 1000
      ;(window as unknown as { reportForm: (start: string) => void }).reportForm(JSON.stringify({ time, script }))
    }
    requestAnimationFrame(look)
  }, sign)
  await page.goto(url, { waitUntil: 'commit' })
  const measured = await start
  await page.context().close()
  return measured
}

async function logIn(phone = '13800000001'): Promise<Page> {
  const page = await newPage(browser)
  await page.goto(app.url)
  await page.getByLabel('手机号码').fill(phone)
  await page.getByLabel('登录密码').fill('Steel2026')
  await page.getByText('我已阅读并同意遵守').tap()
  await page.getByRole('button', { name: '登录', exact: true }).tap()
  await page.getByRole('tab', { name: '我的' }).tap()
  // Without the slide, which takes 200 ms on any phone.
  await page.emulateMedia({ reducedMotion: 'reduce' })
  return page
}

/** The time from the next event with this name until the element `drawn` is on the screen. */
function measureFrom(page: Page, event: string, drawn: string): Promise<number> {
  return page.evaluate(
    ([event, drawn]) =>
      new Promise<number>(done => {
        addEventListener(
          event,
          ({ timeStamp }) => {
            const look = () =>
              requestAnimationFrame(() => {
                // The frame after it begins when this one has been drawn.
                if (document.querySelector(drawn)) requestAnimationFrame(() => done(performance.now() - timeStamp))
                else look()
              })
            look()
          },
          { capture: true, once: true },
        )
      }),
    [event, drawn],
  )
}

/** The time from a tap on these words until the element `drawn` is on the screen. */
async function measureTap(page: Page, words: string, drawn: string): Promise<number> {
  const opened = measureFrom(page, 'click', drawn)
  await page.getByText(words, { exact: true }).tap()
  const time = await opened
  await page.getByRole('button', { name: '返回' }).last().tap()
  await page.locator(drawn).waitFor({ state: 'detached' })
  await page.waitForTimeout(500) // else the next tap would count as a double tap
  return time
}

function measureOpening(page: Page): Promise<number> {
  return measureTap(page, '设置', '[data-route="pages/Home/Setting"]')
}

/** A long form is compared with a short one: nobody should wait for rows that are far from the screen. */
async function measureForms(page: Page): Promise<string[][]> {
  const button = '维护收货价格'
  let rows = 0
  await answerOtherwise<{ data: object[] }>(page, 'query_receipt_price', ({ data }) => ({
    data: repeat(data, rows, 'id'),
  }))
  await page.goto('about:blank')
  await page.goto(`${app.url}/#/${SHOP}`)
  const measure = (count: number) => () => {
    rows = count
    return measureTap(page, button, '[data-field="rows.0.taxRateName"]')
  }
  const [few, many] = await middles(measure(PRICES.few), measure(PRICES.many), 9)

  await page.getByText(button, { exact: true }).tap()
  const middle = PRICES.many / 2
  await page.locator('form section').nth(middle).scrollIntoViewIfNeeded()
  const field = page.locator(`[data-field="rows.${middle}.spec"] textarea`)
  const keys: number[] = []
  for (let key = 0; key < RUNS; key++) {
    const drawn = measureFrom(page, 'keydown', 'form')
    await field.press('1')
    keys.push(await drawn)
  }

  return [
    [
      `a form opens with ${PRICES.many} prices`,
      `${many.toFixed()} ms`,
      `${few.toFixed()} ms with ${PRICES.few}`,
      (many / few).toFixed(2),
      'at most 1.5 times',
    ],
    ['a key in the middle of it', `${median(keys).toFixed()} ms`, '', '', 'at most 50 ms'],
  ]
}

/** Changes the platform's answers to a command. */
async function answerOtherwise<Data, Sent = unknown>(
  page: Page,
  command: string,
  change: (data: Data, sent: Sent) => object,
): Promise<void> {
  await page.route('**/platform/api', async route => {
    const { command: asked, data: sent } = route.request().postDataJSON()
    if (asked !== command) return route.fallback()
    const response = await route.fetch()
    const answer = await response.json()
    return route.fulfill({ response, json: { ...answer, data: { ...answer.data, ...change(answer.data, sent) } } })
  })
}

/** The platform's records, repeated until there are enough, each with an id of its own. */
function repeat(rows: readonly object[], count: number, id: string): object[] {
  return Array.from({ length: count }, (_, index) => ({ ...rows[index % rows.length], [id]: index + 1 }))
}

async function openOrders(page: Page): Promise<void> {
  await answerOtherwise<{ list: object[] }, { pageNo: number }>(page, 'page_order', ({ list }, { pageNo }) => ({
    list: pageNo > 1 ? [] : repeat(list, ROWS, 'orderId'),
    isLastPage: true,
  }))
  await page.goto('about:blank')
  await page.goto(`${app.url}/#/${ORDER_LIST}`)
  await page.waitForFunction(height => (document.querySelector('main')?.scrollHeight ?? 0) > height, ROWS * 50)
}

/**
 * The mean time of a frame while a list scrolls fast. Each frame is weighted by its length, so that one long freeze
 * counts more than many short frames.
 */
function measureScrolling(page: Page): Promise<number> {
  return page.evaluate(
    () =>
      new Promise<number>(done => {
        const list = document.querySelector('main')!
        const frames: number[] = []
        let last: number | undefined
        const scroll = (now: number) => {
          if (last) frames.push(now - last)
          last = now
          list.scrollTop += 150
          if (frames.length < 600) requestAnimationFrame(scroll)
          else done(frames.reduce((sum, time) => sum + time * time, 0) / frames.reduce((sum, time) => sum + time, 0))
        }
        requestAnimationFrame(scroll)
      }),
  )
}

function median(values: number[]): number {
  return [...values].sort((a, b) => a - b)[values.length >> 1]
}
