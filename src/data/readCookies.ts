/** The cookies of a page, or of the request for one, by name. */
export const readCookies = (text = ''): Record<string, string> =>
  Object.fromEntries(
    [...text.matchAll(/([^;=\s]+)=([^;]*)/g)].map(([, name = '', value = '']) => [name, decode(value)]),
  )

/** Other scripts write cookies too, and not all of them encoded. */
function decode(value: string) {
  try {
    return decodeURIComponent(value)
  } catch {
    return value
  }
}
