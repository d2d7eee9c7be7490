import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { type Browser, type BrowserContext, chromium, type Locator, type Page } from 'playwright-core'
import { beforeAll, inject, test, vi } from 'vitest'
import type { Sandbox } from '../sandbox/server.ts'
import type { Switches } from '../sandbox/switches.ts'
import { SMS_CODE } from '../sandbox/world/codes.ts'
import type { CommandName } from '../src/api/commandName.ts'
import { chromiumPath } from '../tools/browsers.ts'
import { openEyes } from './eyes.ts'

/**
 * What a journey does with the phone, by the words on its screen:
 *
 *     journey('a buyer changes the password', async () => {
 *       await login('13800000001')
 *       await tap('我的')
 *       …
 *       await see('修改成功')
 *     })
 *
 * Each journey has a world of its own, as the sandbox begins with it, and a new phone that knows nobody. It fails for
 * what the app throws, for a command that the sandbox can't answer, and for a change that it has ordered and not met.
 */

/** How long a screen may take to show what is looked for. */
const PATIENCE = 15_000
const LONGEST_JOURNEY = 170_000
const SHOTS = '.cache/shots'

let sandbox: Sandbox

/** The screen of the running journey, for what the helpers below can't do. */
export let page: Page
let album: string[]
/** all of the running journey, and what went wrong on them */
let phones: BrowserContext[] = []
let faults: string[] = []
let refusals: string[] = []
/** Where the app will start on a phone that has it closed: when somebody looks at it. */
const closedAt = new WeakMap<Page, string>()

/** Journeys that run one after the other share a browser, whatever file they stand in. It ends with its process. */
const shared = globalThis as { browser?: Promise<Browser> }

beforeAll(async () => {
  mkdirSync(SHOTS, { recursive: true })
  // In a process of its own, a page inside the page gets its taps beside the spot.
  await (shared.browser ??= chromium.launch({
    executablePath: chromiumPath(),
    args: ['--disable-site-isolation-trials'],
  }))
})

/** The world stands in the sandbox's modules, so that they are loaded anew. */
async function newSandbox(): Promise<Sandbox> {
  vi.resetModules()
  const { startSandbox } = await import('../sandbox/server.ts')
  return startSandbox({ port: 0, dist: inject('dist') })
}

export function journey(name: string, walk: () => Promise<void>): void {
  test(name, async () => {
    sandbox = await newSandbox()
    phones = []
    faults = []
    refusals = []
    page = await newPage()
    album = ['照片.png']
    let timer
    const late = new Promise<never>((_, fail) => {
      timer = setTimeout(() => fail(new Error('The journey takes too long.')), LONGEST_JOURNEY)
    })
    try {
      await Promise.race([walk(), late])
      await page.waitForTimeout(100)
      if (faults.length || sandbox.faults().length) throw new Error('Something failed unseen.')
    } catch (failure) {
      throw await explain(failure as Error, name, [...sandbox.faults(), ...faults, ...refusals])
    } finally {
      clearTimeout(timer)
      for (const phone of phones) await phone.close()
      await sandbox.stop()
    }
  })
}

/** On a new phone. Nothing slides on it: a journey doesn't wait for what only moves. */
async function newPage(): Promise<Page> {
  const phone = await (
    await shared.browser!
  ).newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    reducedMotion: 'reduce',
    timezoneId: new Intl.DateTimeFormat().resolvedOptions().timeZone, // Its day is the sandbox's.
  })
  phones.push(phone)
  watch(phone)
  await phone.addInitScript(openEyes)
  const screen = await phone.newPage()
  closedAt.set(screen, '')
  screen.on('filechooser', async chooser =>
    chooser.setFiles(await filesFor(chooser.isMultiple() ? album : album.slice(0, 1))),
  )
  return screen
}

/**
 * A second phone, for somebody else. What it is given to do happens on its screen:
 *
 *     const other = await anotherPhone()
 *     await other(() => login('13800000051'))
 */
export async function anotherPhone(): Promise<(walk: () => Promise<void>) => Promise<void>> {
  const screen = await newPage()
  return async walk => {
    const first = page
    page = screen
    await walk()
    page = first // After a failure its own screen is the one to look at.
  }
}

/**
 * Collects what nobody caught, on all pages: thrown errors, refused promises, and what Vue reports of its own. And
 * what the platform refused, which may be meant so, but explains a failure.
 */
function watch(phone: BrowserContext): void {
  phone.on('weberror', event => faults.push(`${event.page()?.url()}\n${event.error().stack || event.error().message}`))
  phone.on('console', message => {
    if (message.type() !== 'error' || message.text().startsWith('Failed to load resource')) return
    faults.push(`${message.page()?.url()}\n${message.text()}`)
  })
  phone.on('response', async response => {
    if (!response.url().endsWith('/platform/api')) return
    const answer = await response.json().catch(() => ({ code: response.status() }))
    if (answer.code !== 200)
      refusals.push(`The platform refused ${response.request().postDataJSON().command}: ${answer.code} ${answer.mess}`)
  })
}

/** Adds to a failure what was on the screen and what went wrong before, and keeps a picture. */
async function explain(failure: Error, name: string, before: string[]): Promise<Error> {
  const file = `${SHOTS}/failed ${name.replace(/[/\\:*?"<>|]/g, ' ').slice(0, 100)}`
  const screen = await page.locator('body').ariaSnapshot().catch(String)
  await page.screenshot({ path: `${file}.png` }).catch(() => {})
  failure.message = [failure.message, ...before, `On the screen (${file}.png):`, screen].join('\n\n')
  writeFileSync(`${file}.txt`, failure.message)
  // The journey's own line is what its author looks for.
  failure.stack = failure.stack
    ?.split('\n')
    .filter(line => !line.includes('support.ts'))
    .join('\n')
  return failure
}

/** Opens a page directly, as after typing its address: `open('pages/Home/Setting')`. */
export async function open(address: string, screen = page): Promise<void> {
  closedAt.delete(screen)
  // The address alone would be another place on the page that is open.
  if (screen.url().startsWith(`${sandbox.url}/#`)) await screen.goto('about:blank')
  await screen.goto(`${sandbox.url}/#/${address}`)
}

/** The screen of an app that runs. */
async function running(): Promise<Page> {
  const address = closedAt.get(page)
  if (address !== undefined) await open(address)
  return page
}

/** Opens the message with these words. */
export async function follow(words: string): Promise<void> {
  await open('pages/Home/MsgList')
  await tap(words)
}

/**
 * Somebody who has logged in on this phone before. The app is closed, and starts at the home tab unless a page is
 * opened.
 */
export async function login(phone: string): Promise<void> {
  const user = await askSandbox('log-in', { phone })
  // What the app has stored can be reached from any address of the same host.
  await page.goto(`${sandbox.url}/app/version.json`)
  await page.evaluate(
    stored => {
      localStorage.clear()
      for (const [key, value] of Object.entries(stored)) localStorage.setItem(key, value)
    },
    { token: user.token, userInfo: JSON.stringify(user), phoneNumber: phone, flagId: String(user.userId) },
  )
  closedAt.set(page, 'pages/Home/index')
}

/** Logs in by hand, and so comes where the app leads somebody like him. The sandbox's people share one password. */
export async function typeLogin(phone: string, password = 'Steel2026'): Promise<void> {
  await open('pages/Login/index')
  await type('手机号码', phone)
  await type('登录密码', password)
  await tap('我已阅读并同意遵守')
  await tap('登录')
  await page.waitForFunction(() => localStorage.getItem('token'), undefined, { timeout: PATIENCE })
}

interface Where {
  /** words that stand in the same card or row, where the screen has several of a kind */
  near?: string
}

/** Taps what bears these words: a button, a text, a field, an icon with that name. */
export async function tap(text: string, where: Where = {}): Promise<void> {
  const exact = { exact: true }
  const look = () =>
    find(
      `tap "${text}"`,
      where,
      [
        page.getByRole('button', { name: text, ...exact }),
        page.getByText(text, exact),
        page.getByLabel(text, exact),
        page.getByPlaceholder(text, exact),
      ],
      [page.getByText(text)],
    )
  await touch(look, async target => {
    await page.evaluate(() => window.eyes.beforeTap())
    await target.tap({ timeout: PATIENCE / 3 })
  })
}

/**
 * What was found may have gone by the time it is touched, with a list that has loaded anew: then it is looked for once
 * more.
 */
const touch = async (look: () => Promise<Locator>, act: (target: Locator) => Promise<void>): Promise<void> =>
  act(await look()).catch(async () => act(await look()))

/** Fills the field with this label or placeholder, or the one beside these words. */
export async function type(label: string, text: string, where: Where = {}): Promise<void> {
  const exact = { exact: true }
  const field = page.locator('input, textarea')
  const look = () =>
    find(
      `type into "${label}"`,
      where,
      [field.and(page.getByLabel(label, exact)), field.and(page.getByPlaceholder(label, exact))],
      [field.and(page.getByLabel(label)), field.and(page.getByPlaceholder(label))],
    )
  await touch(look, target => target.fill(text, { timeout: PATIENCE / 3 }))
}

/** Turns the wheels of a picker to these entries and confirms. */
export async function pick(...entries: string[]): Promise<void> {
  for (const entry of entries) {
    const option = page.locator('.van-picker-column__item').filter({ visible: true }).getByText(entry, { exact: true })
    await option.first().dispatchEvent('click', undefined, { timeout: PATIENCE })
  }
  await tap('确认')
}

/** Opens a field's choice and takes what bears these words. */
export async function choose(field: string, entry: string, where: Where = {}): Promise<void> {
  await tap(field, where)
  await tap(entry)
}

/** Chooses the day at which the sheet opens, or one with these entries. */
export async function chooseDay(field: string, ...entries: string[]): Promise<void> {
  await tap(field)
  await pick(...entries)
  await gone('取消')
}

/** Chooses a place, from the province down. */
export async function chooseRegion(field: string, regions: string[], where: Where = {}): Promise<void> {
  await tap(field, where)
  for (const region of regions) await tap(region)
  await tap('确定')
}

/**
 * Waits until the screen shows all these texts, in words or in fields. Blanks and line breaks don't matter. A message
 * that has been shown since the last tap counts, even when it has gone.
 */
export const see = (...texts: string[]): Promise<void> => waitForScreen(texts, true)

/** Waits until the screen shows none of these texts. */
export const gone = (...texts: string[]): Promise<void> => waitForScreen(texts, false)

async function waitForScreen(texts: string[], shown: boolean): Promise<void> {
  const screen = await running()
  const end = Date.now() + PATIENCE
  let wrong = texts
  do {
    const look = [texts, shown, Math.max(0, end - Date.now())] as const
    // Nothing comes of it where the app starts anew meanwhile.
    wrong = await screen
      .evaluate(([texts, shown, patience]) => window.eyes.wait(texts, shown, patience), look)
      .catch(() => wrong)
  } while (wrong.length && Date.now() < end)
  if (wrong.length) throw new Error(`${shown ? 'Not on the screen' : 'Still on the screen'}: ${wrong.join(', ')}`)
}

/** The cards of a list that tell of this. */
export const cardsWith = (text: string): Locator => page.getByRole('article').filter({ hasText: text })

/**
 * The number at the head of the first of them that is in sight. A long list draws what it holds a moment later:
 * `innerText` may be empty.
 */
export const codeOf = async (text: string): Promise<string> =>
  (await cardsWith(text).filter({ visible: true }).first().getByRole('heading').textContent())!.trim()

export const isDisabled = (button: string): Promise<boolean> =>
  page.getByRole('button', { name: button, exact: true }).isDisabled()

/** To the end of a list, which loads its next page there. */
export async function scrollToEnd(): Promise<void> {
  await page.mouse.move(200, 400)
  await page.mouse.wheel(0, 20_000)
}

/**
 * The phone's clock stands still, so that nothing that counts down is over before one has looked at it. `read` moves it
 * on.
 */
export const stopClock = (): Promise<void> =>
  page.evaluate(() => {
    for (const clock of [Date, performance]) {
      const now = clock.now()
      clock.now = () => now
    }
  })

/** Reads for so long that it can be agreed to. The phone's clock runs ahead for it, and nobody waits. */
export async function read(text: string): Promise<void> {
  await see(text)
  await page.evaluate(() => {
    const now = Date.now
    Date.now = () => now() + 5000
  })
}

/** Presses the phone's back key. An outside page goes back within itself first. */
export async function back(): Promise<void> {
  await page.evaluate(() => history.back())
  await page.waitForTimeout(100)
}

/** The user looks into another app and comes back. */
export const lookAway = (): Promise<void> =>
  page.evaluate(() => void document.dispatchEvent(new Event('visibilitychange')))

/** What a tap opens in the browser does its step there; then the user comes back. */
export async function outside(text: string, done: string): Promise<void> {
  const opened = page.waitForEvent('popup')
  await tap(text)
  const service = await opened
  await service.getByText(done).waitFor()
  await service.close()
  await lookAway()
}

/** Solves the picture puzzle before an SMS code. */
export async function passSlider(): Promise<void> {
  // Offered as soon as the puzzle stands; the busy mask lies over it a moment longer.
  await page.getByRole('button', { name: '换一张' }).waitFor({ timeout: PATIENCE })
  const slider = page.getByRole('slider')
  await slider.hover({ timeout: PATIENCE })
  const { x } = await askSandbox('slider')
  const block = (await slider.boundingBox())!
  const [left, top] = [block.x + block.width / 2, block.y + block.height / 2]
  await page.mouse.down()
  await page.mouse.move(left + x, top, { steps: 5 })
  await page.mouse.up()
  await gone('图形验证')
}

/** Has an SMS code sent, and enters it, or what the user takes for it. */
export async function enterSmsCode(field: string, code = SMS_CODE): Promise<void> {
  await tap('获取验证码')
  await passSlider()
  await see('手机验证码已发送！')
  await type(field, code)
}

/**
 * What the phone's album hands over from now on when the app asks for files. The name tells the kind; a certificate
 * is one of the pictures in `sandbox/certificates`.
 */
export function attach(...names: string[]): void {
  album = names
}

/** Sends again what has never been answered: he is asked whether he is sure of it. */
export async function sendAgain(button: string): Promise<void> {
  await tap(button)
  await see('上次提交未收到平台答复，可能已经成功。确定再次提交？')
  await tap('确定')
}

/** Puts files from the album on a form and waits until they are stored: before that nothing can be sent. */
export const upload = (...names: string[]): Promise<void> => uploadTo('', ...names)

/** The same where a form takes files in several places. */
export async function uploadTo(near: string, ...names: string[]): Promise<void> {
  attach(...names)
  await tap('上传图片', { near })
  await page.getByRole('button', { name: `查看${names[names.length - 1]}` }).waitFor({ timeout: PATIENCE })
  await gone('上传中')
}

/** Takes a certificate's picture, and waits for what is read from it. */
export const recognise = (slot: string, certificate: string, ...texts: string[]): Promise<void> =>
  recogniseAt('', slot, certificate, ...texts)

/** The same where a form takes that certificate in several places. */
export async function recogniseAt(near: string, slot: string, certificate: string, ...texts: string[]): Promise<void> {
  attach(certificate)
  await tap(slot, { near })
  await see(...texts)
  await gone('上传中')
}

/** Any picture will do, and the screen is one at hand. */
async function filesFor(names: string[]): Promise<{ name: string; mimeType: string; buffer: Buffer }[]> {
  const picture = await page.screenshot()
  return names.map(name => {
    const certificate = `sandbox/certificates/${name}`
    if (existsSync(certificate)) return { name, mimeType: 'image/svg+xml', buffer: readFileSync(certificate) }
    return /\.(png|jpe?g)$/.test(name)
      ? { name, mimeType: 'image/png', buffer: picture }
      : { name, mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') }
  })
}

/** What the app sends with a command from now on. */
export function sentWith(command: CommandName): Record<string, unknown>[] {
  const sent: Record<string, unknown>[] = []
  page.on('request', request => {
    const envelope = request.url().endsWith('/platform/api') && request.postDataJSON()
    if (envelope?.command === command) sent.push(envelope.data)
  })
  return sent
}

/** Lays something over what the platform answers to a command. */
export const storeOtherwise = (command: CommandName, change: object): Promise<unknown> =>
  page.route('**/platform/api', async route => {
    if (route.request().postDataJSON().command !== command) return route.fallback()
    const response = await route.fetch()
    const answer = await response.json()
    await route.fulfill({ response, json: { ...answer, data: { ...answer.data, ...change } } })
  })

/** From now on it answers as it is. */
export const storeAsItIs = (): Promise<void> => page.unroute('**/platform/api')

/** Uses one of the sandbox's own switches, which `sandbox/switches.ts` lists. */
export async function askSandbox<Name extends keyof Switches>(
  name: Name,
  ...[record]: Parameters<Switches[Name]>
): Promise<ReturnType<Switches[Name]>> {
  const answer = await fetch(`${sandbox.url}/sandbox/${name}`, { method: 'POST', body: JSON.stringify(record ?? {}) })
  if (!answer.ok) throw new Error(await answer.text())
  return (await answer.json()) as ReturnType<Switches[Name]>
}

async function until(isTrue: () => Promise<boolean>, complaint: () => string): Promise<void> {
  const end = Date.now() + PATIENCE
  while (!(await isTrue())) {
    if (Date.now() > end) throw new Error(complaint())
    await page.waitForTimeout(50)
  }
}

/**
 * The first of the candidates that has an element which a finger can reach, and there the one nearest to `near`. One
 * that is covered is waited for, because a toast or a mask goes away: else "登录" would soon be "登录密码". Those that
 * only contain the words count a moment later: the screen may still load what is meant.
 */
async function find(wish: string, { near = '' }: Where, exact: Locator[], similar: Locator[]): Promise<Locator> {
  await running()
  const start = Date.now()
  const waitsUntil = start + PATIENCE / 3
  let found: Locator | undefined
  await until(
    async () => {
      for (const candidate of Date.now() < start + 500 ? exact : [...exact, ...similar]) {
        const { index, covered } = await candidate.evaluateAll(nearestInReach, near)
        if (index >= 0) found = candidate.nth(index)
        if (found || (covered && Date.now() < waitsUntil)) break
      }
      return !!found
    },
    () => `Nothing to ${wish}${near && ` near "${near}"`}`,
  )
  return found!
}

/** Runs in the page. */
function nearestInReach(elements: Element[], near: string): { index: number; covered: boolean } {
  const levelsTo = (element: Element) => {
    let levels = 0
    for (let at: Element | null = element; at; at = at.parentElement, levels++) {
      if ((at as HTMLElement).innerText?.includes(near)) return levels
    }
    return Infinity
  }
  const isInReach = (element: Element) => {
    element.scrollIntoView({ block: 'nearest' })
    const box = element.getBoundingClientRect()
    const hit = document.elementFromPoint(box.x + box.width / 2, box.y + box.height / 2)
    return !!hit && (element.contains(hit) || (hit.contains(element) && !hit.contains(document.body)))
  }
  const inOrder = elements
    .map((element, index) => ({ element, index, levels: near ? levelsTo(element) : 0 }))
    .filter(({ element, levels }) => element.checkVisibility() && levels < Infinity)
    .sort((a, b) => a.levels - b.levels)
  // What is farther away belongs to another card, also while something covers the nearest.
  const nearest = inOrder.filter(({ levels }) => levels === inOrder[0].levels)
  return { index: nearest.find(({ element }) => isInReach(element))?.index ?? -1, covered: nearest.length > 0 }
}
