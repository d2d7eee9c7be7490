import { createDecipheriv } from 'node:crypto'
import { expect, test, vi } from 'vitest'

vi.mock('@/config/settings', () => ({ DESKey: 'eightkey-more!' }))
const { encryptByDES } = await import('./cipher')

/** Three times the same key is single DES, which today's OpenSSL no longer offers by its own name. */
function decipher(text: string): string {
  const des = createDecipheriv('des-ede3', 'eightkey'.repeat(3), null)
  return des.update(text, 'base64', 'utf8') + des.final('utf8')
}

test.each([
  ['abcd1234', 24],
  ['密，abc12', 24],
  ['sixteen bytes 16', 32],
])('%s can be deciphered by the platform', (password, length) => {
  const text = encryptByDES(password)
  expect(decipher(text)).toBe(password)
  expect(text).toHaveLength(length)
})
