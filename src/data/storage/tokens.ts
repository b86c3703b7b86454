import { getStore, isServer } from '@/core/application'
import { deviceStorage } from '@/core/deviceStorage'
import { userTokenKey } from './userKeys'

/** This device keeps the tokens that name the customer and the cart to the storefront; the server never knows them. */
const cartTokenKey = 'shop/carts/current-cart-token'

/** Older versions wrote the tokens as JSON. */
function read(key: string) {
  const text = deviceStorage.getItem(key)?.replaceAll('"', '')
  return text && text !== 'null' ? text : undefined
}

/** Empty for a guest. */
export const readUserToken = (): string => (isServer ? '' : getStore().state.user?.token || read(userTokenKey) || '')
/** The token on the device: another tab may have signed out, or somebody else in. */
export const readKeptUserToken = () => read(userTokenKey)
/** An empty token removes the kept one. */
export function saveUserToken(token: string) {
  if (token) deviceStorage.setItem(userTokenKey, token)
  else deviceStorage.removeItem(userTokenKey)
}

export const readCartToken = (): string | undefined => (isServer ? undefined : read(cartTokenKey))
export const saveCartToken = (token: number | string) => deviceStorage.setItem(cartTokenKey, String(token))
export const forgetCartToken = () => deviceStorage.removeItem(cartTokenKey)

/** For logs: a customer's cart has a number, while a guest's token opens the cart to whoever reads it. */
export function readCartNumber() {
  const token = readCartToken()
  return token && /^\d+$/.test(token) ? token : undefined
}
