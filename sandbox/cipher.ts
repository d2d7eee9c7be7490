import { createDecipheriv } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { parseEnv } from 'node:util'
import { refuse } from './contract.ts'

const { VITE_DES_KEY = '' } = parseEnv(readFileSync(new URL('../.env.sandbox', import.meta.url), 'utf8'))

/** The first 8 bytes of the agreed key. OpenSSL no longer has DES, but triple DES with the same key is equal to it. */
const key = Buffer.from(VITE_DES_KEY.slice(0, 8).repeat(3))

/** Reads a password as the app sends it. */
export function decipher(text: string): string {
  try {
    const cipher = createDecipheriv('des-ede3-ecb', key, null)
    return cipher.update(text, 'base64', 'utf8') + cipher.final('utf8')
  } catch {
    throw refuse('密码格式不正确')
  }
}
