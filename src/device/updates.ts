import { UPDATE_KEY } from '@/config/settings'
import { version } from '../../package.json'
import { getJson } from './http'
import { isNative } from './platform'

/** Replacing the app's own screens and scripts inside the installed app. A browser has the latest ones anyway. */

const plugin = () => import('@capgo/capacitor-updater')

/** The signature of a package. It lies beside the package, under the same name with ".json" behind it. */
interface Signature { checksum: string; sessionKey: string }

/** The version of what runs: the package that was started last, or what came with the app. */
export async function installedVersion(): Promise<string> {
  if (!isNative) return version
  const { CapacitorUpdater } = await plugin()
  const { bundle, native } = await CapacitorUpdater.current()
  return bundle.id === 'builtin' ? native : bundle.version
}

/**
 * Downloads a package and resolves to what `startPackage` takes. A package is code, so it must be signed with the
 * key that belongs to ours: the plugin checks that and rejects any other.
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
  return (await CapacitorUpdater.download({ url: uncached(), version, checksum, sessionKey })).id
}

/** Restarts the app with a downloaded package. Returns only when that fails. */
export async function startPackage(id: string): Promise<void> {
  const { CapacitorUpdater } = await plugin()
  await CapacitorUpdater.set({ id })
}

/** Tells that this package has started. One that doesn't say so within ten seconds is taken back. */
export async function confirmStart(): Promise<void> {
  const { CapacitorUpdater } = await plugin()
  await CapacitorUpdater.notifyAppReady()
}
