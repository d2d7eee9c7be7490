import { existsSync } from 'node:fs'
import axe from 'axe-core'
import type { Page } from 'playwright-core'
import { pages } from '../src/config/pages.ts'
import { journey, login, open, page } from './support.ts'

/** Pages that send a logged-in user on. */
const ENTRIES = ['pages/Login/index', 'pages/Login/VfLogin']

/** The rules: texts with enough contrast, and names for screen readers. */
const RULES = [
  'color-contrast',
  'button-name',
  'link-name',
  'label',
  'image-alt',
  'aria-dialog-name',
  'aria-input-field-name',
  'aria-toggle-field-name',
  'select-name',
  'duplicate-id-aria',
]

/** Opens each page by its address only, without a query. */
const routes = Object.keys(pages).filter(route => existsSync(`src/${route}.vue`))

/** The number of pages that are checked at the same time. */
const TABS = 4
const behindLogin = routes.filter(route => !ENTRIES.includes(route))

sweep(ENTRIES)
for (let first = 0; first < behindLogin.length; first += 24) {
  sweep(behindLogin.slice(first, first + 24), () => login('13800000001'))
}

function sweep(here: string[], enter?: () => Promise<void>): void {
  journey(`opens ${here.join(', ')}`, async () => {
    await enter?.()
    const left = [...here]
    const faults: string[] = []
    await Promise.all(
      Array.from({ length: TABS }, async () => {
        const tab = await page.context().newPage()
        for (let route = left.shift(); route; route = left.shift()) {
          await open(route, tab)
          await tab.locator(`[data-route="${route}"]`).waitFor({ state: 'attached' })
          await tab.waitForLoadState('networkidle')
          // Checks again, because a colour may have been changing during the first check.
          const seen = await faultsOn(tab)
          const again = seen.length ? await faultsOn(tab) : []
          for (const fault of again) if (seen.includes(fault)) faults.push(`${route}  ${fault}`)
        }
      }),
    )
    if (faults.length) throw new Error(faults.join('\n'))
  })
}

/** Runs in the page: whether all animations have ended, except endless ones. */
const isStill = () =>
  document.getAnimations().every(({ effect }) => effect?.getComputedTiming().iterations === Infinity)

/**
 * Runs in the page: finds form rows whose content is wider than the row. Focusing such a field scrolls its text out of
 * sight.
 */
const wideRows = () =>
  [...document.querySelectorAll('.van-field')]
    .filter(row => row.scrollWidth > row.clientWidth)
    .map(row => `wider than its card  ${row.textContent}`)

/** Joins elements with the same fault into one line. */
async function faultsOn(tab: Page): Promise<string[]> {
  await tab.waitForFunction(isStill)
  await tab.evaluate(axe.source)
  const { violations } = await tab.evaluate(
    rules => (window as unknown as { axe: typeof axe }).axe.run({ runOnly: rules }),
    RULES,
  )
  const faults = new Map<string, string>()
  for (const { id, nodes } of violations) {
    for (const {
      html,
      any: [reason],
    } of nodes) {
      const { fgColor, bgColor, contrastRatio } = reason?.data ?? {}
      const rule = contrastRatio ? `${id} ${contrastRatio} (${fgColor} on ${bgColor})` : id
      const element = html.replace(/ (data-v-\w+|style|src)="[^"]*"/g, '')
      faults.set(rule + element.split('>')[0], `${rule}  ${element.slice(0, 100)}`)
    }
  }
  return [...faults.values(), ...(await tab.evaluate(wideRows))]
}
