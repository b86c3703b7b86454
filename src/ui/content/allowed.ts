import { getStore } from '@/core/application'
import { editorsAddress, isShopPage } from './editorsAddress'
import { cleanStyle } from './styles'

const list = (names: string) => new Set(names.split(' '))

/** An element that stands in neither list gives way to its children. */
export const elements = list(
  'a abbr address article aside audio b blockquote br button caption center cite code col colgroup dd del details dfn div dl dt ' +
    'em fieldset figcaption figure font footer form h1 h2 h3 h4 h5 h6 header hr i iframe img input ins kbd label legend li main ' +
    'mark nav ol optgroup option p picture pre q s section select small source span strike strong sub summary sup table tbody td ' +
    'textarea tfoot th thead time tr u ul video wbr router-link svg g path circle ellipse line polygon polyline rect',
)

/** These go with all that they hold. */
export const removed = list(
  'applet desc embed foreignObject frameset marquee math metadata noembed noframes noscript object plaintext script text title xmp',
)

const attributes = list(
  'action align allow allowfullscreen alt autocomplete autoplay bgcolor border cellpadding cellspacing checked color cols colspan ' +
    'controls datetime dir disabled for height hidden href id inputmode label lang loading loop max maxlength media method min multiple ' +
    'muted open pattern placeholder playsinline poster preload readonly rel required reversed role rows rowspan scope selected ' +
    'size sizes span src srcset start step tabindex target title to type valign value width ' +
    'cx cy d fill fill-rule points r rx ry stroke stroke-linecap stroke-linejoin stroke-width transform viewBox x x1 x2 y y1 y2',
)

/** The value that an attribute may have, or nothing. */
export function allowed(element: string, name: string, value: unknown): string | undefined {
  if (value === undefined || value === null || value === false) return
  const text = value === true ? '' : String(value)
  if (name === 'style') return cleanStyle(text)
  if (name === 'name') return /^(button|input|select|textarea)$/.test(element) && !taken.test(text) ? text : undefined
  if (name === 'id' && taken.test(text)) return
  if (/^(action|href|poster|src|to)$/.test(name)) return allowedAddress(element, name, text)
  return attributes.has(name) || /^(aria|data)-[\w-]+$/.test(name) ? text : undefined
}

function allowedAddress(element: string, name: string, text: string): string | undefined {
  const isFile = name === 'poster' || name === 'src'
  if (isFile && text.startsWith('data:image/')) return text
  const isFrame = element === 'iframe'
  // A page that came by "https:" shows no frame of "http:".
  const address = editorsAddress(isFrame ? text.replace(/^\s*http:/i, 'https:') : text)
  const { baseUrl, isMobileApp } = getStore().state.config
  if (isFrame && !isFrameAllowed(address.replace(`${baseUrl}/`, '/'))) return
  if (name === 'action' && !isShopPage(address)) return
  return (isMobileApp && isFile ? address.replace(/^\//, `${baseUrl}/`) : address) || undefined
}

/** Reads an address as a link will. */
function read(address: string) {
  try {
    return new URL(address, 'https://shop.example')
  } catch {
    return undefined
  }
}

/** Of the shop's own addresses only files may be framed: none of its pages belongs into another. */
function isFrameAllowed(address: string) {
  const { href = '', hostname = '' } = read(address) ?? {}
  // "/media/../cart" is the cart.
  if (address.startsWith('/')) return /^https:\/\/shop\.example\/media\/[\w./-]+$/.test(href)
  const { contentHosts } = getStore().state.config
  return /^https:/.test(address) && contentHosts.some(host => `.${hostname}`.endsWith(`.${host}`))
}

/** A field of such a name hides what the browser and Vue need to know about its form. */
const taken =
  /^(attributes|childNodes|firstChild|insertBefore|localName|namespaceURI|nextSibling|nodeType|parentNode|removeChild|setAttribute|tagName)$/
