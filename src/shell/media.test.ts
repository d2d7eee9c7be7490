/*
 * Checks that pictures from the album come out small enough and not too many, and that a refused
 * camera leaves the album usable. The plugin's answers carry a byte count in each picture's
 * address, and the replaced `fetch` turns that number into a blob of the same size. Through
 * `phone` a test sets the source and the camera permission that the next call meets.
 */
import { expect, test, vi } from 'vitest'
import { cameraAuthority, chooseFile } from './media'

const [AS_TAKEN, SMALLER] = [8_000_000, 900_000]

/** The phone's album; the user picks as many pictures as it allows. */
const picture = (size: number) => ({ webPath: `https://localhost/_file_/1000012345?${size}` })
/**
 * Only a call that passes a width gets the smaller picture: 900,000 bytes instead of 8,000,000.
 */
const small = ({ width }: { width?: number }) => picture(width ? SMALLER : AS_TAKEN)
const phone = vi.hoisted(() => ({ source: 'album', camera: 'granted', asked: [] as string[] }))
vi.mock('@capacitor/camera', () => ({
  CameraSource: {},
  CameraResultType: {},
  MediaTypeSelection: {},
  Camera: {
    checkPermissions: async () => ({ camera: phone.camera, photos: 'limited' }),
    async requestPermissions({ permissions }: { permissions: string[] }) {
      phone.asked.push(...permissions)
      return { camera: phone.camera, photos: 'limited' }
    },
    // It has no regard for a width, so album pictures taken through this call would fail the size
    // check.
    chooseFromGallery: async ({ limit = 1 }) => ({ results: Array(limit).fill(picture(AS_TAKEN)) }),
    pickImages: async (options: { width?: number; limit: number }) => ({
      photos: Array(options.limit > 1 ? options.limit : 20).fill(small(options)),
    }),
    getPhoto: async (options: { width?: number }) => small(options),
  },
}))
vi.mock('@/device/platform', () => ({ isNative: true }))
vi.mock('./overlay', () => ({ showOver: async () => phone.source }))
vi.mock('./feedback', () => ({ toast() {}, waitWithUser: () => () => {} }))
vi.stubGlobal('fetch', async (url: string) => ({
  blob: async () => new Blob([new Uint8Array(Number(new URL(url).search.slice(1)))], { type: 'image/jpeg' }),
}))

test.each([
  [{}, 1],
  [{ multiple: true, maxCount: 3 }, 3],
  [{ multiple: true, maxCount: 15 }, 10],
])('pictures from the album are small enough to be sent: %o', async (options, count) => {
  const files = await chooseFile(options)
  expect(files.map(({ size }) => size)).toEqual(Array(count).fill(SMALLER))
  // The address ends in digits without a file ending, so `readResult` adds `.jpeg` from the blob's
  // type.
  expect(files[0].name).toMatch(/\.jpe?g$/)
})

test('who refuses the camera can still take pictures from the album, and is asked for nothing else', async () => {
  phone.camera = 'denied'
  phone.source = 'camera'
  await expect(chooseFile()).rejects.toBe('未允许使用相机')
  phone.source = 'album'
  expect(await chooseFile()).toHaveLength(1)
  // This has to come before the next call, which asks for the camera a second time.
  expect(phone.asked).toEqual(['camera'])
  await expect(cameraAuthority(), 'for both').rejects.toBe('未允许使用相机')
})
