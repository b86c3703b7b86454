import { getStore, isServer } from '@/core/application'
import { unavailableText } from '@/core/shownFailure'
import type { RequestOptions } from './client'
import type { HeaderSet } from './headers'

/** Milliseconds that a call may take. */
export const defaultRequestTimeout = 60_000
/** What the customer reads when it took longer. */
export const timeoutMessage = unavailableText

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

/** The full address of an API path. The phone app has paths of its own, always on the shop's main origin. */
export function resolveApiUrl(path = ''): string {
  const { api, baseUrl, isMobileApp } = getStore().state.config
  const address = isMobileApp
    ? path.replace('/api/', '/mobile-api/').replace('/es/', '/mobile-es/').replace('/elastic/', '/mobile-elastic/')
    : path
  if (!address.startsWith('/')) return address

  const origin = (isServer && api.hasApiHostEnv && api.urlInternal) || api.url
  return (isMobileApp && !origin.startsWith(baseUrl) ? baseUrl : origin) + address
}
