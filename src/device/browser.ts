import { debugLog } from '@/util/log'
import { isNative } from './platform'

/** All others are refused: addresses may come from the platform, and other schemes can make any app do anything. */
const SCHEMES = ['https:', 'http:', 'tel:', 'itms-apps:']

/** Opens an address outside the app, usually in the system browser. Returns whether that worked. */
export async function openOutside(address: string): Promise<boolean> {
  try {
    const { href, protocol } = new URL(address)
    if (!SCHEMES.includes(protocol)) throw new Error(`${protocol} is not opened`)
    if (isNative) {
      const { AppLauncher } = await import('@capacitor/app-launcher')
      const { completed } = await AppLauncher.openUrl({ url: href })
      if (!completed) throw new Error('nothing on this phone opens it')
    } else if (protocol.startsWith('http')) {
      // Not with "noopener": `open` would return null even when it worked.
      const tab = window.open(href, '_blank')
      if (!tab) throw new Error('the browser opens no new tab')
      tab.opener = null
    } else location.href = href
    return true
  } catch (failure) {
    debugLog('device/browser', '打开浏览器出错:', failure)
    return false
  }
}
