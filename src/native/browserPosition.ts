/** For every position that the shop asks for, of the browser and of the phone's shell. */
export const positionOptions = { timeout: 5000, enableHighAccuracy: true }

/** Where the browser says that the device is. It asks the customer first. */
export const getBrowserPosition = (options?: PositionOptions) =>
  new Promise<GeolocationPosition>((resolve, reject) => {
    if (!navigator.geolocation) throw new Error('Navigator is not available')
    navigator.geolocation.getCurrentPosition(resolve, reject, options)
  })
