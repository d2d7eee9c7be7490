/** The phone's GPS position; undefined when the user refuses or it can't be found. */
export const currentPosition = (): Promise<GeolocationCoordinates | undefined> =>
  new Promise(resolve => {
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve(coords),
      () => resolve(undefined),
      { timeout: 10_000, maximumAge: 60_000 },
    )
  })
