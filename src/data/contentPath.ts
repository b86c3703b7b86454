/**
 * Fills the key and the value into the path of a content page or block. The value may come from the address: its
 * slashes stay, but it can't lead out of the content's own paths.
 */
export function contentPath(endpoint: string, key: string, value: number | string) {
  const segments = String(value).split('/')
  const safe = segments.filter(segment => segment !== '.' && segment !== '..').map(encodeURIComponent)
  return endpoint.replace('{{key}}', key).replace('{{value}}', () => safe.join('/'))
}
