import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from './App.vue'
import './static/theme.css'
import './static/app.css'
import { askAhead } from './api/ahead'
import { post } from './api/httpRequest'
import { loadForms } from './api/inForm'
import { ENTRY_PAGE, pages as registry } from './config/pages'
import { closeLaunchScreen, confirmStart } from './device/launchScreen'
import { openStorage, storage } from './device/storage'
import { launch } from './launch'
import { askConsent } from './shell/consent'
import { startStack, topPage } from './shell/stack'
import { bringUserInForm, isLoggedIn } from './store/session'
import { afterPaint } from './util/afterPaint'
import { startClock } from './util/platformTime'

/** The pages that open first. The list of all the others is long, so it loads later. */
const firstPages = import.meta.glob('./pages/{Login,Home,Shop,sellerCenter/orderManage}/index.vue')
const pages = Object.fromEntries(
  Object.keys(registry)
    .map(route => `./${route}.vue`)
    .map(file => [file, firstPages[file] ?? (async () => (await import('./pageFiles')).pageFiles[file]())]),
) as Parameters<typeof startStack>[0]

if (import.meta.env.DEV) {
  Object.assign(registry, { 'pages/gallery': { title: '控件' } })
  pages['./pages/gallery.vue'] = () => import('./gallery/Gallery.vue')
}

async function start(): Promise<void> {
  await openStorage()
  startClock(Number(storage.get('clockAhead')), ahead => storage.set('clockAhead', String(ahead)))
  bringUserInForm()
  await askConsent()
  // The login would only send on a user who is logged in.
  const startsAtHome = isLoggedIn() && /^(#\/pages\/Home\/index)?$/.test(location.hash)
  const starting = startStack(pages, startsAtHome ? 'pages/Home/index' : ENTRY_PAGE, address => askAhead(address, post))
  if (isLoggedIn()) loadForms().catch(() => {}) // with the first page, not after it
  await starting
  void afterPaint().then(() => document.getElementById('app')!.classList.remove('opening'))
  createApp(App).use(createPinia()).mount('#app')
  // The login page takes the launch picture away itself, when it knows whether it is needed.
  if (topPage.value?.route !== ENTRY_PAGE) closeLaunchScreen()
  // A broken update leaves the place of the first page empty. Unconfirmed, it makes way for the version before.
  if (document.querySelector('.page-content')?.childElementCount) confirmStart()
  await afterPaint()
  launch()
  import('./pageFiles').catch(() => {}) // the next page will need it
}

void start()
