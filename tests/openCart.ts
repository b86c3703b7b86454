import type { Page } from 'playwright-core'

/** A guest's cart with one of each, made without the app; gives its token. */
export async function makeCart(siteUrl: string, sizes: { childId: number }[]): Promise<string> {
  const call = async (path: string, cart: string, body: object) => {
    const headers = { 'content-type': 'application/json', 'x-cart-id': cart }
    const answer = await fetch(siteUrl + path, { method: 'POST', headers, body: JSON.stringify(body) })
    return (await answer.json()).result
  }
  const cart = await call('/api/cart/create', '', {})
  for (const { childId } of sizes) {
    await call('/api/cart/add-item', cart, { cartItem: { product_id: childId, qty: 1 } })
  }
  return cart
}

/** The browser has this cart from the first page on, until the app changes it. */
export const keepCart = (page: Page, cart: string) =>
  page.addInitScript(cart => {
    if (sessionStorage.getItem('has-cart')) return
    sessionStorage.setItem('has-cart', 'yes')
    localStorage.setItem('shop/carts/current-cart-token', cart)
  }, cart)
