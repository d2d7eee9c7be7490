import CryptoJS from 'crypto-js/core'
import 'crypto-js/tripledes' // must come first: it brings Base64, without which the result is hex
import 'crypto-js/mode-ecb'
import { DESKey } from '@/config/settings'

/**
 * Enciphers a password as the platform expects it: DES, ECB, PKCS#7, Base64. DES uses only the first 8 bytes of the
 * agreed key. Import this file on demand: only forms with a password need it.
 */
export function encryptByDES(text: string): string {
  const { parse } = CryptoJS.enc.Utf8
  return CryptoJS.DES.encrypt(parse(text), parse(DESKey.slice(0, 8)), { mode: CryptoJS.mode.ECB }).toString()
}
