import { closeSplash, confirmStart } from '@/device/launchScreen'
import { platform } from '@/device/platform'
import { storage } from '@/device/storage'
import { showOver } from './overlay'

/** Rises when the notice says something new: then everybody is asked again. */
const CONSENT_VERSION = '1'

/** In a browser the notice shows with `?consent` in the address, but never in a release. */
const isAsked = () =>
  platform === 'android' || (import.meta.env.MODE !== 'production' && /[?&]consent\b/.test(location.search))

/**
 * Asks for the privacy consent that Android's stores demand before an app does anything. Who refuses may go on: each
 * service of the phone asks for itself when it is first used. He is asked again at the next start.
 */
export async function askConsent(): Promise<void> {
  if (!isAsked() || storage.get('privacyConsent') === CONSENT_VERSION) return
  closeSplash()
  confirmStart() // Nobody reads this within ten seconds.
  if (await showOver<boolean>(() => import('./PrivacyConsent.vue'))) storage.set('privacyConsent', CONSENT_VERSION)
}
