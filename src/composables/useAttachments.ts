import { reactive, shallowRef } from 'vue'
import { ignoreRefusal } from '@/api/httpRequest'
import { partOf } from '@/api/inForm'
import type { SysAttachment } from '@/api/records/attachment'
import { uploadAttachment } from '@/api/upload'
import { toast } from '@/shell/feedback'
import { chooseFile, type ChosenFile } from '@/shell/media'

/** A file in a form: stored by the platform, or picked here and still uploading. */
export interface AttachmentItem extends Partial<SysAttachment>, Partial<ChosenFile> {
  readonly key: number
  status?: 'uploading' | 'failed' | 'success'
  /** what the status means, to show on the file */
  message?: string
  /** taken from the order's own files */
  fromDialog?: 1
}

export interface AttachmentOptions {
  maxCount?: number
  /** how large one file may be */
  maxMegabytes?: number
  /** asks the platform to make pictures smaller */
  isCompress?: 1
}

/** Stored files for `useReading`. */
export const filesToCompare = (files?: readonly SysAttachment[] | null) => ({
  附件: `${files?.length ?? 0}个`,
  rest: files?.map(({ id }) => id),
})

/** Asked before new files replace stored ones that couldn't be shown. */
export const unseenFiles = (name: string): string => `未能显示已上传的${name}。如果有，将被新${name}替换，是否继续？`

let keys = 0

/** How many fields use a file. A copied row shares its files, so an upload goes on as long as one field needs it. */
const holders = new WeakMap<AttachmentItem, number>()
/**
 * Ends the waiting for an upload that no field needs any more, so that the next one can start. The upload itself may
 * take another minute.
 */
const giveUp = new WeakMap<AttachmentItem, () => void>()

function hold(item: AttachmentItem, change: 1 | -1): void {
  const count = (holders.get(item) ?? 0) + change
  holders.set(item, count)
  if (!count) giveUp.get(item)?.()
}

/**
 * The files of one field of a form, drawn by `<uUpload :attachments="vouchers" />`. Picked files are uploaded one
 * after the other. In a form they are a value like others, and `useForm` sends nothing while one is on its way:
 *
 *     const data = reactive({ remark: '', vouchers: useAttachments({ maxCount: 9, maxMegabytes: 5 }) })
 *     const form = useForm(data, [['vouchers', '请上传凭证']])
 *     const save = useSubmit({ check: form.check, send: () => tradeApi.save_delivery({ attachmentIds: data.vouchers.ids, … }), … })
 */
export function useAttachments(
  options: AttachmentOptions = {},
  stored: readonly (SysAttachment | AttachmentItem)[] = [],
) {
  const { maxCount = 9, maxMegabytes = Infinity, isCompress } = options
  const items = shallowRef<AttachmentItem[]>([])
  let lastUpload = Promise.resolve()

  function replace(next: AttachmentItem[]): void {
    for (const item of next) hold(item, 1)
    for (const item of items.value) hold(item, -1)
    items.value = next
  }

  function set(files: typeof stored): void {
    replace(files.map(file => ('key' in file ? file : reactive({ ...file, key: ++keys }))))
  }

  function upload(item: AttachmentItem): void {
    Object.assign(item, { status: 'uploading', message: '上传中' })
    lastUpload = lastUpload.then(() => {
      if (holders.get(item)) return Promise.race([send(item), new Promise<void>(end => giveUp.set(item, end))])
    })
  }

  async function send(item: AttachmentItem): Promise<void> {
    try {
      const stored = await uploadAttachment(item.file!, { isCompress })
      const { id, path } = stored
      Object.assign(item, partOf(stored, { id, path }), { status: 'success', message: '' })
    } catch (reason) {
      Object.assign(item, { status: 'failed', message: typeof reason === 'string' ? reason : '上传失败' })
    }
  }

  set(stored)

  return {
    maxCount,
    get items() {
      return items.value
    },

    /** The ids of what is stored, as forms send them. */
    get ids() {
      return items.value
        .filter(item => item.id)
        .map(item => item.id)
        .join(',')
    },

    /** Used when two forms are compared: the ids count, and what has none yet. */
    toJSON: () => items.value.map(({ id, key }) => id ?? `new ${key}`),

    /**
     * The reason why the form can't be sent yet, as text to show. `missing` is the text if the field must not be empty.
     */
    check(missing?: string): string | undefined {
      if (items.value.some(item => item.status === 'uploading')) return '附件上传中，请稍候'
      if (items.value.some(item => item.status === 'failed')) return '有附件上传失败，请重试或删除'
      return items.value.length ? undefined : missing
    },

    /**
     * Replaces all files: with those of a loaded record, with none, or with `[...items, ...more]`. To copy a row of a
     * form, pass the items of its field; running uploads go on for both.
     */
    set,

    /** Lets the user pick pictures, up to the limit of the field. */
    async pick(): Promise<void> {
      const room = maxCount - items.value.length
      const files = await chooseFile({ multiple: room > 1, maxCount: room }).catch(ignoreRefusal)
      if (!files) return
      const fitting = files.filter(file => file.size <= maxMegabytes * 1024 * 1024)
      if (fitting.length < files.length) toast(`文件不可大于${maxMegabytes}M`)
      const added = fitting
        .slice(0, maxCount - items.value.length)
        .map(file => reactive<AttachmentItem>({ ...file, key: ++keys }))
      replace([...items.value, ...added])
      added.forEach(upload)
    },

    /** Tries a failed upload again. */
    retry: upload,

    remove(item: AttachmentItem): void {
      replace(items.value.filter(each => each !== item))
    },
  }
}

export type Attachments = ReturnType<typeof useAttachments>
