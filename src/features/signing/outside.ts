import { openOutside } from '@/device/browser'
import { webAddress } from '@/device/webPage'

/**
 * Opens an address that the platform has returned for a step outside the app: an identity check, a signature, a
 * document. Only opens web pages, in the system browser. Failures are only logged.
 */
export const openStep = (address: string | null | undefined): Promise<boolean> =>
  openOutside(webAddress(address ?? '') ?? '')

/** The message if the platform returns no address. */
export const NO_LINK = '获取签署链接失败'
