import type { SysAttachment } from '@/api/records/attachment'

/** Files of a record that belong together, as `FilesCard` lists them. */
export interface FileGroup {
  kind: string
  files: readonly SysAttachment[]
  removable: boolean
}

/** Added to the record itself: only these can be removed. */
export const addedFiles = (files: readonly SysAttachment[]): FileGroup => ({ kind: '其他凭证', files, removable: true })

/**
 * What other steps of the trade have left on the record, by the lists of the platform's answer, each with what it is
 * called.
 */
export const filesByKind = <List extends string>(
  lists: { readonly [Name in List]?: readonly SysAttachment[] | null },
  kinds: readonly (readonly [List, string])[],
): FileGroup[] =>
  kinds
    .map(([list, kind]) => ({ kind, files: lists[list] ?? [], removable: false }))
    .filter(({ files }) => files.length)
