import type { SysAttachment } from '@/api/records/attachment'

/** Files of a record of one kind, for `FilesCard`. */
export interface FileGroup {
  kind: string
  files: readonly SysAttachment[]
  removable: boolean
}

/** Files that were added on the record's own page. Only these can be removed. */
export const addedFiles = (files: readonly SysAttachment[]): FileGroup => ({ kind: '其他凭证', files, removable: true })

/**
 * Files from other steps of the trade. `kinds` has the names of the lists in the platform's answer, with their
 * headings.
 */
export const filesByKind = <List extends string>(
  lists: { readonly [Name in List]?: readonly SysAttachment[] | null },
  kinds: readonly (readonly [List, string])[],
): FileGroup[] =>
  kinds
    .map(([list, kind]) => ({ kind, files: lists[list] ?? [], removable: false }))
    .filter(({ files }) => files.length)
