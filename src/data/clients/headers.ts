import { getRouter, getStore, isServer } from '@/core/application'
import { mobileAppVersion } from '@/core/mobileAppVersion'
import { userTokenKey } from '../endpoints/userKeys'

/** A header without a value is not sent. */
export type HeaderSet = Record<string, string | number | boolean | undefined>

/** Tells the storefront which phone app calls; empty in a browser. */
export const getAppVersionHeader = ({ isIosApp, isAndroidApp } = getStore().state.config) =>
  isIosApp ? 'ios-2.0.0' : isAndroidApp ? 'android-2.0.0' : ''

export const getDefaultHeaders = (): HeaderSet => ({
  Accept: 'application/json, text/plain, */*',
  'Content-Type': 'application/json',
  'x-app-version': getAppVersionHeader() || undefined,
})

export function getCityHeaders(): HeaderSet {
  const city = getStore().getters['geo/getCurrentCity']
  return { 'X-City-Id': city ? city.entity_id || undefined : 1 }
}

/** Who is calling: the customer, the cart, the city and the device. */
export function getApiHeaders(): HeaderSet {
  const token = readUserToken()
  return {
    ...getStore().getters['user/getDeviceHeader'],
    Authorization: token ? `Bearer ${token}` : undefined,
    'X-Cart-Id': readCartToken(),
    ...getCityHeaders(),
    'X-Mobile-App-Version': getAppVersionHeader() ? mobileAppVersion : undefined,
    'X-Debug-Mode-Id': String(getRouter().currentRoute.value.query.debugModeId ?? '') || undefined,
  }
}

export const stringifyHeaders = (headers: HeaderSet): Record<string, string> =>
  Object.fromEntries(
    Object.entries(headers).flatMap(([name, value]) => (value === undefined ? [] : [[name, String(value)]])),
  )

/** Empty for a guest. */
export const readUserToken = (): string =>
  isServer ? '' : getStore().state.user?.token || readStored(userTokenKey) || ''

export const readCartToken = (): string | undefined =>
  isServer ? undefined : readStored('shop/carts/current-cart-token')

/** For logs: a customer's cart has a number, while a guest's token opens the cart to whoever reads it. */
export function readCartNumber() {
  const token = readCartToken()
  return token && /^\d+$/.test(token) ? token : undefined
}

function readStored(key: string) {
  const text = localStorage.getItem(key)?.replaceAll('"', '')
  return text && text !== 'null' ? text : undefined
}
