import type { RequestOptions } from './client'
import type { HeaderSet } from './headers'
import { resolveApiUrl } from './resolveApiUrl'

/** One call, as a client hands it to the layer that sends it. */
export interface Call extends Omit<RequestOptions, 'headers'> {
  method: 'GET' | 'POST' | 'DELETE'
  path: string
  body?: unknown
  headers: HeaderSet
}

export function getCallUrl({ path, params = {} }: Call): string {
  const url = resolveApiUrl(path)
  const given = Object.entries(params).filter(([, value]) => value !== undefined)
  if (!given.length) return url
  return (
    url + (url.includes('?') ? '&' : '?') + new URLSearchParams(given.map(([name, value]) => [name, String(value)]))
  )
}
