import { isNative } from './platform'

/** Takes the launch picture away: the phone's own, and the one that `index.html` paints. */
export function closeLaunchScreen(): void {
  document.getElementById('launch')?.remove()
  closeSplash()
}

/** Takes only the phone's own away, which hides everything the app draws. */
export function closeSplash(): void {
  if (isNative) void import('@capacitor/splash-screen').then(({ SplashScreen }) => SplashScreen.hide())
}

/**
 * Tells the updater that these screens and scripts have started. A package that doesn't say so within ten seconds is
 * taken back.
 */
export function confirmStart(): void {
  if (isNative)
    void import('@capgo/capacitor-updater').then(({ CapacitorUpdater }) => CapacitorUpdater.notifyAppReady())
}
