import { debugLog } from '@/util/log'
import { platform } from './platform'

/** Sets the number on an iPhone's icon. Android counts the notifications itself. */
export async function setBadge(count: number): Promise<void> {
  if (platform !== 'ios') return
  try {
    const { Badge } = await import('@capawesome/capacitor-badge')
    // The iPhone asks the user for permission, once. Removing the number needs none.
    if (count > 0) await Badge.requestPermissions()
    await Badge.set({ count })
  } catch (failure) {
    debugLog('device/badge', failure)
  }
}
