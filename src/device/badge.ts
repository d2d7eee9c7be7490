import { debugLog } from '@/util/log'
import { isNative } from './platform'

/** Sets the number on the app's icon, where the phone shows one. */
export async function setBadge(count: number): Promise<void> {
  if (!isNative) return
  try {
    const { Badge } = await import('@capawesome/capacitor-badge')
    // An iPhone asks the user for permission, once. Removing the number needs none.
    if (count > 0) await Badge.requestPermissions()
    await Badge.set({ count })
  } catch (failure) {
    debugLog('device/badge', failure)
  }
}
