/** The address in full, when it is one of a web page. */
export function webAddress(text: string): string | undefined {
  try {
    const { protocol, href } = new URL(text)
    return /^https?:$/.test(protocol) ? href : undefined
  } catch {
    return undefined
  }
}

/**
 * Shows an outside page in a window over the app and resolves when the user has closed it. The window belongs to the
 * phone's browser, not to the app: a page in it reaches none of the app's services and rights.
 */
export async function showWebPage(address: string): Promise<void> {
  const { Browser } = await import('@capacitor/browser')
  try {
    const closed = new Promise(close => void Browser.addListener('browserFinished', () => close(true)))
    await Browser.open({ url: address })
    await closed
  } finally {
    void Browser.removeAllListeners()
  }
}

/** Takes the window away. Trap: on Android, once the user has closed it himself, this opens it again. */
export async function closeWebPage(): Promise<void> {
  const { Browser } = await import('@capacitor/browser')
  await Browser.close().catch(() => {}) // there was none
}
