import { isNative } from './platform'

/** Calls back whenever the phone goes online or offline. */
export function watchNetwork(changed: (connected: boolean) => void): void {
  if (isNative) {
    void import('@capacitor/network').then(({ Network }) => {
      void Network.addListener('networkStatusChange', ({ connected }) => changed(connected))
    })
    return
  }
  addEventListener('online', () => changed(true))
  addEventListener('offline', () => changed(false))
}

/** Whether the phone has no connection, so that nothing can be sent. */
export const isOffline = (): boolean => navigator.onLine === false
