import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import {
  type Browser,
  type BrowserContext,
  chromium,
  type ElementHandle,
  type Locator,
  type Page,
} from 'playwright-core'
import { beforeAll, inject, test, vi } from 'vitest'
import { type Habit, HABITS } from '../sandbox/habits.ts'
import type { Sandbox } from '../sandbox/server.ts'
import type { Switches } from '../sandbox/switches.ts'
import { SMS_CODE } from '../sandbox/world/codes.ts'
import type { CommandName } from '../src/api/commandName.ts'
import { chromiumPath } from '../tools/browsers.ts'
import { openEyes } from './eyes.ts'

/**
 * What a journey can do on the phone. Everything is found by the words on the screen:
 *
 *     journey('a buyer changes the password', async () => {
 *       await login('13800000001')
 *       await tap('我的')
 *       …
 *       await see('修改成功')
 *     })
 *
 * Each journey starts with the sandbox's first records and a new phone. The bank and other companies do their part only
 * at `askSandbox('hurry')`. A journey also fails if the app throws an error, if the sandbox can't answer a command, or if
 * an answer that `next` has changed is never asked for.
 */

/** How long a screen may take to show what is looked for. */
const PATIENCE = 15_000
const LONGEST_JOURNEY = 170_000
const SHOTS = '.cache/shots'

let sandbox: Sandbox

/** The screen of the running journey. Use it only for what the helpers below can't do. */
export let page: Page
let album: string[]
/** all phones of the running journey, and the errors on them */
let phones: BrowserContext[] = []
let faults: string[] = []
/** For phones on which the app is closed: the page at which it starts, as soon as the journey looks at the screen. */
const closedAt = new WeakMap<Page, string>()

/** The browser for all journeys of this process, from any file. */
const shared = globalThis as { browser?: Promise<Browser> }

beforeAll(async () => {
  mkdirSync(SHOTS, { recursive: true })
  // With site isolation, taps miss their place in a page that is shown inside another.
  await (shared.browser ??= chromium.launch({
    executablePath: chromiumPath(),
    args: ['--disable-site-isolation-trials'],
  }))
})

/** Starts a sandbox with its first records. They are in its modules, so these are loaded anew. */
async function newSandbox(): Promise<Sandbox> {
  vi.resetModules()
  const { startSandbox } = await import('../sandbox/server.ts')
  const { standStill } = await import('../sandbox/world/later.ts')
  standStill()
  return startSandbox({ port: 0, dist: inject('dist') })
}

let count = 0

/**
 * Every other journey of a file meets a platform that answers with all `HABITS`. HABITS=codes,times runs all journeys with
 * these two, HABITS= without any.
 */
function habitsOfNext(): Habit[] {
  const { HABITS: wish = count++ % 2 ? HABITS.join() : '' } = process.env
  return wish.split(',').filter(Boolean) as Habit[]
}

export function journey(name: string, walk: () => Promise<void>): void {
  test(name, async () => {
    sandbox = await newSandbox()
    const habits = habitsOfNext()
    await askSandbox('habits', { as: habits })
    phones = []
    faults = []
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
      throw await explain(failure as Error, name, [
        ...(habits.length ? [`The platform had the habits ${habits}.`] : []),
        ...sandbox.faults(),
        ...faults,
        ...sandbox.refusals,
      ])
    } finally {
      clearTimeout(timer)
      for (const phone of phones) {
        // `serveOtherwise` may still wait for an answer that nobody needs any more.
        for (const screen of phone.pages()) await screen.unrouteAll({ behavior: 'ignoreErrors' })
        await phone.close()
      }
      await sandbox.stop()
    }
  })
}

/** Makes a new phone, without animations, so that journeys don't wait for them. */
async function newPage(): Promise<Page> {
  const phone = await (
    await shared.browser!
  ).newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    reducedMotion: 'reduce',
    timezoneId: new Intl.DateTimeFormat().resolvedOptions().timeZone, // the same day as the sandbox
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
 * Makes a second phone, for another user. All helpers inside the function that it gets act on that phone:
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
    page = first // Not after a failure: that has to show the second phone's screen.
  }
}

/** Collects uncaught errors and errors in the console, which make the journey fail. */
function watch(phone: BrowserContext): void {
  phone.on('weberror', event => faults.push(`${event.page()?.url()}\n${event.error().stack || event.error().message}`))
  phone.on('console', message => {
    if (message.type() !== 'error' || message.text().startsWith('Failed to load resource')) return
    // The browser already says so while `RichText` parses a text to take its scripts out.
    if (message.text().startsWith('Executing inline event handler violates')) return
    faults.push(`${message.page()?.url()}\n${message.text()}`)
  })
}

/** Adds the errors so far and the screen's text to a failure, and saves a picture. */
async function explain(failure: Error, name: string, before: string[]): Promise<Error> {
  const file = `${SHOTS}/failed ${name.replace(/[/\\:*?"<>|]/g, ' ').slice(0, 100)}`
  const screen = await page.locator('body').ariaSnapshot().catch(String)
  const told = await page.evaluate(() => window.eyes.told()).catch(() => [])
  await page.screenshot({ path: `${file}.png` }).catch(() => {})
  if (told.length) before.push(`Told since the last tap: ${told.join(', ')}`)
  failure.message = [failure.message, ...before, `On the screen (${file}.png):`, screen].join('\n\n')
  writeFileSync(`${file}.txt`, failure.message)
  // Without the lines of this file, the first one is that of the journey.
  failure.stack = failure.stack
    ?.split('\n')
    .filter(line => !line.includes('support.ts'))
    .join('\n')
  return failure
}

/** Opens a page by its address: `open('pages/Home/Setting')`. */
export async function open(address: string, screen = page): Promise<void> {
  closedAt.delete(screen)
  // Only the part after "#" differs, so the browser would not load the app anew.
  if (screen.url().startsWith(`${sandbox.url}/#`)) await screen.goto('about:blank')
  await screen.goto(`${sandbox.url}/#/${address}`)
}

/** The screen. Starts the app if it is closed. */
async function running(): Promise<Page> {
  const address = closedAt.get(page)
  if (address !== undefined) await open(address)
  return page
}

/** Opens the to-do message with these words. */
export async function follow(words: string): Promise<void> {
  await open('pages/Home/MsgList')
  await tap(words)
}

/**
 * Logs a user in at once, without the login form. The app is closed then. It starts at the home tab, or at the page
 * that the journey opens.
 */
export async function login(phone: string): Promise<void> {
  const user = await askSandbox('log-in', { phone })
  // Any address of the host will do to reach the app's `localStorage`.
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

/** Logs in by the login form, to see where the app leads this user. All users of the sandbox have the same password. */
export async function typeLogin(phone: string, password = 'Steel2026'): Promise<void> {
  await open('pages/Login/index')
  await type('手机号码', phone)
  await type('登录密码', password)
  await tap('我已阅读并同意遵守')
  await tap('登录')
  await page.waitForFunction(() => localStorage.getItem('token'), undefined, { timeout: PATIENCE })
}

/** An element itself: a locator might find another one when it is used, if the page was drawn meanwhile. */
type Target = ElementHandle<HTMLElement>

interface Where {
  /** words in the same card or row, if the screen has several that fit */
  near?: string
}

/** Taps the button, text, field or icon with these words. */
export async function tap(text: string, where: Where = {}): Promise<void> {
  const exact = { exact: true }
  const look = () =>
    find(
      `tap "${text}"`,
      where,
      [
        page.getByRole('button', { name: text, ...exact }),
        // While a button is busy it shows no text. It may be the one.
        page.locator('.van-button--loading'),
        page.getByText(text, exact),
        page.getByLabel(text, exact),
        page.getByPlaceholder(text, exact),
      ],
      [page.getByText(text)],
    )
  await touch(look, async target => {
    await page.evaluate(() => window.eyes.beforeTap())
    await target.tap({ timeout: PATIENCE / 3 }).catch(async failure => {
      // On a busy machine the time may be over although the page has received the tap. A second one would do it twice.
      if (!(await page.evaluate(() => window.eyes.isTapped()))) throw failure
    })
  })
}

/** Finds an element and acts on it. Looks again if the element has gone meanwhile, because a list was loaded anew. */
async function touch(look: () => Promise<Target>, act: (target: Target) => Promise<void>): Promise<void> {
  const end = Date.now() + PATIENCE
  for (;;) {
    const target = await look()
    try {
      return await act(target)
    } catch (failure) {
      if (Date.now() > end) throw failure
    }
  }
}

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

/** Opens a field's list and takes the entry with these words. */
export async function choose(field: string, entry: string, where: Where = {}): Promise<void> {
  await tap(field, where)
  await tap(entry)
}

/** Chooses a day by these entries; without any, the day that is shown first. */
export async function chooseDay(field: string, ...entries: string[]): Promise<void> {
  await tap(field)
  await pick(...entries)
  await gone('取消')
}

/** Chooses a region by its names, the province first. */
export async function chooseRegion(field: string, regions: string[], where: Where = {}): Promise<void> {
  await tap(field, where)
  for (const region of regions) await tap(region)
  await tap('确定')
}

/**
 * Waits until the screen shows all these texts, also inside fields. Blanks and line breaks don't matter. A message that
 * was shown since the last tap counts, even if it has gone.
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
    // This fails if the app restarts meanwhile.
    wrong = await screen
      .evaluate(([texts, shown, patience]) => window.eyes.wait(texts, shown, patience), look)
      .catch(() => wrong)
  } while (wrong.length && Date.now() < end)
  if (wrong.length) throw new Error(`${shown ? 'Not on the screen' : 'Still on the screen'}: ${wrong.join(', ')}`)
}

/** The cards of a list that contain this text. */
export const cardsWith = (text: string): Locator => page.getByRole('article').filter({ hasText: text })

/** The number at the top of the first such card. Trap: don't use `innerText`. It may be still empty in a long list. */
export const codeOf = async (text: string): Promise<string> =>
  (await cardsWith(text).filter({ visible: true }).first().getByRole('heading').textContent())!.trim()

export const isDisabled = (button: string): Promise<boolean> =>
  page.getByRole('button', { name: button, exact: true }).isDisabled()

/** Scrolls to the end of a list, which then loads its next page. */
export async function scrollToEnd(): Promise<void> {
  // A list draws the rows on the screen first, and the others when they are there.
  await page.evaluate(() => new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve))))
  await page.mouse.move(200, 400)
  await page.mouse.wheel(0, 20_000)
}

/**
 * Stops the phone's clock, so that no countdown ends before the journey has looked at it. `read` moves the clock on.
 */
export const stopClock = (): Promise<void> =>
  page.evaluate(() => {
    for (const clock of [Date, performance]) {
      const now = clock.now()
      clock.now = () => now
    }
  })

/**
 * Waits until the user has read a text for long enough to agree. Moves the phone's clock on instead of really waiting.
 */
export async function read(text: string): Promise<void> {
  await see(text)
  await page.evaluate(() => {
    const now = Date.now
    Date.now = () => now() + 5000
  })
}

/** Presses the phone's back key. An outside page goes back within itself first. */
export const back = (): Promise<void> => page.evaluate(() => window.eyes.back())

/** Leaves a form that is filled in, which the app asks about. */
export async function giveUp(): Promise<void> {
  await page.waitForFunction(() => window.eyes.isIdle()) // While a step is on its way, nobody can leave.
  await back()
  await see('已填写的内容不会保留，确定离开？')
  await tap('离开')
}

/** Switches to another app and back. */
export const lookAway = (): Promise<void> =>
  page.evaluate(() => void document.dispatchEvent(new Event('visibilitychange')))

/** Taps a link to an outside page, waits there for the text `done`, and returns to the app. */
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
  // This button shows that the puzzle has been loaded.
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

/** Asks for an SMS code and enters it, or a wrong one. */
export async function enterSmsCode(field: string, code = SMS_CODE): Promise<void> {
  await tap('获取验证码')
  await passSlider()
  await see('手机验证码已发送！')
  await type(field, code)
}

/**
 * Sets the files that the phone hands over when the app asks for some. The name's ending tells the kind of file. The
 * certificates are the pictures in `sandbox/certificates`.
 */
export function attach(...names: string[]): void {
  album = names
}

/** Taps a button again after a lost answer, and confirms the question about sending twice. */
export async function sendAgain(button: string): Promise<void> {
  await tap(button)
  await see('未收到平台答复，可能已经成功。')
  await tap('确定')
}

/** Adds files to a form and waits until they are uploaded, because nothing can be sent before. */
export const upload = (...names: string[]): Promise<void> => uploadTo('', ...names)

/** The same where a form takes files in several places. */
export async function uploadTo(near: string, ...names: string[]): Promise<void> {
  attach(...names)
  await tap('上传图片', { near })
  await page.getByRole('button', { name: `查看${names[names.length - 1]}` }).waitFor({ timeout: PATIENCE })
  await gone('上传中')
}

/** Adds the picture of a certificate, and waits until these texts have been read from it. */
export const recognise = (slot: string, certificate: string, ...texts: string[]): Promise<void> =>
  recogniseAt('', slot, certificate, ...texts)

/** The same where a form takes that certificate in several places. */
export async function recogniseAt(near: string, slot: string, certificate: string, ...texts: string[]): Promise<void> {
  attach(certificate)
  await tap(slot, { near })
  await see(...texts)
  await gone('上传中')
}

/** Makes files with these names. Any picture will do, so it takes one of the screen. */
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

/** Collects the data that the app sends with a command from now on. */
export function sentWith(command: CommandName): Record<string, unknown>[] {
  const sent: Record<string, unknown>[] = []
  page.on('request', request => {
    const envelope = request.url().endsWith('/platform/api') && request.postDataJSON()
    if (envelope?.command === command) sent.push(envelope.data)
  })
  return sent
}

let served = 0

/** Changes fields in the platform's answers to a command. With null it answers without a record. */
export function serveOtherwise(command: CommandName, change: object | null): Promise<unknown> {
  const mine = served
  return page.route('**/platform/api', async route => {
    if (mine !== served || route.request().postDataJSON().command !== command) return route.fallback()
    const response = await route.fetch()
    const answer = await response.json()
    await route.fulfill({ response, json: { ...answer, data: change && { ...answer.data, ...change } } })
  })
}

/** Ends all changes by `serveOtherwise`. The routes stay: a script that loads while one ends would get lost. */
export const serveAsUsual = (): void => void served++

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
 * Finds the element to tap or to type into: of the first locator that has one in reach, the one closest to `near`.
 *
 * It waits for an element that is covered, because a toast or a mask soon goes away, for a button that is busy, and for
 * answers, which may bring a better match. Else "登录" might find "登录密码". For the same reason, texts that only contain
 * the words count after half a second.
 */
async function find(wish: string, { near = '' }: Where, exact: Locator[], similar: Locator[]): Promise<Target> {
  await running()
  const start = Date.now()
  const waitsUntil = start + PATIENCE / 3
  const look = async () => {
    const isSettled = Date.now() > waitsUntil || (await page.evaluate(() => window.eyes.isIdle()))
    const candidates = Date.now() < start + 500 ? exact : [...exact, ...similar]
    for (const candidate of isSettled ? candidates : exact.slice(0, 1)) {
      const sight = await candidate.evaluateAll(nearestInReach, near)
      if (sight === 'found') return { candidate, target: await page.evaluateHandle(() => window.eyes.found!) }
      if (sight === 'covered' && Date.now() < waitsUntil) return
    }
  }
  let found: Target | undefined
  await until(
    async () => {
      const first = await look()
      if (!first) return false
      // The page may have been drawn after the better locators had found nothing.
      const last = first.candidate === exact[0] ? first : await look()
      if (last?.candidate === first.candidate) found = last.target
      return !!found
    },
    () => `Nothing to ${wish}${near && ` near "${near}"`}`,
  )
  return found!
}

/** Runs in the page. Keeps the element to take, and returns whether there is one, or one that is only covered. */
function nearestInReach(elements: HTMLElement[], near: string): 'found' | 'covered' | undefined {
  // What a long list doesn't draw, because it is far from the screen, has no inner text.
  const textOf = (element: HTMLElement) => element.innerText || element.textContent || ''
  const cards = [...document.querySelectorAll('article')].filter(
    card => near && card.checkVisibility() && textOf(card).includes(near),
  )
  const levelsTo = (element: HTMLElement) => {
    // The right card may not have its button yet. Another card's isn't meant.
    if (cards.length && element.closest('article') && !cards.some(card => card.contains(element))) return Infinity
    let levels = 0
    for (let at: HTMLElement | null = element; at; at = at.parentElement, levels++) {
      if (textOf(at).includes(near)) return levels
    }
    return Infinity
  }
  const isInReach = (element: Element) => {
    element.scrollIntoView({ block: 'nearest' })
    const box = element.getBoundingClientRect()
    const hit = document.elementFromPoint(box.x + box.width / 2, box.y + box.height / 2)
    if (hit?.closest('.van-button--loading')) return false
    return !!hit && (element.contains(hit) || (hit.contains(element) && !hit.contains(document.body)))
  }
  const inOrder = elements
    .map(element => ({ element, levels: near ? levelsTo(element) : 0 }))
    .filter(({ element, levels }) => element.checkVisibility() && levels < Infinity)
    .sort((a, b) => a.levels - b.levels)
  // Elements farther away belong to another card, even if the nearest one is covered now.
  const nearest = inOrder.filter(({ levels }) => levels === inOrder[0].levels)
  window.eyes.found = nearest.find(({ element }) => isInReach(element))?.element
  if (window.eyes.found) return 'found'
  return nearest.length ? 'covered' : undefined
}
