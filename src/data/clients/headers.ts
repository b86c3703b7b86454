import { getRouter, getStore } from '@/core/application'
import { mobileAppVersion } from '@/core/mobileAppVersion'
import { readCartToken, readUserToken } from '../storage/tokens'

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

/** A header that holds a letter outside Latin can't be sent, and would fail the whole call: it is left out. */
const isSendable = (text: string) => /^[\t\x20-\x7e\x80-\xff]*$/.test(text)

export const stringifyHeaders = (headers: HeaderSet): Record<string, string> =>
  Object.fromEntries(
    Object.entries(headers)
      .filter(([, value]) => value !== undefined && isSendable(String(value)))
      .map(([name, value]) => [name, String(value)]),
  )
