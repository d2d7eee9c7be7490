import { TIMEOUT } from '@/config/settings'
import { openOutside } from '@/device/browser'
import { isNative } from '@/device/platform'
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
  apk: 'application/vnd.android.package-archive',
}

/**
 * Downloads a file into the app's own cache, which the phone may empty. Resolves to its path when it is there whole.
 */
export async function download(address: string, name: string): Promise<string> {
  const [{ FileTransfer }, { Directory, Filesystem }] = await Promise.all([
    import('@capacitor/file-transfer'),
    import('@capacitor/filesystem'),
  ])
  const { uri } = await Filesystem.getUri({ directory: Directory.Cache, path: name.replace(/[\\/:*?"<>|]/g, '_') })
  await FileTransfer.downloadFile({ url: address, path: uri, connectTimeout: TIMEOUT, readTimeout: TIMEOUT })
  return uri
}

/** Hands a downloaded file to the phone: documents to their viewer, an installer to the system. */
export async function openFile(path: string): Promise<void> {
  const { FileOpener } = await import('@capacitor-community/file-opener')
  await FileOpener.open({
    filePath: path,
    contentType: CONTENT_TYPES[path.slice(path.lastIndexOf('.') + 1).toLowerCase()],
  })
}

const ENDING = /\.[a-z]\w{1,4}$/i

/**
 * Shows a document: with the phone's viewer, which calls it by `name`, or in a new tab. Its page is covered until it is
 * there; who has left the page meanwhile wants it no more.
 */
export async function openDocument(address: string, name?: string): Promise<void> {
  const page = topPage.value
  const done = showBusy()
  let fault = '文件加载失败，请重试'
  try {
    if (isNative) {
      const file = name || String(Date.now())
      // An address without a kind of file is an invoice or a contract.
      const ending = ENDING.exec(new URL(address).pathname)?.[0] ?? '.pdf'
      const path = await download(address, ENDING.test(file) ? file : file + ending)
      if (topPage.value !== page) return
      fault = '没有可以打开此文件的应用'
      await openFile(path)
    } else if (!(await openOutside(address))) throw new Error(`Not opened: ${address}`)
    // The viewer needs a moment to appear, and more taps would open it again.
    await new Promise(resolve => setTimeout(resolve, 1000))
  } catch (failure) {
    debugLog('shell/documents', 'Download failed:', failure)
    if (topPage.value === page) toast(fault)
  } finally {
    done()
  }
}
