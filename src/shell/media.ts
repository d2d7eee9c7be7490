import type { CameraPermissionState as PermissionState, MediaResult } from '@capacitor/camera'
import { isNative } from '@/device/platform'
import { debugLog } from '@/util/log'
import { toast, waitWithUser } from './feedback'
import { showOver } from './overlay'

const plugin = () => import('@capacitor/camera')

/** A file that the user has picked. */
export interface ChosenFile {
  type: 'image' | 'video' | 'file'
  /** to show the file before it is uploaded */
  url: string
  thumb: string
  size: number
  name: string
  /** what an upload sends */
  file: File
}

type Source = 'album' | 'camera'

export interface ChooseOptions {
  accept?: 'image' | 'video'
  multiple?: boolean
  capture?: Source[]
  /** with only 'original', pictures are not made smaller */
  sizeType?: ('original' | 'compressed')[]
  maxCount?: number
  /** seconds of a film */
  maxDuration?: number
  /** the side of the phone that films */
  camera?: 'front' | 'back'
}

/** Enough to read a weighing slip, and far below the size limits of forms. */
const QUALITY = 80
const LONGEST_SIDE = 2560

const NOTHING_CHOSEN = '未选择文件'

/** The sides of the phone, as an input names them. */
const CAMERAS = { front: 'user', back: 'environment' } as const

const PERMISSIONS = {
  album: { name: 'photos', device: '相册' },
  camera: { name: 'camera', device: '相机' },
} as const

/** Asks for permission to use the camera and the album, or only one of them; rejects without it. */
export async function cameraAuthority(sources: readonly Source[] = ['camera', 'album']): Promise<void> {
  if (!isNative) return // A browser asks by itself.
  for (const source of sources) await askFor(source)
}

/** Says what for, too. */
async function askFor(source: Source): Promise<void> {
  const { name, device } = PERMISSIONS[source]
  const { Camera } = await plugin()
  const isGranted = (state: PermissionState) => state === 'granted' || state === 'limited'
  if (isGranted((await Camera.checkPermissions())[name])) return
  toast(`使用${device}，用于上传证件、凭证、附件和头像`, { duration: 5000 })
  if (isGranted((await Camera.requestPermissions({ permissions: [name] }))[name])) return
  toast(`请在手机设置中允许使用${device}`)
  throw `未允许使用${device}`
}

/**
 * Lets the user pick pictures, or a film, from camera or album. Rejects with a text if nothing was picked. Callers can
 * ignore that: the user needs no message.
 */
export async function chooseFile(options: ChooseOptions = {}): Promise<ChosenFile[]> {
  const { accept = 'image', multiple = false, maxCount = 1, capture = ['album', 'camera'], maxDuration } = options
  const limit = accept === 'image' && multiple ? Math.min(maxCount, 10) : 1
  const source = isNative && capture.length > 1 ? await showOver<Source>(() => import('./SourceSheet.vue')) : capture[0]
  if (!source) throw NOTHING_CHOSEN
  // The plugin films only with the side of the phone that was used last.
  const isFilming = accept === 'video' && source === 'camera'
  const side = source === 'camera' ? (options.camera ?? 'back') : undefined
  const files =
    isNative && !isFilming
      ? await pickOnPhone(source, { ...options, accept }, limit)
      : await pickFromBrowser(`${accept}/*`, limit, side)
  if (accept === 'video' && maxDuration && (await durationOf(files[0])) > maxDuration) {
    toast(`视频不可超过${maxDuration}秒`)
    throw NOTHING_CHOSEN
  }
  return files
}

async function pickOnPhone(source: Source, options: ChooseOptions, limit: number): Promise<ChosenFile[]> {
  const { accept } = options
  if (accept === 'image') await cameraAuthority([source])
  try {
    const found = await pick(source, options, limit)
    // A form could go out without the pictures, or another row could get them.
    return await Promise.all(found.slice(0, limit).map(result => readResult(result, accept))).finally(waitWithUser())
  } catch (failure) {
    debugLog('shell/media', failure)
    throw NOTHING_CHOSEN
  }
}

type Picked = Pick<MediaResult, 'webPath' | 'uri' | 'thumbnail'>

async function pick(source: Source, { accept, sizeType }: ChooseOptions, limit: number): Promise<Picked[]> {
  const { Camera, MediaTypeSelection } = await plugin()
  if (accept === 'video') return (await Camera.chooseFromGallery({ mediaType: MediaTypeSelection.Video })).results
  const isOriginal = sizeType?.join() === 'original'
  if (source === 'album') return pickPictures(limit, isOriginal)
  const size = { quality: QUALITY, targetWidth: LONGEST_SIDE, targetHeight: LONGEST_SIDE }
  return [await Camera.takePhoto(isOriginal ? {} : size)]
}

/**
 * Uses the plugin's older calls for the album. They make pictures smaller, and convert formats that only some phones
 * can show to JPEG. The newer call doesn't make them smaller if there are several.
 */
async function pickPictures(limit: number, isOriginal: boolean): Promise<Picked[]> {
  const { Camera, CameraResultType, CameraSource } = await plugin()
  const size = isOriginal ? {} : { quality: QUALITY, width: LONGEST_SIDE, height: LONGEST_SIDE }
  // Trap: Android ignores a limit of 1.
  if (limit > 1) return (await Camera.pickImages({ ...size, limit })).photos
  return [await Camera.getPhoto({ ...size, source: CameraSource.Photos, resultType: CameraResultType.Uri })]
}

async function readResult({ webPath, uri, thumbnail }: Picked, type: 'image' | 'video' = 'image'): Promise<ChosenFile> {
  const url = webPath!
  const content = await (await fetch(url)).blob()
  // The album may give only a number as the name. Lists need the ending to tell pictures from documents.
  const last = (uri ?? url).split('/').pop()!
  const name = /\.\w+$/.test(last) ? last : `${last}.${content.type.split('/')[1] || 'jpg'}`
  const thumb = type === 'video' && thumbnail ? `data:image/jpeg;base64,${thumbnail}` : url
  return { type, url, thumb, size: content.size, name, file: new File([content], name, { type: content.type }) }
}

/** Seconds of a film; NaN if it can't be read. */
const durationOf = ({ url }: ChosenFile): Promise<number> =>
  new Promise(resolve => {
    const film = document.createElement('video')
    film.onloadedmetadata = film.onerror = () => resolve(film.duration)
    film.src = url
  })

/** With a side of the phone, a phone opens its camera at once. */
function pickFromBrowser(accept: string, limit: number, camera?: keyof typeof CAMERAS): Promise<ChosenFile[]> {
  // Trap: Safari may drop an input that isn't in the page, and its files with it.
  const input = document.body.appendChild(document.createElement('input'))
  Object.assign(input, { type: 'file', hidden: true, accept, multiple: limit > 1 })
  if (camera) input.setAttribute('capture', CAMERAS[camera])
  return new Promise<ChosenFile[]>((resolve, reject) => {
    input.oncancel = () => reject(NOTHING_CHOSEN)
    input.onchange = () =>
      resolve(
        [...input.files!].slice(0, limit).map(file => {
          const url = URL.createObjectURL(file)
          const type = /^(image|video)\//.exec(file.type)?.[1] as 'image' | 'video' | undefined
          return { type: type ?? 'file', url, thumb: url, size: file.size, name: file.name, file }
        }),
      )
    input.click()
  }).finally(() => input.remove())
}

/** Shows pictures full screen, from the given one on. */
export const previewImage = (images: string[], start = 0): Promise<void> =>
  showOver(() => import('./PicturePreview.vue'), { images, start })
