import { MAP_KEY, Map_Url } from '@/config/settings'
import { send } from '@/device/http'
import { currentPosition } from '@/device/position'

/** Finds addresses with the map service. A point is a text, "longitude,latitude". */

export interface Place {
  id: string
  name: string
  address: string
  location: string
}

/** The address of a point, and what is near it. */
export interface Located {
  location: string
  name: string
  /** the whole address */
  address: string
  province: string
  city: string
  /** the county */
  area: string
  /** the address without its regions */
  simpleAddress: string
  nearby: Place[]
}

/** Trap: the service sends an empty list in place of a missing text. */
type Text = string | []

interface RawPlace {
  id: Text
  name: Text
  address: Text
  location: Text
  distance?: Text
}

interface RegeoAnswer {
  regeocode: {
    formatted_address: Text
    addressComponent: { province: Text; city: Text; district: Text }
    pois?: RawPlace[]
  }
}

const read = (text?: Text): string => (typeof text === 'string' ? text : '')

const toPlace = ({ id, name, address, location }: RawPlace): Place => ({
  id: read(id),
  name: read(name),
  address: read(address),
  location: read(location),
})

const addressOf = (path: string, parameters: Record<string, string>): string =>
  `${Map_Url}/${path}?${new URLSearchParams({ ...parameters, key: MAP_KEY })}`

/** Asks the service. Throws a text to show to the user. */
async function ask<T>(path: string, parameters: Record<string, string>): Promise<T> {
  const { body } = await send(addressOf(path, parameters), { method: 'GET' }).catch(() => ({ body: undefined }))
  const answer = body as ({ status?: string; info?: string } & T) | undefined
  if (answer?.status !== '1') throw answer?.info || '地图服务暂时无法使用'
  return answer
}

/** Rounds to 6 decimals. The service takes no more, though its answers have more. */
const toPoint = (degrees: (number | string)[]): string => degrees.map(each => Number(each).toFixed(6)).join()

/** The phone's position as a point of the service's maps, which differ from GPS. */
async function ownLocation(): Promise<string> {
  const position = await currentPosition()
  if (!position) throw '无法获取当前位置'
  const query = { coordsys: 'gps', locations: toPoint([position.longitude, position.latitude]) }
  const { locations } = await ask<{ locations: string }>('assistant/coordinate/convert', query)
  return toPoint(locations.split(','))
}

/** Cities that are also provinces. */
const MUNICIPALITIES = ['北京市', '天津市', '上海市', '重庆市']

/** Finds the address of a point, or of the phone's position. */
export async function reverseGeocode(point?: string): Promise<Located> {
  const location = point ?? (await ownLocation())
  const { regeocode } = await ask<RegeoAnswer>('geocode/regeo', { location, extensions: 'all' })
  const { addressComponent, pois = [] } = regeocode
  const [province, city, area] = [addressComponent.province, addressComponent.city, addressComponent.district].map(read)
  const address = read(regeocode.formatted_address)
  const nearby = pois.sort((a, b) => Number(read(a.distance)) - Number(read(b.distance))).map(toPlace)
  return {
    location,
    address,
    province,
    area,
    nearby,
    name: nearby[0]?.name || address,
    // The service leaves the city out in municipalities such as Shanghai, and for counties that belong to no city.
    city: city || (MUNICIPALITIES.includes(province) ? province : area),
    simpleAddress: address.replace(province + city + area, ''),
  }
}

export interface FoundPlace extends Place {
  /** metres from where the search began */
  distance?: number
}

/** Finds places by what the user has typed. Those near the point come first. */
export async function searchPlaces(keywords: string, location = ''): Promise<FoundPlace[]> {
  const { tips } = await ask<{ tips: RawPlace[] }>('assistant/inputtips', { keywords, location })
  return (
    tips
      .map(toPlace)
      // Results without a location are only proposed search words.
      .filter(place => place.location)
      .map(place => (location ? { ...place, distance: distanceBetween(location, place.location) } : place))
  )
}

function distanceBetween(from: string, to: string): number {
  const [[x1, y1], [x2, y2]] = [from, to].map(point =>
    point.split(',').map(degrees => (Number(degrees) * Math.PI) / 180),
  )
  const half = Math.sin((y2 - y1) / 2) ** 2 + Math.cos(y1) * Math.cos(y2) * Math.sin((x2 - x1) / 2) ** 2
  return 2 * 6_371_000 * Math.asin(Math.sqrt(half))
}

/** The address of a map picture around a point, with the phone's own position marked. */
export function mapPicture(location: string, own: string | undefined, width: number, height: number): string {
  const markers: Record<string, string> = own ? { markers: `small,0x1C5FD0,A:${own}` } : {}
  return addressOf('staticmap', { location, zoom: '16', size: `${width}*${height}`, scale: '2', ...markers })
}
