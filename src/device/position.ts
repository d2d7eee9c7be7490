import { platform } from './platform'

export type Position = Pick<GeolocationCoordinates, 'longitude' | 'latitude'>

const OPTIONS = { timeout: 10_000, maximumAge: 60_000 }

/** The phone's GPS position; undefined when the user refuses or it can't be found. */
export async function currentPosition(): Promise<Position | undefined> {
  try {
    return (await (platform === 'ios' ? askIPhone() : askBrowser())).coords
  } catch {
    return undefined
  }
}

/** The web view of iPhones would ask the user a second time, in the name of "localhost". */
async function askIPhone() {
  const { Geolocation } = await import('@capacitor/geolocation')
  return Geolocation.getCurrentPosition({ ...OPTIONS, enableHighAccuracy: true })
}

const askBrowser = () =>
  new Promise<GeolocationPosition>((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(resolve, reject, OPTIONS),
  )
