import { isNative } from './platform'

const plugin = () => import('@capacitor/app')

/** Closes the app. Does nothing in a browser. */
export function exitApp(): void {
  if (isNative) void plugin().then(({ App }) => App.exitApp())
}

/** Sends the app to the background, where it stays as it is. */
export function hideApp(): void {
  if (isNative) void plugin().then(({ App }) => App.minimizeApp())
}

/** Calls `back` for the phone's back key, and `foreground` whenever the user returns to the app. */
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
  // In a browser its back button is the back key. Each press uses up an extra history entry, which is then added again.
  history.replaceState('below', '')
  history.pushState('app', '')
  addEventListener('popstate', ({ state }) => {
    if (!state) return location.reload() // the user has typed another address
    history.pushState('app', '')
    events.back()
  })
}
