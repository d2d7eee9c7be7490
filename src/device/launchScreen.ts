import { isNative } from './platform'

/** Takes the launch picture away: the phone's own, and the one that `index.html` paints. */
export function closeLaunchScreen(): void {
  document.getElementById('launch')?.remove()
  if (isNative) void import('@capacitor/splash-screen').then(({ SplashScreen }) => SplashScreen.hide())
}
