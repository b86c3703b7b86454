import { inject } from 'vitest'
import { controls } from '../sample/controls'

interface Question {
  /** The token of a signed-in customer. */
  token?: string
  /** The cart's token. */
  cart?: string | number
  body?: object
  /** If left out, GET, or POST if there is a body. */
  method?: string
  headers?: Record<string, string>
}

/** A test's own storefront, with its controls and a function that calls it without the app. */
export function openShop() {
  const url = `${inject('storefrontUrl')}/~${crypto.randomUUID()}`
  /** Gives the answer. If the storefront has refused, that has an `error`. */
  async function call<T>(
    path: string,
    { token, cart = '', body, method = body ? 'POST' : 'GET', headers }: Question = {},
  ) {
    const answer = await fetch(url + path, {
      method,
      headers: {
        'content-type': 'application/json',
        'x-cart-id': `${cart}`,
        authorization: token ? `Bearer ${token}` : '',
        ...headers,
      },
      body: body && JSON.stringify(body),
    })
    const { result } = await answer.json()
    return result as T & { error?: string }
  }
  return { url, call, storefront: controls(url) }
}
