import type { BuildConfig } from '@/core/config'
import { foreignHosts } from './foreignHosts'

/** Only full addresses have an origin to allow; paths lie on the shop's own. */
const originsOf = (addresses: string[]) => [
  ...new Set(addresses.filter(address => URL.canParse(address)).map(address => new URL(address).origin)),
]

/** What each answer tells the browser to refuse. The nonce admits the page's own inline scripts. */
export function createSecurityHeaders({ baseUrl, api, images, logger, trackers, contentHosts }: BuildConfig) {
  const { scripts, media, connections } = foreignHosts
  const content = contentHosts.flatMap(host => [`https://${host}`, `https://*.${host}`])
  const trackerHosts = originsOf(
    Object.values(trackers).flatMap(({ script, pixel = '', hosts = [] }) => [script, pixel, ...hosts]),
  )
  const shop = originsOf([baseUrl, api.url, images.baseUrl, images.baseStaticUrl, logger.endpoint])
  const own = ["'self'", ...shop].join(' ')
  const policy = {
    'default-src': "'self'",
    'script-src': ["'self'", ...scripts, ...trackerHosts].join(' '),
    // Rendered pages and the shop's own content carry styles on their elements.
    'style-src': "'self' 'unsafe-inline'",
    'font-src': "'self' data:",
    'img-src': [own, 'data: blob:', ...media, ...content, ...trackerHosts].join(' '),
    'media-src': [own, 'data: blob:', ...media, ...content].join(' '),
    'connect-src': [own, ...connections, ...trackerHosts].join(' '),
    'frame-src': ["'self'", ...content].join(' '),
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
