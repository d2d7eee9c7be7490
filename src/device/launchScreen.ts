import { isNative } from './platform'

/** Removes both launch pictures: the phone's and the one in `index.html`. */
export function closeLaunchScreen(): void {
  document.getElementById('launch')?.remove()
  closeSplash()
}

/** Removes only the phone's, which covers everything that the app shows. */
export function closeSplash(): void {
  if (isNative) void import('@capacitor/splash-screen').then(({ SplashScreen }) => SplashScreen.hide())
}

/** Tells the updater that the app has started. If it doesn't hear so in ten seconds, it restores the version before. */
export function confirmStart(): void {
  if (isNative)
    void import('@capgo/capacitor-updater').then(({ CapacitorUpdater }) => CapacitorUpdater.notifyAppReady())
}
