import { isNative } from './platform'

const plugin = () => import('@capacitor/app')

/** Leaves the app. A browser has nothing to leave. */
export function exitApp(): void {
  if (isNative) void plugin().then(({ App }) => App.exitApp())
}

/** Tells of the phone's back key and of each return to the foreground. */
export function watchApp(events: { back: () => void; foreground: () => void }): void {
  if (isNative) {
    void plugin().then(({ App }) => {
      void App.addListener('backButton', events.back)
      void App.addListener('resume', events.foreground)
    })
    return
  }
  document.addEventListener('visibilitychange', () => {
    if (!document.hidden) events.foreground()
  })
  // One entry of the browser's history stands for the back key and is put back each time it is used.
  history.replaceState('below', '')
  history.pushState('app', '')
  addEventListener('popstate', ({ state }) => {
    if (!state) return location.reload() // somebody has typed another address
    history.pushState('app', '')
    events.back()
  })
}
