import { isNative } from './platform'

/** Tells of each change of the connection. */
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

/** What is sent now can't leave the phone. */
export const isOffline = (): boolean => navigator.onLine === false
