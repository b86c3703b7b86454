import { inject } from 'vitest'
import { controls } from '../sample/controls'

interface Question {
  /** Of the customer's session. */
  token?: string
  /** The cart's token. */
  cart?: string | number
  body?: object
  /** GET, or POST with a body, if left out. */
  method?: string
  headers?: Record<string, string>
}

/** A storefront of its own, its controls and a way to call it without the app. */
export function openShop() {
  const url = `${inject('storefrontUrl')}/~${crypto.randomUUID()}`
  /** The answer; a refusal has an `error`. */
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
