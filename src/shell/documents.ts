import type { Directory as Place } from '@capacitor/filesystem'
import { TIMEOUT } from '@/config/settings'
import { openOutside } from '@/device/browser'
import { isNative, platform } from '@/device/platform'
import { debugLog } from '@/util/log'
import { showBusy, toast } from './feedback'
import { topPage } from './stack'

/** The phone finds a viewer by the content type. It can't tell that from a name with Chinese characters. */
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

/**
 * The folder of a download. Installers have their own, so that no attachment can replace one by having the same name.
 */
type Folder = 'documents' | 'updates'

/** Characters that are not allowed in a path, or have a meaning in a URL. */
const UNFIT = /[\\/:*?"<>|%#]/g
/** In characters. A file name can have 255 bytes, and a Chinese character takes three. */
const LONGEST_NAME = 80

/**
 * Downloads a file into the app's cache, which the phone may empty. Resolves to its path when the download is complete.
 *
 * Trap: don't replace `downloadFile` by the newer plugin for downloads. On Android 10 and older that one works only
 * with the permission for all files of the phone.
 */
export async function download(address: string, folder: Folder, name: string): Promise<string> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  const directory = Directory.Cache
  await Filesystem.mkdir({ directory, path: folder }).catch(() => {}) // The folder exists already.
  const { path } = await Filesystem.downloadFile({
    url: address,
    directory,
    path: `${folder}/${name.replace(UNFIT, '_').slice(-LONGEST_NAME)}`,
    connectTimeout: TIMEOUT,
    readTimeout: TIMEOUT,
  })
  return path!
}

/**
 * Deletes what the user has opened and photographed, such as invoices and identity cards, from the app's own folders.
 * For the end of a session: somebody else may use the phone next.
 */
export async function forgetFiles(): Promise<void> {
  if (!isNative) return
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  const remove = (directory: Place, path: string) => Filesystem.rmdir({ directory, path, recursive: true })
  /** where the camera plugin keeps its copies */
  const removePictures = async (directory: Place) => {
    const { files } = await Filesystem.readdir({ directory, path: '' })
    const pictures = files.filter(({ type, name }) => type === 'file' && /\.(jpe?g|png|heic|mp4|mov)$/i.test(name))
    await Promise.all(pictures.map(({ name }) => Filesystem.deleteFile({ directory, path: name })))
  }
  // What isn't there can't be removed.
  await Promise.allSettled([
    remove(Directory.Cache, 'documents'),
    removePictures(Directory.Temporary),
    ...(platform === 'android' ? [remove(Directory.External, 'Pictures')] : []),
  ])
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
 * Shows a document: on a phone in a viewer, with `name` as the title, in a browser in a new tab. The page is covered
 * while it loads. If the user leaves the page meanwhile, the document isn't shown.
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
  if (url.protocol === 'http:') url.protocol = 'https:' // Phones block plain HTTP.
  // Only invoices and contracts have no file ending, and they are PDFs.
  const ending = endingOf(name) ?? endingOf(url.pathname) ?? 'pdf'
  // Any user can attach an app, and the phone would offer to install it.
  if (ending === 'apk') throw '附件是应用安装包，不能打开'
  const path = await download(url.href, 'documents', endingOf(name) ? name : `${name}.${ending}`)
  if (!isWanted()) return
  await openWith(path, CONTENT_TYPES[ending]).catch(failure => {
    debugLog('shell/documents', failure)
    throw '没有可以打开此文件的应用'
  })
  // Android's viewer takes a moment to appear. The page stays covered, so that another tap doesn't open it twice. On an
  // iPhone the user has already closed the viewer by now.
  if (platform === 'android') await new Promise(resolve => setTimeout(resolve, 1000))
}
