import { createCipheriv, createHash, privateEncrypt, randomBytes } from 'node:crypto'
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { basename } from 'node:path'

/**
 * Encrypts and signs an update package for the app's updater. Its checksum and its key are encrypted with the private
 * key; the app reads them with the public one, the setting VITE_UPDATE_KEY.
 */
export function signPackage(
  content: Buffer,
  privateKey: string,
): { sealed: Buffer; signature: { checksum: string; sessionKey: string } } {
  const [key, iv] = [randomBytes(16), randomBytes(16)]
  const cipher = createCipheriv('aes-128-cbc', key, iv)
  return {
    sealed: Buffer.concat([cipher.update(content), cipher.final()]),
    signature: {
      checksum: privateEncrypt(privateKey, createHash('sha256').update(content).digest()).toString('hex'),
      sessionKey: `${iv.toString('base64')}:${privateEncrypt(privateKey, key).toString('base64')}`,
    },
  }
}

if (import.meta.main) {
  const [file, keyFile] = process.argv.slice(2)
  if (!keyFile) {
    console.error('npm run sign -- app.zip private.pem')
    process.exit(1)
  }
  const { sealed, signature } = signPackage(readFileSync(file), readFileSync(keyFile, 'utf8'))
  mkdirSync('signed', { recursive: true })
  writeFileSync(`signed/${basename(file)}`, sealed)
  writeFileSync(`signed/${basename(file)}.json`, JSON.stringify(signature))
  console.log(`signed/${basename(file)} and its signature go to the server side by side.`)
}
