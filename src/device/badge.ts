import { debugLog } from '@/util/log'
import { isNative } from './platform'

/** Sets the number on the app's icon. Phones without such a number, and browser tabs, have nothing to set. */
export async function setBadge(count: number): Promise<void> {
  if (!isNative) return
  try {
    const { Badge } = await import('@capawesome/capacitor-badge')
    // An iPhone asks the user, once; taking the number away is no reason to ask.
    if (count > 0) await Badge.requestPermissions()
    await Badge.set({ count })
  } catch (failure) {
    debugLog('device/badge', failure)
  }
}
