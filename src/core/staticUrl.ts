import { getStore } from './application'

/** The absolute address of a path of this shop. */
export function staticUrl(path = '/') {
  if (path.startsWith('http')) return path
  return getStore().state.config.baseUrl + (path.startsWith('/') ? path : `/${path}`)
}
