/*
 * Takes the receiver's side of signPackage with a fresh key pair: it recovers the session key,
 * decrypts the package, then checks checksum and proof, all with the public key.
 */
import { createDecipheriv, createHash, generateKeyPairSync, publicDecrypt, verify } from 'node:crypto'
import { expect, test } from 'vitest'
import { signPackage } from './sign.ts'

test('a signed package opens with the public key alone', () => {
  const { privateKey, publicKey } = generateKeyPairSync('rsa', {
    modulusLength: 2048,
    privateKeyEncoding: { type: 'pkcs1', format: 'pem' },
    publicKeyEncoding: { type: 'pkcs1', format: 'pem' },
  })
  const content = Buffer.from('screens and scripts')
  const { sealed, signature } = signPackage(content, '1.0.12', privateKey)
  // The vector stands before the colon, the encrypted key after it. Base64 has no colon, so the
  // split gives exactly two parts.
  const [iv, key] = signature.sessionKey.split(':').map(part => Buffer.from(part, 'base64'))
  const cipher = createDecipheriv('aes-128-cbc', publicDecrypt(publicKey, key), iv)
  expect(Buffer.concat([cipher.update(sealed), cipher.final()])).toEqual(content)
  expect(publicDecrypt(publicKey, Buffer.from(signature.checksum, 'hex'))).toEqual(
    createHash('sha256').update(content).digest(),
  )
  const proof = Buffer.from(signature.proof, 'base64')
  // The proof covers the checksum as hex text, still encrypted, not the bare digest.
  expect(verify('sha256', Buffer.from(`1.0.12 ${signature.checksum}`), publicKey, proof)).toBe(true)
})
