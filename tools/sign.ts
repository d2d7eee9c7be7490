import { createCipheriv, createHash, privateEncrypt, randomBytes, sign } from 'node:crypto'
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { basename } from 'node:path'
import packageJson from '../package.json' with { type: 'json' }

/**
 * Encrypts and signs an update package for the app's updater. Its checksum and its key are encrypted with the private
 * key; the app reads them with the public one, the setting VITE_UPDATE_KEY. The proof says which version it is.
 */
export function signPackage(
  content: Buffer,
  version: string,
  privateKey: string,
): { sealed: Buffer; signature: { checksum: string; sessionKey: string; proof: string } } {
  const checksum = privateEncrypt(privateKey, createHash('sha256').update(content).digest()).toString('hex')
  const [key, iv] = [randomBytes(16), randomBytes(16)]
  const cipher = createCipheriv('aes-128-cbc', key, iv)
  return {
    sealed: Buffer.concat([cipher.update(content), cipher.final()]),
    signature: {
      checksum,
      sessionKey: `${iv.toString('base64')}:${privateEncrypt(privateKey, key).toString('base64')}`,
      proof: sign('sha256', Buffer.from(`${version} ${checksum}`), privateKey).toString('base64'),
    },
  }
}

if (import.meta.main) {
  const [file, keyFile] = process.argv.slice(2)
  if (!keyFile) {
    console.error('npm run sign -- app.zip private.pem')
    process.exit(1)
  }
  const { sealed, signature } = signPackage(readFileSync(file), packageJson.version, readFileSync(keyFile, 'utf8'))
  mkdirSync('signed', { recursive: true })
  writeFileSync(`signed/${basename(file)}`, sealed)
  writeFileSync(`signed/${basename(file)}.json`, JSON.stringify(signature))
  console.log(
    `signed/${basename(file)}, version ${packageJson.version}, and its signature go to the server side by side.`,
  )
}
