import { debugLog } from '@/util/log'
import { isNative } from './platform'

/** Addresses come from the platform too, and on a phone other schemes start any app with any order. */
const SCHEMES = ['https:', 'http:', 'tel:', 'itms-apps:']

/**
 * Opens an address outside the app, as a rule in the system browser. Answers whether that worked; else only the log
 * tells.
 */
export async function openOutside(address: string): Promise<boolean> {
  try {
    const { href, protocol } = new URL(address)
    if (!SCHEMES.includes(protocol)) throw new Error(`${protocol} is not opened`)
    if (isNative) {
      const { AppLauncher } = await import('@capacitor/app-launcher')
      const { completed } = await AppLauncher.openUrl({ url: href })
      if (!completed) throw new Error('nothing on this phone opens it')
    } else if (protocol.startsWith('http')) {
      // With "noopener" a browser wouldn't tell whether it lets the app open anything.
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
