import { openOutside } from '@/device/browser'
import { webAddress } from '@/device/webPage'

/**
 * Opens what the platform answered for a step outside the app: an identity check, a signature, a document. Only web
 * pages, and in the system browser. Where that fails, the log tells.
 */
export const openStep = (address: string | null | undefined): Promise<boolean> =>
  openOutside(webAddress(address ?? '') ?? '')

/** What is said where the platform has answered without an address. */
export const NO_LINK = '获取签署链接失败'
