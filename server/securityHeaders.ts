import type { BuildConfig } from '@/core/config'
import { foreignHosts } from './foreignHosts'

/** What each answer tells the browser to refuse. The nonce admits the one inline script of a page, its state. */
export function createSecurityHeaders({ baseUrl, api, images, logger }: BuildConfig) {
  const { scripts, media, connections, frames } = foreignHosts
  const shop = [baseUrl, api.url, images.baseUrl, images.baseStaticUrl, logger.endpoint].filter(address =>
    URL.canParse(address),
  )
  const own = ["'self'", ...new Set(shop.map(address => new URL(address).origin))].join(' ')
  const policy = {
    'default-src': "'self'",
    'script-src': ["'self'", ...scripts].join(' '),
    // Rendered pages and the shop's own content carry styles on their elements.
    'style-src': "'self' 'unsafe-inline'",
    'font-src': "'self' data:",
    'img-src': [own, 'data: blob:', ...media].join(' '),
    'media-src': [own, 'data: blob:', ...media].join(' '),
    'connect-src': [own, ...connections].join(' '),
    'frame-src': ["'self'", ...frames].join(' '),
    'object-src': "'none'",
    'base-uri': "'none'",
    'form-action': "'self'",
    'frame-ancestors': "'self'",
  }
  const headers = {
    'x-content-type-options': 'nosniff',
    'referrer-policy': 'strict-origin-when-cross-origin',
    'permissions-policy': 'camera=(), microphone=(), payment=(), usb=(), geolocation=(self)',
    ...(baseUrl.startsWith('https:') && { 'strict-transport-security': 'max-age=31536000' }),
  }

  return (nonce?: string) => ({
    ...headers,
    'content-security-policy': Object.entries({
      ...policy,
      ...(nonce && { 'script-src': `${policy['script-src']} 'nonce-${nonce}'` }),
    })
      .map(directive => directive.join(' '))
      .join('; '),
  })
}
