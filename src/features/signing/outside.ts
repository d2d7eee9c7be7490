import { openOutside } from '@/device/browser'
import { webAddress } from '@/device/webPage'

/**
 * Opens what the platform answered for a step outside the app: an identity check, a signature, a document. Only web
 * pages, and in the system browser. Where that fails, the log tells.
 */
export const openStep = (address: string | null | undefined): Promise<boolean> =>
  openOutside(webAddress(address ?? '') ?? '')
