/** Calls back whenever the phone goes online or offline. */
export function watchNetwork(changed: (connected: boolean) => void): void {
  addEventListener('online', () => changed(true))
  addEventListener('offline', () => changed(false))
}

/** Whether the phone has no connection, so that nothing can be sent. */
export const isOffline = (): boolean => navigator.onLine === false
