/*
 * Drives `useAttachments` with uploads that end when the test says so. `withPicked` picks files
 * through the mocked chooser, the mocked `uploadAttachment` puts an upload into `running` as it
 * begins, and the test then stores or refuses it by name. An upload must have begun before it can
 * be answered, so `settle` comes between the steps.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { SysAttachment } from '@/api/records/attachment'
import { uploadAttachment } from '@/api/upload'
import { toast } from '@/shell/feedback'
import { type ChosenFile, chooseFile } from '@/shell/media'
import { type AttachmentOptions, useAttachments } from './useAttachments'

vi.mock('@/shell/media', () => ({ chooseFile: vi.fn() }))
vi.mock('@/shell/feedback', () => ({ toast: vi.fn() }))
vi.mock('@/api/httpRequest', () => ({ ignoreRefusal: () => undefined }))
vi.mock('@/api/upload', () => ({ uploadAttachment: vi.fn() }))

/** The uploads that have begun, by file name, each to be answered by the test. */
let running: Record<string, { store: (id: number) => void; refuse: (reason: string) => void }>

// The tests share file names. An entry left over in `running` would look like an upload that has
// begun.
beforeEach(() => {
  running = {}
  vi.mocked(toast).mockClear()
  vi.mocked(uploadAttachment)
    .mockReset()
    .mockImplementation(
      ({ name }) =>
        new Promise<SysAttachment>((resolve, refuse) => {
          running[name] = { store: id => resolve({ id, path: `/stored/${name}` }), refuse }
        }),
    )
})

/**
 * A timer fires after the promise callbacks that are already waiting, so by then the queue has
 * gone on to its next upload.
 */
const settle = () => new Promise(resolve => setTimeout(resolve))

async function withPicked(names: string[], options?: AttachmentOptions, stored?: SysAttachment[]) {
  const attachments = useAttachments(options, stored)
  vi.mocked(chooseFile).mockResolvedValueOnce(
    names.map(name => ({ name, file: { name }, size: name.length * 1024 * 1024 }) as ChosenFile),
  )
  await attachments.pick()
  await settle()
  return attachments
}

const states = ({ items }: ReturnType<typeof useAttachments>) => items.map(({ name, status, id }) => [name, status, id])

test('uploads one after the other, and is ready when the last is stored', async () => {
  const attachments = await withPicked(['a', 'b'], { isCompress: 1 }, [{ id: 7, path: '/stored/old' }])
  expect(Object.keys(running)).toEqual(['a'])
  expect(uploadAttachment).toHaveBeenCalledWith({ name: 'a' }, { isCompress: 1 })
  running.a.store(1)
  await settle()
  expect(attachments.check()).toMatch('上传中')
  expect(attachments.ids).toBe('7,1')
  running.b.store(2)
  await settle()
  expect(attachments.check()).toBeUndefined()
  expect(attachments.ids).toBe('7,1,2')
})

test('a failed upload keeps its place, does not hold up the others, and can be tried again', async () => {
  const attachments = await withPicked(['a', 'b', 'c'])
  running.a.refuse('文件已损坏')
  await settle()
  expect(attachments.items[0].message).toBe('文件已损坏')
  // The retry joins the end of the queue, behind b and c. Until it begins, `running.a` is still
  // the refused upload, so a is stored last.
  attachments.retry(attachments.items[0])
  running.b.refuse('上传失败')
  await settle()
  running.c.store(3)
  await settle()
  running.a.store(1)
  await settle()
  expect(states(attachments)).toEqual([
    ['a', 'success', 1],
    ['b', 'failed', undefined],
    ['c', 'success', 3],
  ])
  expect(attachments.check()).toMatch('失败')
  attachments.remove(attachments.items[1])
  expect(attachments.check()).toBeUndefined()
  expect(attachments.ids).toBe('1,3')
})

test('an answer finds its file after another one has been deleted', async () => {
  const attachments = await withPicked(['a', 'b'], {}, [{ id: 7, path: '/stored/old' }])
  // Moves a from index 1 to 0 while its upload runs; the answer is written to the item, not to a
  // position.
  attachments.remove(attachments.items[0])
  running.a.store(1)
  await settle()
  expect(states(attachments)).toEqual([
    ['a', 'success', 1],
    ['b', 'uploading', undefined],
  ])
})

test('a stalled upload can be deleted, and holds up no other', async () => {
  const attachments = await withPicked(['a', 'b'])
  // With no field holding a, its `giveUp` ends the wait and b begins, though the upload of a is
  // never answered.
  attachments.remove(attachments.items[0])
  await settle()
  running.b.store(2)
  await settle()
  expect(attachments.check()).toBeUndefined()
  expect(attachments.ids).toBe('2')
})

test('an emptied field takes no late answer and uploads nothing more', async () => {
  const attachments = await withPicked(['a', 'b'])
  // a is given up, and b, which no field holds when its turn comes, is skipped.
  attachments.set([])
  running.a.store(1)
  await settle()
  expect(Object.keys(running)).toEqual(['a'])
  expect(attachments.ids).toBe('')
  expect(attachments.check('请上传附件！')).toBe('请上传附件！')
})

test('a copied field sees the uploads end, also when the original has given them up', async () => {
  const attachments = await withPicked(['a', 'b'])
  const copy = useAttachments({}, attachments.items)
  // Both fields hold the same two items, so this lowers each count from 2 to 1, and the original's
  // queue runs on for the copy.
  attachments.set([])
  expect(copy.check()).toMatch('上传中')
  running.a.store(1)
  await settle()
  running.b.store(2)
  await settle()
  expect(copy.check()).toBeUndefined()
  expect(copy.ids).toBe('1,2')
})

test('refuses what is too large or too many', async () => {
  // a name's length is the file's size in megabytes
  const attachments = await withPicked(['aaaaa', 'bbbbbb', 'c', 'd'], { maxCount: 3, maxMegabytes: 5 }, [
    { id: 7, path: '/stored/old' },
  ])
  // One stored file leaves room for 2. The 6 MB file is dropped before the cut to 2, so c gets in
  // and d doesn't.
  expect(toast).toHaveBeenCalledWith('文件不可大于5M')
  expect(chooseFile).toHaveBeenLastCalledWith({ multiple: true, maxCount: 2 })
  expect(attachments.items.map(item => item.name)).toEqual([undefined, 'aaaaa', 'c'])
})
