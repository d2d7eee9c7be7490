import { existsSync } from 'node:fs'
import { dirname, basename } from 'node:path'
import { pages } from '../src/config/pages.ts'
import { journey, login, open, page } from './support.ts'

/** Every page opens by its address alone, without the records that the page before it would hand over. */
const routes = Object.keys(pages).filter(route => existsSync(`src/${route}.vue`))

for (const folder of new Set(routes.map(route => dirname(route)))) {
  const here = routes.filter(route => dirname(route) === folder)
  journey(`opens ${folder}: ${here.map(route => basename(route)).join(', ')}`, async () => {
    await login('13800000001')
    await Promise.all(here.map(async (route) => {
      const tab = await page.context().newPage()
      await open(route, tab)
      await tab.locator('[data-route]').first().waitFor({ state: 'attached' })
      await tab.waitForLoadState('networkidle')
    }))
  })
}
