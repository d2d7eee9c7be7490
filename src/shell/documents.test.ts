/*
 * Runs the downloads against a simulated iPhone: the mocked plugins and the toast write to one
 * log, and the tests read from it what was opened, shown or deleted.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { download, forgetFiles, openDocument } from './documents'

/**
 * `vi.mock` calls are moved above the imports, so what their factories use has to be hoisted, too.
 */
const phone = vi.hoisted(() => ({ log: [] as string[] }))

vi.mock('@/device/platform', () => ({ isNative: true, platform: 'ios' }))
// `topPage.value` is undefined before and after the download, so the page counts as still open and
// the document is shown.
vi.mock('./stack', () => ({ topPage: {} }))
vi.mock('./feedback', () => ({ showBusy: () => () => {}, toast: (text: string) => phone.log.push(text) }))
vi.mock('@capacitor/filesystem', () => ({
  Directory: { Cache: 'CACHE', Temporary: 'TEMPORARY' },
  Filesystem: {
    // Fails as for an existing folder, so each download here also proves that this error is
    // ignored.
    mkdir: () => Promise.reject(new Error('exists')),
    async downloadFile({ url, path }: { url: string; path: string }) {
      // The test addresses start with "http:", so a file arrives only if the address was changed
      // to HTTPS before.
      if (!url.startsWith('https:')) throw new Error('Cleartext not permitted')
      return { path: `/cache/${path}` }
    },
    async rmdir({ directory, path }: { directory: string; path: string }) {
      phone.log.push(`${directory}/${path}`)
      // The call is logged before it fails. The pictures must be deleted all the same.
      throw new Error('does not exist')
    },
    readdir: async () => ({
      files: ['photo-1.jpg', 'edit_2.HEIC', 'updates.db', 'folder.png'].map(name => ({
        name,
        type: name.startsWith('folder') ? 'directory' : 'file',
      })),
    }),
    deleteFile: async ({ directory, path }: { directory: string; path: string }) =>
      void phone.log.push(`${directory}/${path}`),
  },
}))
vi.mock('@capacitor-community/file-opener', () => ({
  FileOpener: {
    async open({ filePath, contentType }: { filePath: string; contentType?: string }) {
      if (filePath.endsWith('.dwg')) throw new Error('Activity not found')
      phone.log.push(`${filePath} ${contentType}`)
    },
  },
}))

beforeEach(() => {
  phone.log = []
})

test.each([
  ['质检报告', '8812.PDF', '/cache/documents/质检报告.pdf application/pdf'],
  ['合同 50%/2#.docx', '1', '/cache/documents/合同 50__2_.docx application/vnd.openxmlformats-officedocument'],
  [undefined, 'invoice', /^\/cache\/documents\/\d+\.pdf application\/pdf$/],
  ['图纸.dwg', '1', '没有可以打开此文件的应用'],
  ['质检报告', '8812.apk', '附件是应用安装包，不能打开'],
  ['1.0.12.APK', '8812.pdf', '附件是应用安装包，不能打开'],
])('an attachment "%s" at /%s', async (name, file, result) => {
  await openDocument(`http://platform/${file}`, name)
  // Exactly one entry: either the viewer opened or one message appeared, never both.
  expect(phone.log).toHaveLength(1)
  if (typeof result === 'string') expect(phone.log[0]).toContain(result)
  else expect(phone.log[0]).toMatch(result)
})

test('a name is never longer than a phone takes, nor leads out of its folder', async () => {
  // The last 80 characters remain, 76 Chinese ones and ".pdf", which makes 76 × 3 + 4 = 232 bytes.
  // Cutting at the front keeps the ending.
  const path = await download('https://platform/1', 'documents', `../${'质'.repeat(200)}.pdf`)
  const name = path.slice('/cache/documents/'.length)
  expect(new TextEncoder().encode(name).length).toBeLessThan(256)
  expect(name).toMatch(/^[^/]+\.pdf$/)
})

test('of what a user has opened and photographed nothing stays', async () => {
  await forgetFiles()
  // The database and the folder stay, although the folder's name ends like a picture's.
  expect(phone.log).toEqual(['CACHE/documents', 'TEMPORARY/photo-1.jpg', 'TEMPORARY/edit_2.HEIC'])
})
