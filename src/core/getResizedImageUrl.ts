import { getStore } from './application'

/**
 * The address of a picture in the size in which it is shown, in pixels. Call it in a template or a computed value: the
 * address changes once the app knows that the browser can show WebP.
 */
export function getResizedImageUrl(path: string | null | undefined, width: number | string, height: number | string) {
  const { state, getters } = getStore()
  const { images } = state.config
  if (images.useExactUrlsNoProxy) return path ?? ''
  if (!path || path.includes('no_selection')) return images.productPlaceholder || ''

  const isFullAddress = ['://', '?', '&'].some(sign => path.indexOf(sign) > 0)
  const base = state.configs.isStaticDomainActive ? images.baseStaticUrl : images.baseUrl
  const size = [width, height].map(length => Number.parseInt(String(length), 10)).join('/')
  const kind = getters['client-device/isSupportWebp'] ? 'resizeWebP' : 'resize'
  return `${base}${size}/${kind}${isFullAddress ? encodeURIComponent(path) : path}`
}
