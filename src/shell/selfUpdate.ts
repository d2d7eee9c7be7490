import { watch } from 'vue'
import { appId, Domain, Version_Url } from '@/config/settings'
import { openOutside } from '@/device/browser'
import { getJson } from '@/device/http'
import { isNative, platform } from '@/device/platform'
import { storage } from '@/device/storage'
import { downloadPackage, hasFailed, installedVersion, startPackage, UnusablePackage } from '@/device/updates'
import { debugLog } from '@/util/log'
import { download, openInstaller } from './documents'
import { ask, tell, toast, toastAfter } from './feedback'
import { openPages, topPage } from './stack'

/** What the platform offers: a package of screens and scripts, or an installer of the whole app. */
export interface VersionFile {
  /** "wgt" for a package, "app" for an installer; anything else means that there is no update */
  updateType: string
  version: string
  wgtUrl?: string
  appUrl?: string
}

let checking = false

/**
 * Looks for a newer version and offers it. Only one check runs at a time, and it lasts until the update is done or
 * refused.
 */
export async function update(): Promise<void> {
  if (!isNative || checking) return
  checking = true
  try {
    const offer = await getRemoteInfo()
    if (offer.updateType === 'wgt') {
      if ((await versioncheck(offer.version)) && !(await hasFailed(offer.version))) await hotUpdate(offer)
    } else if (offer.updateType === 'app') {
      if (platform === 'ios') await iosCheck()
      else if (await versioncheck(offer.version)) await androidUpdate(offer)
    }
  } catch (failure) {
    debugLog('shell/selfUpdate', failure)
  } finally {
    checking = false
  }
}

const getRemoteInfo = (): Promise<VersionFile> => getJson(`${Version_Url}?t=${Date.now()}`)

/** Whether an offered version is newer than the installed one. Compares major, minor and patch. */
export async function versioncheck(offered: string): Promise<boolean> {
  const numbers = (version: string) => version.split('.').map(Number)
  const [ours, theirs] = [numbers(await installedVersion()), numbers(offered)]
  const differs = [0, 1, 2].find(place => theirs[place] !== ours[place])
  return differs !== undefined && theirs[differs] > ours[differs]
}

/**
 * Refuses to download over plain HTTP, where anybody could replace the file. The platform's own address is allowed,
 * because it has no HTTPS during development.
 */
function trusted(address = ''): string {
  const { protocol, origin, href } = new URL(address)
  if (protocol !== 'https:' && origin !== new URL(Domain).origin) throw new Error(`Not downloaded: ${address}`)
  return href
}

/**
 * Waits until the user has closed all forms, because an update restarts the app: until a page is on screen where the
 * back key leaves the app, with nothing below it.
 */
function formsAreClosed(): Promise<void> {
  const isHome = () => !!topPage.value?.options.isQuit && openPages.value.length === 1
  return new Promise(resolve => {
    if (isHome()) return resolve()
    const stop = watch(isHome, () => {
      stop()
      resolve()
    })
  })
}

async function hotUpdate({ wgtUrl, version }: VersionFile): Promise<void> {
  try {
    const id = await downloadPackage(trusted(wgtUrl), version)
    await formsAreClosed()
    if (await tell('热更新成功，点击重新启动', { global: true })) await startPackage(id, version)
  } catch (failure) {
    // If only the download failed, the next check tries again, and the user needs no message.
    if (failure instanceof UnusablePackage) toastAfter('热更新失败')
    throw failure
  }
}

const installers = () => storage.getRecord<Record<string, string>>('appFileInfo') ?? {}

async function androidUpdate(offer: VersionFile): Promise<void> {
  const path = installers()[offer.version]
  // Trap: older app versions kept installers where an attachment could replace them. Those are not used.
  if (path?.includes('/updates/')) {
    await formsAreClosed()
    if (await ask('检测到已经下载的新版本，是否安装？', { global: true })) await install(offer.version, path)
  } else if (await ask('检测到新版本，是否下载？', { global: true })) await androidDownloadAndInstall(offer)
}

async function androidDownloadAndInstall({ appUrl, version }: VersionFile): Promise<void> {
  const url = new URL(trusted(appUrl))
  url.searchParams.set('t', String(Date.now()))
  let path: string
  try {
    path = await download(url.href, 'updates', `${version}.apk`)
  } catch (failure) {
    debugLog('shell/selfUpdate', 'Download failed:', failure)
    return toastAfter('下载任务已暂停! ')
  }
  storage.setRecord('appFileInfo', { ...installers(), [version]: path })
  await formsAreClosed()
  await install(version, path)
}

/** Opens the installer. If that fails, the next check downloads it again. */
async function install(version: string, path: string): Promise<void> {
  try {
    await openInstaller(path)
  } catch (failure) {
    debugLog('shell/selfUpdate', failure)
    const kept = installers()
    delete kept[version]
    storage.setRecord('appFileInfo', kept)
    toast('安装失败! ')
  }
}

async function iosCheck(): Promise<void> {
  const { results } = await getJson<{ results?: { version: string }[] }>(
    `https://itunes.apple.com/cn/lookup?id=${appId}`,
    'POST',
  )
  if (results?.length && (await versioncheck(results[0].version))) await iosUpdate()
}

async function iosUpdate(): Promise<void> {
  if (!(await ask('检测到新版本，是否更新？', { global: true }))) return
  await openOutside(`itms-apps://itunes.apple.com/cn/app/id${appId}?l=zh&mt=8`)
}
