/** The cookies of a page, or of the request for one, by name. */
export const readCookies = (text = ''): Record<string, string> =>
  Object.fromEntries(
    text
      .split(';')
      .filter(cookie => cookie.includes('='))
      .map(cookie => cookie.split(/=(.*)/s))
      .map(([name = '', value = '']) => [name.trim(), decode(value)]),
  )

/** Other scripts write cookies too, and not all of them encoded. */
function decode(value: string) {
  try {
    return decodeURIComponent(value)
  } catch {
    return value
  }
}
