import { UPDATE_KEY } from '@/config/settings'
import { version } from '../../package.json'
import { getJson } from './http'
import { isNative, platform } from './platform'
import { storage } from './storage'

/** Replacing the app's own screens and scripts inside the installed app. A browser has the latest ones anyway. */

const plugin = () => import('@capgo/capacitor-updater')

/** The signature of a package. It lies beside the package, under the same name with ".json" behind it. */
interface Signature {
  checksum: string
  sessionKey: string
}

/** A package has arrived and can't be used: its signature is not ours, it can't be unpacked, or it doesn't start. */
export class UnusablePackage extends Error {}

/** The version of what runs: the package that was started last, or what came with the app. */
export async function installedVersion(): Promise<string> {
  if (!isNative) return version
  const { CapacitorUpdater } = await plugin()
  const { bundle, native } = await CapacitorUpdater.current()
  return bundle.id === 'builtin' ? native : bundle.version
}

/**
 * Downloads a package and resolves to what `startPackage` takes. A package is code, so it must be signed with the
 * key that belongs to ours: the plugin checks that and rejects any other, which fails with `UnusablePackage`.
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
  const { checksum, sessionKey } = await getJson<Signature>(uncached('.json'))

  // The plugin has one and the same failure for all. But it counts: to 70 it downloads, which an iPhone tells only once
  // it is done.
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

/** Restarts the app with a downloaded package. Returns only when that fails. */
export async function startPackage(id: string, version: string): Promise<void> {
  const { CapacitorUpdater } = await plugin()
  await CapacitorUpdater.set({ id }).catch(failure => {
    storage.set('failedPackage', version)
    throw new UnusablePackage(String(failure))
  })
}

/**
 * Whether this version couldn't be started here before. The phone takes back one that doesn't say in time that it runs,
 * and the plugin tells of that once.
 */
export async function hasFailed(version: string): Promise<boolean> {
  const { CapacitorUpdater } = await plugin()
  const failed = await CapacitorUpdater.getFailedUpdate()
  if (failed?.bundle) storage.set('failedPackage', failed.bundle.version)
  return storage.get('failedPackage') === version
}
