import { openOutside } from './browser'
import { platform } from './platform'

/** The full address, if the text is one of a web page. */
export function webAddress(text: string): string | undefined {
  try {
    const { protocol, href } = new URL(text)
    return /^https?:$/.test(protocol) ? href : undefined
  } catch {
    return undefined
  }
}

/**
 * Shows an outside page in a window over the app, and resolves when the user closes it. The window belongs to the
 * phone's browser, so the page can't use the app's data and permissions. On Android the browser itself opens.
 */
export async function showWebPage(address: string): Promise<void> {
  if (platform === 'android') {
    if (!(await openOutside(address))) throw new Error(`Not opened: ${address}`)
    return
  }
  const { Browser } = await import('@capacitor/browser')
  try {
    const closed = new Promise(close => void Browser.addListener('browserFinished', () => close(true)))
    await Browser.open({ url: address })
    await closed
  } finally {
    void Browser.removeAllListeners()
  }
}

/** Closes that window. */
export async function closeWebPage(): Promise<void> {
  if (platform === 'android') return
  const { Browser } = await import('@capacitor/browser')
  await Browser.close().catch(() => {}) // none was open
}
