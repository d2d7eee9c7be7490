import CryptoJS from 'crypto-js/core'
import 'crypto-js/tripledes' // first: it brings Base64, without which the text comes out in hex
import 'crypto-js/mode-ecb'
import { DESKey } from '@/config/settings'

/**
 * Enciphers a password as the platform expects it: DES, ECB, PKCS#7, Base64. Of the agreed key of 14 characters
 * only the first 8 bytes count. Loaded on demand: nothing but passwords needs it.
 */
export function encryptByDES(text: string): string {
  const { parse } = CryptoJS.enc.Utf8
  return CryptoJS.DES.encrypt(parse(text), parse(DESKey.slice(0, 8)), { mode: CryptoJS.mode.ECB }).toString()
}
