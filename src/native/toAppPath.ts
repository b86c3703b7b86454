/** The page behind an address of the shop's site, or of one below its domain. Undefined for any other address. */
export function toAppPath(address: string, baseUrl: string): string | undefined {
  const domain = new URL(baseUrl).hostname.replace(/^www\./, '')
  // The bare domain only brings the app to the front.
  if (/^\w+:\/\/[^/?#]*$/.test(address)) return
  try {
    const { protocol, hostname, pathname, search, hash } = new URL(address, baseUrl)
    const isOurs = /^https?:$/.test(protocol) && (hostname === domain || hostname.endsWith(`.${domain}`))
    return isOurs ? pathname + search + hash : undefined
  } catch {
    return undefined
  }
}
