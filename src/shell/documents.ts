import { TIMEOUT } from '@/config/settings'
import { openOutside } from '@/device/browser'
import { isNative, platform } from '@/device/platform'
import { debugLog } from '@/util/log'
import { showBusy, toast } from './feedback'
import { topPage } from './stack'

/** Viewers are found by the kind of file, which phones don't tell from a name with Chinese characters. */
const CONTENT_TYPES: Record<string, string> = {
  pdf: 'application/pdf',
  doc: 'application/msword',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  xls: 'application/vnd.ms-excel',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
}

/** Where a download lies. What the app installs has a folder of its own, out of reach of what others have named. */
type Folder = 'documents' | 'updates'

/** What no path may hold, and what an address would hold in another way. */
const UNFIT = /[\\/:*?"<>|%#]/g
/** A name has 255 bytes, and a Chinese character takes three of them. */
const LONGEST_NAME = 80

/**
 * Downloads a file into the app's own cache, which the phone may empty. Resolves to its path when it is there whole.
 *
 * The newer plugin for downloads asks Android 10 and older for the right to all of the phone's files, and without it
 * fetches nothing. This one needs no right to write into the cache.
 */
export async function download(address: string, folder: Folder, name: string): Promise<string> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  const directory = Directory.Cache
  await Filesystem.mkdir({ directory, path: folder }).catch(() => {}) // It is there already.
  const { path } = await Filesystem.downloadFile({
    url: address,
    directory,
    path: `${folder}/${name.replace(UNFIT, '_').slice(-LONGEST_NAME)}`,
    connectTimeout: TIMEOUT,
    readTimeout: TIMEOUT,
  })
  return path!
}

async function openWith(filePath: string, contentType?: string): Promise<void> {
  const { FileOpener } = await import('@capacitor-community/file-opener')
  await FileOpener.open({ filePath, contentType })
}

/** Hands a new version of the app to the system, which asks the user whether to install it. */
export const openInstaller = (path: string): Promise<void> => openWith(path, 'application/vnd.android.package-archive')

const ENDING = /\.[a-z]\w{1,4}$/i
const endingOf = (name: string): string | undefined => ENDING.exec(name)?.[0].slice(1).toLowerCase()

/**
 * Shows a document: with the phone's viewer, which calls it by `name`, or in a new tab. Its page is covered until it is
 * there; who has left the page meanwhile wants it no more.
 */
export async function openDocument(address: string, name?: string): Promise<void> {
  const page = topPage.value
  const isWanted = () => topPage.value === page
  const done = showBusy()
  try {
    if (isNative) await openOnPhone(address, name || String(Date.now()), isWanted)
    else if (!(await openOutside(address))) throw new Error(`Not opened: ${address}`)
  } catch (failure) {
    debugLog('shell/documents', 'Download failed:', failure)
    if (isWanted()) toast(typeof failure === 'string' ? failure : '文件加载失败，请重试')
  } finally {
    done()
  }
}

async function openOnPhone(address: string, name: string, isWanted: () => boolean): Promise<void> {
  const url = new URL(address)
  if (url.protocol === 'http:') url.protocol = 'https:' // Phones load nothing else.
  // An address without a kind of file is an invoice or a contract.
  const ending = endingOf(name) ?? endingOf(url.pathname) ?? 'pdf'
  // Anybody can attach an app, and the system would offer to install it.
  if (ending === 'apk') throw '附件是应用安装包，不能打开'
  const path = await download(url.href, 'documents', endingOf(name) ? name : `${name}.${ending}`)
  if (!isWanted()) return
  await openWith(path, CONTENT_TYPES[ending]).catch(failure => {
    debugLog('shell/documents', failure)
    throw '没有可以打开此文件的应用'
  })
  // Android's viewer needs a moment to appear, and more taps would open it again. An iPhone's has closed by now.
  if (platform === 'android') await new Promise(resolve => setTimeout(resolve, 1000))
}
