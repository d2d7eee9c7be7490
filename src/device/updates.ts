import { UPDATE_KEY } from '@/config/settings'
import { version } from '../../package.json'
import { getJson } from './http'
import { isNative, platform } from './platform'
import { storage } from './storage'

/** Updates the screens and scripts of the installed app. A browser always loads the latest ones. */

const plugin = () => import('@capgo/capacitor-updater')

/** The signature of a package. Its address is that of the package with ".json" at the end. */
interface Signature {
  checksum: string
  sessionKey: string
  /** signs the version and the checksum, so that an old package can't come as a new version */
  proof: string
}

const bytesOf = (base64: string) => Uint8Array.from(atob(base64), character => character.charCodeAt(0))

/** What browsers want to read before an RSA-2048 key. */
const KEY_HEAD = bytesOf('MIIBIjANBgkqhkiG9w0BAQEFAAOCAQ8A')

async function isOurs({ checksum, proof = '' }: Signature, version: string): Promise<boolean> {
  const key = bytesOf(UPDATE_KEY.replace(/-----[^-]+-----|\\n|\s/g, ''))
  const method = { name: 'RSASSA-PKCS1-v1_5', hash: 'SHA-256' }
  const opened = await crypto.subtle.importKey('spki', new Uint8Array([...KEY_HEAD, ...key]), method, false, ['verify'])
  return crypto.subtle.verify(method, opened, bytesOf(proof), new TextEncoder().encode(`${version} ${checksum}`))
}

/** The package was downloaded but can't be used: its signature is wrong, or it can't be unpacked or started. */
export class UnusablePackage extends Error {}

/** The version that is running: that of the latest package, or of the installed app. */
export async function installedVersion(): Promise<string> {
  if (!isNative) return version
  const { CapacitorUpdater } = await plugin()
  const { bundle, native } = await CapacitorUpdater.current()
  return bundle.id === 'builtin' ? native : bundle.version
}

/**
 * Downloads a package and resolves to its id for `startPackage`. A package is code, so the plugin checks its signature
 * with our key. If that is wrong, this throws `UnusablePackage`.
 */
export async function downloadPackage(address: string, version: string): Promise<string> {
  if (!UPDATE_KEY) throw new Error('No key to check packages with')
  const { CapacitorUpdater } = await plugin()
  const { bundles } = await CapacitorUpdater.list()
  const waiting = bundles.find(bundle => bundle.version === version && bundle.status === 'pending')
  if (waiting) return waiting.id

  const uncached = (end = '') => {
    const url = new URL(address)
    url.pathname += end
    url.searchParams.set('t', String(Date.now()))
    return url.href
  }
  const signature = await getJson<Signature>(uncached('.json'))
  if (!(await isOurs(signature, version))) throw new Error(`Not signed as version ${version}: ${address}`)
  const { checksum, sessionKey } = signature

  // The plugin has only one error for everything, but its progress tells the causes apart: the download ends at 70 per
  // cent. An iPhone reports these 70 only when the download is complete.
  let hasArrived = false
  const counting = await CapacitorUpdater.addListener('updaterEvent', ({ type, data }) => {
    if (type === 'download') hasArrived = data.percent > (platform === 'ios' ? 69 : 70)
  })
  try {
    return (await CapacitorUpdater.download({ url: uncached(), version, checksum, sessionKey })).id
  } catch (failure) {
    throw hasArrived ? new UnusablePackage(String(failure)) : failure
  } finally {
    void counting.remove()
  }
}

/** Restarts the app with a downloaded package. Throws `UnusablePackage` if that fails. */
export async function startPackage(id: string, version: string): Promise<void> {
  const { CapacitorUpdater } = await plugin()
  await CapacitorUpdater.set({ id }).catch(failure => {
    storage.set('failedPackage', version)
    throw new UnusablePackage(String(failure))
  })
}

/**
 * Whether this version has failed to start on this phone. The plugin goes back to the version before if `confirmStart`
 * isn't called in time. It reports that only once, so the version is stored.
 */
export async function hasFailed(version: string): Promise<boolean> {
  const { CapacitorUpdater } = await plugin()
  const failed = await CapacitorUpdater.getFailedUpdate()
  if (failed?.bundle) storage.set('failedPackage', failed.bundle.version)
  return storage.get('failedPackage') === version
}
