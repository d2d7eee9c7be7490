import { isNative } from './platform'

const plugin = () => import('@capacitor/app').then(module => module.App)

/** Leaves the app. A browser has nothing to leave. */
export function exitApp(): void {
  if (isNative) void plugin().then(app => app.exitApp())
}

/** Tells of the phone's back key and of each return to the foreground. */
export function watchApp(events: { back: () => void; foreground: () => void }): void {
  if (isNative) {
    void plugin().then((app) => {
      void app.addListener('backButton', events.back)
      void app.addListener('resume', events.foreground)
    })
    return
  }
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) events.foreground()
  })
  // One entry of the browser's history stands for the back key and is put back each time it is used.
  history.pushState('app', '')
  addEventListener('popstate', () => {
    history.pushState('app', '', location.href)
    events.back()
  })
}
