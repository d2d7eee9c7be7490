import { closeSplash, confirmStart } from '@/device/launchScreen'
import { platform } from '@/device/platform'
import { storage } from '@/device/storage'
import { showOver } from './overlay'

/** Raise this when the notice changes: then every user is asked again. */
const CONSENT_VERSION = '1'

/** In a browser the notice shows with `?consent` in the address, but never in a release. */
const isAsked = () =>
  platform === 'android' || (import.meta.env.MODE !== 'production' && /[?&]consent\b/.test(location.search))

/** Whether the app may watch the phone: its network, its notifications. */
export const hasConsent = (): boolean => !isAsked() || storage.get('privacyConsent') === CONSENT_VERSION

/**
 * Asks for the privacy consent that Android's stores demand before an app does anything. Users who refuse can go on,
 * and are asked again at the next start. The camera and other services ask for permission when they are first used.
 */
export async function askConsent(): Promise<void> {
  if (hasConsent()) return
  closeSplash()
  confirmStart() // Without this, the updater restores the old version while the user still reads.
  if (await showOver<boolean>(() => import('./PrivacyConsent.vue'))) storage.set('privacyConsent', CONSENT_VERSION)
}
