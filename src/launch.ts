import { copyByTouch } from '@/shell/copyByTouch'
import { watchApp } from './device/app'
import { makeRoomForKeyboard } from './device/keyboard'
import { watchNetwork } from './device/network'
import { platform } from './device/platform'
import { hasConsent } from './shell/consent'
import { ignoreSecondTaps } from './shell/doubleTap'
import { toastAfter } from './shell/feedback'
import { pageForeground, pressBackKey } from './shell/stack'
import { useAppStore } from './store/modules/app'
import { isLoggedIn } from './store/session'
import { readTyping } from './util/typing'

/** Starts all that runs beside the pages. Called once, when the first page is on the screen. */
export function launch(): void {
  watchApp({
    back: pressBackKey,
    foreground() {
      pageForeground()
      comeForward()
    },
  })
  ignoreSecondTaps()
  copyByTouch()
  readTyping()
  void makeRoomForKeyboard()
  if (hasConsent()) {
    tellWhenOffline()
    // At once, because a tap on a notification may have started the app.
    void import('./features/messages/push').then(push => push.watchMessages())
  }
  // What the first page has asked for is drawn first.
  setTimeout(() => {
    if (platform === 'android') void checkForUpdate()
    comeForward()
  }, 300)
}

const checkForUpdate = () => import('@/shell/selfUpdate').then(({ update }) => update())

/** Runs at the start and on each return of the app to the foreground. */
function comeForward(): void {
  if (platform === 'ios') void checkForUpdate()
  if (isLoggedIn()) useAppStore().refresh()
}

/** Tells the user if the phone stays offline. Short breaks are ignored: phones often change between networks. */
function tellWhenOffline(): void {
  let notice: ReturnType<typeof setTimeout> | undefined
  watchNetwork(connected => {
    clearTimeout(notice)
    notice = connected ? undefined : setTimeout(() => toastAfter('请检查当前网络是否正常'), 500)
  })
}
