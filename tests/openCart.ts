import type { Page } from 'playwright-core'

async function ask(url: string, cart: string, body?: object, token = '') {
  const authorization: Record<string, string> = token ? { authorization: `Bearer ${token}` } : {}
  const headers = { 'content-type': 'application/json', 'x-cart-id': cart, ...authorization }
  const answer = await fetch(url, { method: body ? 'POST' : 'GET', headers, body: body && JSON.stringify(body) })
  return (await answer.json()).result
}

/** Makes a guest's cart with one piece of each size, without the app. Gives the cart's token. */
export async function makeCart(siteUrl: string, sizes: { childId: number }[]): Promise<string> {
  const call = (path: string, cart: string, body: object) => ask(siteUrl + path, cart, body)
  const cart = await call('/api/cart/create', '', {})
  for (const { childId } of sizes) {
    await call('/api/cart/add-item', cart, { cartItem: { product_id: childId, qty: 1 } })
  }
  return cart
}

/** Gives this cart to the browser before its first page. From then on, the app may change it. */
export const keepCart = (page: Page, cart: string) =>
  page.addInitScript(cart => {
    if (sessionStorage.getItem('has-cart')) return
    sessionStorage.setItem('has-cart', 'yes')
    localStorage.setItem('shop/carts/current-cart-token', cart)
  }, cart)

/** Gives the browser a checkout of these sizes, as a reload would find it. */
export async function keepCheckout(page: Page, siteUrl: string, token: string, sizes: { childId: number }[]) {
  const cart = String(await ask(`${siteUrl}/api/cart/create?token=${token}`, '', {}, token))
  for (const { childId } of sizes) {
    await ask(`${siteUrl}/api/cart/add-item`, cart, { cartItem: { product_id: childId, qty: 1 } }, token)
  }
  const { items } = await ask(`${siteUrl}/api/ext/bx-basket/items`, cart, undefined, token)
  const items_info = items.map(({ item_id, qty }: { item_id: number; qty: number }) => ({ item_id, qty }))
  const question = { coupon_code: '', items_info }
  const chosen = await ask(`${siteUrl}/api/ext/bx-checkout/set-products`, cart, question, token)
  await page.addInitScript(chosen => {
    localStorage.setItem('shop/checkout/chosen-cart', JSON.stringify(chosen))
    localStorage.setItem('shop/checkout/totals', JSON.stringify(chosen.totals))
  }, chosen)
}
