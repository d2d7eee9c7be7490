import { debugLog } from '@/util/log'
import { isNative } from './platform'

/** Addresses come from the platform too, and on a phone other schemes start any app with any order. */
const SCHEMES = ['https:', 'http:', 'tel:', 'itms-apps:']

/** Opens an address outside the app, as a rule in the system browser. Should that fail, only the log tells. */
export async function openOutside(address: string): Promise<void> {
  try {
    const { href, protocol } = new URL(address)
    if (!SCHEMES.includes(protocol)) throw new Error(`${protocol} is not opened`)
    if (isNative) {
      const { AppLauncher } = await import('@capacitor/app-launcher')
      const { completed } = await AppLauncher.openUrl({ url: href })
      if (!completed) throw new Error('nothing on this phone opens it')
    }
    else if (protocol.startsWith('http')) window.open(href, '_blank', 'noopener')
    else location.href = href
  }
  catch (failure) {
    debugLog('device/browser', '打开浏览器出错:', failure)
  }
}
