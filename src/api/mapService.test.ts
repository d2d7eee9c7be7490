/*
 * Runs address lookup and place search against a mocked `send`, so no request leaves the test.
 * Each test first stores an answer under the service's path, then checks what `mapService` makes
 * of it. Stored answers outlive a test, so each one sets its own.
 */
import { beforeEach, expect, test, vi } from 'vitest'

const answers: Record<string, unknown> = {}
// The key is the path after `/map/`, such as `geocode/regeo`. `answers` is read when `send` is
// called, so a test can fill it late.
vi.mock('@/device/http', () => ({
  send: vi.fn(async (url: string) => ({ status: 200, body: answers[new URL(url).pathname.replace(/.*\/map\//, '')] })),
}))
const { send } = await import('@/device/http')
const { reverseGeocode, searchPlaces } = await import('./mapService')

const far = { id: 'B2', name: '二厂', address: '青禾路20号', location: '118.85,31.95', distance: '300' }
const near = { id: 'B1', name: '一厂', address: [], location: '118.84,31.95', distance: '40.5' }

beforeEach(() => vi.clearAllMocks())

const JIANGNING = { province: '江苏省', city: '南京市', district: '江宁区' }

// The regions are cut only as one unbroken run: the second address lacks 南京市 between the other
// two, so it stays whole. An empty city list becomes the province for 上海市, and the district for
// 仙桃市.
test.each([
  ['begins with the regions', '江苏省南京市江宁区青禾路18号', JIANGNING, '南京市', '青禾路18号'],
  ['has them, but not together', '江苏省江宁区青禾路18号', JIANGNING, '南京市', '江苏省江宁区青禾路18号'],
  [
    'lies in a city that is its own province',
    '上海市宝山区蕴川路1号',
    { province: '上海市', city: [], district: '宝山区' },
    '上海市',
    '蕴川路1号',
  ],
  [
    'lies in a county without a city',
    '湖北省仙桃市干河街道1号',
    { province: '湖北省', city: [], district: '仙桃市' },
    '仙桃市',
    '干河街道1号',
  ],
])('an address that %s', async (_, formatted_address, addressComponent, city, simpleAddress) => {
  answers['geocode/regeo'] = { status: '1', regeocode: { formatted_address, addressComponent, pois: [far, near] } }
  const located = await reverseGeocode('118.84,31.95')
  expect(located).toMatchObject({
    name: '一厂',
    address: formatted_address,
    city,
    simpleAddress,
    location: '118.84,31.95',
  })
  // `far` was listed first, so this order proves the sort by distance: 40.5 before 300. The empty
  // list becomes an empty text.
  expect(located.nearby.map(place => place.address)).toEqual(['', '青禾路20号'])
})

test('finds places with their distance, and leaves out words that stand nowhere', async () => {
  answers['assistant/inputtips'] = { status: '1', tips: [{ id: [], name: '青禾', address: [], location: [] }, far] }
  const [found, ...others] = await searchPlaces('青禾', '118.84,31.95')
  expect(others).toEqual([])
  expect(found).toMatchObject({ id: 'B2', address: '青禾路20号' })
  // 0.01 degrees of longitude at latitude 31.95 is about 943 metres. Precision -1 allows 5 metres
  // either way, and the 300 in the raw tip isn't used.
  expect(found.distance).toBeCloseTo(943, -1)
  expect((await searchPlaces('青禾'))[0].distance).toBeUndefined()
})

test('says what the service says when it refuses, and something when it is silent', async () => {
  answers['geocode/regeo'] = { status: '0', info: 'INVALID_USER_KEY' }
  // A plain text is thrown, not an `Error`, so `toBe` can compare it.
  await expect(reverseGeocode('1,2')).rejects.toBe('INVALID_USER_KEY')
  vi.mocked(send).mockRejectedValueOnce(new Error(''))
  await expect(reverseGeocode('1,2')).rejects.toBe('地图服务暂时无法使用')
})
