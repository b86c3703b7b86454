import { getStore, isServer } from '@/core/application'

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
