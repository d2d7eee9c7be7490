import { TIMEOUT } from '@/config/settings'
import { debugLog } from '@/util/log'
import { openOutside } from './browser'
import { isNative } from './platform'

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
  apk: 'application/vnd.android.package-archive',
}

/** Downloads a file into the app's own cache, which the phone may empty. Resolves to its path when it is there whole. */
export async function download(address: string, name: string): Promise<string> {
  const [{ FileTransfer }, { Directory, Filesystem }] =
    await Promise.all([import('@capacitor/file-transfer'), import('@capacitor/filesystem')])
  const { uri } = await Filesystem.getUri({ directory: Directory.Cache, path: name.replace(/[\\/:*?"<>|]/g, '_') })
  await FileTransfer.downloadFile({ url: address, path: uri, connectTimeout: TIMEOUT, readTimeout: TIMEOUT })
  return uri
}

/** Hands a downloaded file to the phone: documents to their viewer, an installer to the system. */
export async function openFile(path: string): Promise<void> {
  const { FileOpener } = await import('@capacitor-community/file-opener')
  await FileOpener.open({ filePath: path, contentType: CONTENT_TYPES[path.slice(path.lastIndexOf('.') + 1).toLowerCase()] })
}

/**
 * Shows a document: with the phone's viewer, which calls it by `name`, or in a new tab. Should that fail, only the
 * log tells.
 */
export async function openDocument(address: string, name?: string): Promise<void> {
  if (!isNative) return openOutside(address)
  try {
    // An address without a kind of file is an invoice or a contract.
    const kind = /\.(\w{2,5})$/.exec(new URL(address).pathname)?.[1] ?? 'pdf'
    await openFile(await download(address, name ?? `${Date.now()}.${kind}`))
  }
  catch (failure) {
    debugLog('device/documents', 'Download failed:', failure)
  }
}
