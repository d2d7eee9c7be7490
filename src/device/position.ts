/** Where the phone is, as satellites see it. Nothing when the user refuses, or when it can't be found out. */
export const currentPosition = (): Promise<GeolocationCoordinates | undefined> =>
  new Promise(resolve => {
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve(coords),
      () => resolve(undefined),
      { timeout: 10_000, maximumAge: 60_000 },
    )
  })
