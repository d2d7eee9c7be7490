import { isNative } from './platform'

/** Puts a text on the clipboard. Returns whether that worked: a browser may refuse it. */
export async function copyText(text: string): Promise<boolean> {
  try {
    if (isNative) {
      const { Clipboard } = await import('@capacitor/clipboard')
      await Clipboard.write({ string: text })
    } else await navigator.clipboard.writeText(text)
    return true
  } catch {
    return false
  }
}
