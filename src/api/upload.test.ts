/*
 * Checks what the two upload functions send and how they turn an answer into data or a text to
 * show. HTTP, settings, storage, log and session are mocked, so nothing leaves the test. The mocks
 * keep their recorded calls from one test to the next, so the order of the tests matters.
 */
import { expect, test, vi } from 'vitest'
import { recognisePicture, uploadAttachment } from './upload'

/**
 * Vitest moves `vi.mock` above the imports; without `vi.hoisted` this constant wouldn't exist yet
 * when a factory reads it.
 */
const send = vi.hoisted(() => vi.fn())
vi.mock('@/config/settings', () => ({
  Attachment_Domain: 'files',
  Id_Auth_Domain: 'cards',
  License_Auth_Domain: 'licences',
}))
vi.mock('@/device/http', () => ({ uploadFile: send }))
vi.mock('@/util/log', () => ({ debugLog: () => {} }))
vi.mock('@/device/storage', () => ({ storage: { get: () => 'T' } }))
const endSession = vi.hoisted(() => vi.fn())
// `ifSameUser` hands its promise through, so a rejected `send` still reaches the `catch` in
// `post`.
vi.mock('./httpRequest', () => ({ endSession, ifSameUser: (answering: unknown) => answering }))

const file = {} as File
const stored = { id: 3, path: 'https://files/3.jpg', name: '3.jpg' }

test('a file is sent as the platform expects it, and comes back stored', async () => {
  send.mockResolvedValue({ status: 200, body: { code: '200', data: [stored] } })
  expect(await uploadAttachment(file, { isCompress: 1 })).toMatchObject(stored)
  expect(send).toHaveBeenLastCalledWith('files', file, {
    field: 'attachments',
    fields: { isCompress: '1' },
    headers: { webToken: 'T' },
  })
})

// With 401 the platform's own `mess` is dropped. The answer without a code counts as 200 and is
// refused because its list holds no stored file.
test.each([
  [{ status: 200, body: { code: 401, mess: 'x' } }, '上传失败，请重试'],
  [{ status: 200, body: { code: 500, mess: '文件类型不支持' } }, '文件类型不支持'],
  [{ status: 200, body: { data: [] } }, '上传失败，请重试'],
  [{ status: 200, body: '<html>' }, '上传失败，请重试'],
  [{ status: 502, body: '' }, '上传失败，请重试'],
])('answer %j is refused with a text to show', async (answer, text) => {
  send.mockResolvedValue(answer)
  await expect(uploadAttachment(file)).rejects.toBe(text)
})

// Counts the calls since the file began: the 401 row above has to run first, and is the only one
// that may end the session.
test('the end of the session leads to the login', () => expect(endSession).toHaveBeenCalledExactlyOnceWith('T'))

test('each kind of picture goes where it is read', async () => {
  send.mockResolvedValue({ status: 200, body: { code: 200, data: { name: '王建国', idCardNo: '' } } })
  expect(await recognisePicture('front', file)).toMatchObject({ name: '王建国', idCardNo: '' })
  await recognisePicture('license', file)
  // `send` still holds the calls of earlier tests, so only the last two count.
  expect(send.mock.calls.slice(-2).map(([url, , form]) => [url, form.fields.type])).toEqual([
    ['cards', 'front'],
    ['licences', 'license'],
  ])
  send.mockResolvedValue({ status: 200, body: '<html>' })
  await expect(recognisePicture('back', file)).rejects.toBe('上传图片失败')
  send.mockRejectedValue(new Error('offline'))
  await expect(recognisePicture('back', file)).rejects.toBe('上传图片失败')
})
