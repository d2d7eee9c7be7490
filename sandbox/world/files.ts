import type { SysAttachment } from '../../src/api/records/attachment.ts'
import { newId } from './basics.ts'

/** Uploaded files by their id. */
export const files = new Map<number, SysAttachment & { content: File }>()

export function keepFile(content: File): SysAttachment {
  const id = newId()
  const attachment = { id, name: content.name, path: `http://sandbox/platform/api/attachment/${id}/${encodeURIComponent(content.name)}` }
  files.set(id, { ...attachment, content })
  return attachment
}
