/** The path of an address on the shop's domain or a subdomain of it. Undefined for any other address. */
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
