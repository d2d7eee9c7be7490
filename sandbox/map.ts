/*
 * Answers map requests from a fixed list of spots: it passes coordinates through, names the place
 * nearest to a point, suggests places for a keyword and draws a small picture. Each request must
 * first pass the check of its `key`. A location is a text of longitude, comma and latitude, which
 * `distance` and `pixels` split into numbers. Nothing is stored between requests.
 */
import { Hono } from 'hono'

/** A map service that knows a few places. It writes an empty list for a text that is missing, as the real one does. */

interface Spot {
  id: string
  name: string
  address: string
  location: string
  province: string
  city: string | []
  district: string
}

const spot = (
  id: string,
  name: string,
  address: string,
  location: string,
  province: string,
  city: string | [],
  district: string,
): Spot => ({ id, name, address, location, province, city, district })

const spots = [
  spot('B01', '青禾钢结构一厂', '青禾路18号', '118.840012,31.953201', '江苏省', '南京市', '江宁区'),
  spot('B02', '青禾钢结构二厂', '青禾路20号', '118.842250,31.954118', '江苏省', '南京市', '江宁区'),
  spot('B03', '江宁钢材交易中心', '东山街道上元大街200号', '118.846530,31.951007', '江苏省', '南京市', '江宁区'),
  spot('B04', '翠屏山停车场', '将军大道', '118.831204,31.948530', '江苏省', '南京市', '江宁区'),
  spot('B05', '龙潭港物流园', '龙潭街道疏港大道1号', '119.067301,32.182400', '江苏省', '南京市', '栖霞区'),
  spot('B06', '桥林钢材堆场', '桥林街道步月路6号', '118.532100,31.985300', '江苏省', '南京市', '浦口区'),
  spot('B07', '宝山钢材仓库', '蕴川路2500号', '121.462210,31.405120', '上海市', [], '宝山区'),
]

function distance(from: string, to: string): number {
  // About metres: near 32° north a degree of longitude is some 94 km, a degree of latitude 111 km.
  // From B01 to B02 that is 210 east and 102 north, so about 234.
  const [[x1, y1], [x2, y2]] = [from, to].map(point => point.split(',').map(Number))
  return Math.hypot((x2 - x1) * 94_000, (y2 - y1) * 111_000)
}

/**
 * Sorts a copy, because `sort` works in place and would change the order of `spots` for later
 * requests.
 */
const around = (location: string) =>
  [...spots].sort((a, b) => distance(a.location, location) - distance(b.location, location))

/** Pixels from the middle of the picture. */
function pixels(location: string, middle: string): [x: number, y: number] {
  const [[x0, y0], [x, y]] = [middle, location].map(point => point.split(',').map(Number))
  // Latitude grows northwards but y grows downwards in an SVG, so its difference is taken the
  // other way round. Seen from B01, B02 lies at 54, -26.
  return [Math.round((x - x0) * 24_000), Math.round((y0 - y) * 28_000)]
}

function ownPosition(marker: string, middle: string): string {
  // Drops everything up to the last colon, which leaves the coordinates of the marker.
  const [x, y] = pixels(marker.replace(/.*:/, ''), middle)
  return `<circle cx="${x}" cy="${y}" r="6" fill="#1c5fd0" stroke="#fff" stroke-width="2"/>`
}

/**
 * The view box has 0,0 in its middle, so the results of `pixels` serve as coordinates without a
 * shift.
 */
const drawing = (
  location: string,
  marker = '',
) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="-195 -100 390 200" preserveAspectRatio="xMidYMid slice">
<rect x="-600" y="-600" width="1200" height="1200" fill="#eef1ea"/>
<g stroke="#fff" stroke-width="12"><path d="M-600-40 600 20M-90-600-60 600M130-600 90 600"/><path stroke-width="6" d="M-600 70 600 90M20-600 30 600"/></g>
<path d="M-600-90Q-100-40 600-130" stroke="#b9d9ee" stroke-width="14" fill="none"/>
<g font-family="sans-serif" font-size="10" fill="#5a6675">${around(location)
  .slice(0, 4)
  .map(({ name, location: there }) => {
    const [x, y] = pixels(there, location)
    return `<text x="${x}" y="${y + 14}" text-anchor="middle">${name}</text>`
  })
  .join('')}</g>${marker && ownPosition(marker, location)}</svg>`

export const map = new Hono()
  .use(async (context, next) => {
    // The key has to be 32 lowercase hex digits. A refusal still has HTTP status 200; only
    // `status` '0' in the body tells it.
    if (!/^[\da-f]{32}$/.test(context.req.query('key') ?? ''))
      return context.json({ status: '0', info: 'INVALID_USER_KEY' })
    await next()
  })
  // Here GPS and the maps have the same coordinates.
  .get('/assistant/coordinate/convert', context =>
    context.json({ status: '1', locations: context.req.query('locations') }),
  )
  .get('/geocode/regeo', context => {
    const location = context.req.query('location') ?? ''
    const near = around(location).map(place => ({ ...place, distance: String(distance(place.location, location)) }))
    const { province, city, district, address, name } = near[0]
    // `flat` makes an empty list vanish from the address, so B07 reads 上海市宝山区蕴川路2500号宝山钢材仓库.
    return context.json({
      status: '1',
      regeocode: {
        formatted_address: [province, city, district, address, name].flat().join(''),
        addressComponent: { province, city, district },
        pois: near.filter(place => Number(place.distance) < 3000),
      },
    })
  })
  .get('/assistant/inputtips', context => {
    const { keywords = '', location } = context.req.query()
    // Without a location the tips keep the order of `spots`. An empty keyword is part of every
    // text, so it lets all spots through.
    const tips = (location ? around(location) : spots).filter(({ name, address }) =>
      (name + address).includes(keywords),
    )
    return context.json({ status: '1', tips })
  })
  .get('/staticmap', context => {
    const { location = '', markers } = context.req.query()
    return context.body(drawing(location, markers), 200, { 'content-type': 'image/svg+xml' })
  })
