import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from './App.vue'
import './static/theme.css'
import './static/app.css'
import { openStorage } from './device/storage'
import { launch } from './launch'
import { startStack } from './shell/stack'

const pages = {
  // Parts of one page stand beside it in `components/` or `comps/`; one page stands there too.
  ...import.meta.glob(['./pages/**/*.vue', '!**/components/**', '!**/comps/**']),
  ...import.meta.glob('./pages/sellerCenter/orderManage/components/complain.vue'),
} as Parameters<typeof startStack>[0]

async function start(): Promise<void> {
  await openStorage()
  createApp(App).use(createPinia()).mount('#app')
  void startStack(pages)
  launch()
}

void start()
