import { getStore } from '@/core/application'
import { logToElk } from '../log/logToElk'
import { notify } from '../notify'
import { forgetCartToken, readCartToken } from '../storage/tokens'
import { isCartGone } from './isCartGone'
import { isSessionOver } from './isSessionOver'

/** What every HTTP layer tells of an answer: `fetch` has `Headers`, the phone's native layer a plain record. */
interface CheckedResponse {
  headers?: Headers | Record<string, unknown>
  url?: string
}

/** Throws when the bot protection answered in place of the storefront. */
export function checkVaritiBlock({ headers = {}, url = '' }: CheckedResponse, clientName: string) {
  const entries: [string, unknown][] = headers instanceof Headers ? [...headers] : Object.entries(headers)
  const server = entries.find(([name]) => name.toLowerCase() === 'server')?.[1]
  if (typeof server !== 'string' || !/variti/i.test(server)) return

  // The query may hold tokens.
  const requestUrl = url.split('?')[0]
  logToElk({ type: 'error', tags: ['varitiError', clientName], message: 'Variti блок', body: { requestUrl } })
  throw new Error('Произошла сетевая ошибка')
}

/** `expiredToken` is the one that the failed call carried; a guest's call has none. */
export function checkSessionExpired(message: string | undefined, expiredToken: string) {
  if (!expiredToken || !isSessionOver(message)) return
  getStore().dispatch('user/logout', { expiredToken })
}

/**
 * The server no longer knows the cart that the failed call named: forget it, so that the next cart action creates a new
 * one. A late answer may name a cart that has been replaced already.
 */
export function checkMissingQuote(message: string | undefined, cartToken: string | undefined) {
  if (!isCartGone(message) || cartToken !== readCartToken()) return
  const { state, dispatch } = getStore()
  // An order also ends its cart.
  const isMissed = state.basket.productCount && !state.route.path.startsWith('/checkout')
  dispatch('basket/setEmptyCart')
  forgetCartToken()
  if (!isMissed) return
  notify('info', 'Корзина устарела и теперь пуста. Если товары ещё нужны, добавьте их снова', 'Корзина устарела', {
    action2: { label: 'В каталог', page: '/catalog' },
    hasNoTimeout: true,
  })
}
