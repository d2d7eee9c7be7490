/*
 * Keeps files in an in-memory array and hands out attachment records whose path carries the file's
 * id. Those records leave out the File itself, so its content is reached only through findFile.
 */
import type { SysAttachment } from '../../src/api/records/attachment.ts'
import { product } from '../pictures.ts'
import { findById, newId } from './basics.ts'

interface StoredFile extends SysAttachment {
  id: number
  content: File
}

const files: StoredFile[] = []

export const findFile = (id: unknown): StoredFile => findById(files, id, '附件不存在')

/**
 * Encoding the name keeps a slash or question mark in it from changing the structure of the URL.
 */
export function keepFile(content: File): SysAttachment {
  const id = newId()
  const path = `http://sandbox/platform/api/attachment/${id}/${encodeURIComponent(content.name)}`
  files.push({ id, name: content.name, path, content })
  return { id, name: content.name, path }
}

/** Stores a drawing, by default that of goods. */
export const keepPicture = (name: string, drawing = product): SysAttachment =>
  keepFile(new File([drawing], name, { type: 'image/svg+xml' }))

/** The files with these ids: one id, or several as "7,8". */
export const filesOf = (ids: number | string | undefined): SysAttachment[] =>
  String(ids ?? '')
    .split(',')
    .filter(Boolean)
    .map(findFile)
    .map(({ id, name, path }) => ({ id, name, path }))
