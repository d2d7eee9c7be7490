import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from './App.vue'
import './static/theme.css'
import './static/app.css'
import { askEarly } from './api/httpRequest'
import { ENTRY_PAGE, pages as registry } from './config/pages'
import { closeLaunchScreen, confirmStart } from './device/launchScreen'
import { openStorage } from './device/storage'
import { launch } from './launch'
import { askConsent } from './shell/consent'
import { startStack, topPage } from './shell/stack'
import { isLoggedIn } from './store/session'

const pages = {
  // The folders `components/` and `comps/` hold parts of pages. One file there is a page all the same.
  ...import.meta.glob(['./pages/**/*.vue', '!**/components/**', '!**/comps/**']),
  ...import.meta.glob('./pages/sellerCenter/orderManage/components/complain.vue'),
} as Parameters<typeof startStack>[0]

if (import.meta.env.DEV) {
  Object.assign(registry, { 'pages/gallery': { title: '控件' } })
  pages['./pages/gallery.vue'] = () => import('./gallery/Gallery.vue')
}

/** The prices that home always shows first. */
const HOME_ASKS = ['query_today_price_index', 'query_quandix_price_index'] as const

async function start(): Promise<void> {
  await openStorage()
  await askConsent()
  // The login would only send on a user who is logged in.
  const startsAtHome = isLoggedIn() && /^(#\/pages\/Home\/index)?$/.test(location.hash)
  const prices = startsAtHome ? HOME_ASKS.map(command => askEarly(command, {})) : []
  await startStack(pages, startsAtHome ? 'pages/Home/index' : ENTRY_PAGE)
  // Drawing the page keeps a slow phone busy, so prices that are about to come are awaited: then it is drawn once.
  if (prices.length) await Promise.race([Promise.allSettled(prices), new Promise(resolve => setTimeout(resolve, 50))])
  createApp(App).use(createPinia()).mount('#app')
  // The login page takes the launch picture away itself, when it knows whether it is needed.
  if (topPage.value?.route !== ENTRY_PAGE) closeLaunchScreen()
  confirmStart()
  launch()
}

void start()
