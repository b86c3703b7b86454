import { getApplication, isServer } from '@/core/application'
import { deviceStorage } from '@/core/deviceStorage'
import { readCookies } from './readCookies'

interface CookieOptions {
  /** Days; without it the value goes with the browser's session. */
  expires?: number
}

const isInLocalStorage = () => {
  const { isMobileApp, isDev } = getApplication().store.state.config
  return isMobileApp && !isDev
}

function writeCookie(key: string, value: string, maxAge?: number) {
  const parts = [`${key}=${encodeURIComponent(value)}`, 'path=/', 'SameSite=Lax']
  if (maxAge !== undefined) parts.push(`max-age=${maxAge}`)
  if (location.protocol === 'https:') parts.push('Secure')
  // biome-ignore lint/suspicious/noDocumentCookie: readers need the value at once, and the Cookie Store API is asynchronous.
  document.cookie = parts.join('; ')
}

/** Short texts: cookies in a browser, local storage in the phone app. The server reads the request's cookies. */
export const keyValueStorage = {
  getItem(key: string): string | null {
    if (isServer) return getApplication().context?.cookies[key] ?? null
    return isInLocalStorage() ? deviceStorage.getItem(key) : (readCookies(document.cookie)[key] ?? null)
  },
  setItem(key: string, value: string, { expires }: CookieOptions = {}) {
    if (isServer) return
    if (isInLocalStorage()) deviceStorage.setItem(key, value)
    else writeCookie(key, value, expires && expires * 24 * 60 * 60)
  },
  removeItem(key: string) {
    if (isServer) return
    if (isInLocalStorage()) deviceStorage.removeItem(key)
    else writeCookie(key, '', -1)
  },
}
