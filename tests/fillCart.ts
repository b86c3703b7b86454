import { getProducts } from '../sample/assortment/products'
import type { openApp } from './openApp'

type App = Awaited<ReturnType<typeof openApp>>

/**
 * A size of this kind of product with enough pieces, in the form that the product page puts into the cart. It costs
 * enough to be ordered alone. With `shop`, that shop has it, too.
 */
export function findSize(slug: string, from = 3000, shop = '') {
  const fits = ({ categories, record }: ReturnType<typeof getProducts>[number]) =>
    categories.some(category => category.slug.startsWith(slug)) && record.price_rule! > from
  for (const { record, sizes } of getProducts().filter(fits)) {
    const size = sizes.find(({ inWarehouse, inShops }) => inWarehouse > 3 && inShops.join().includes(shop))
    if (size) return { sku: record.sku, childId: size.id, childSku: size.sku, childProductSize: size.value }
  }
  throw new Error(`No ${slug} in numbers`)
}

const address = {
  id: 71,
  firstname: 'Анна',
  lastname: 'Королёва',
  telephone: '79000000001',
  city: 'Москва',
  region: { region: 'г Москва', region_id: 77 },
  country_id: 'RU',
}

/** Signs in a customer with an address, and puts one product of each kind into the cart. */
export async function fillCart({ store, storefront }: App, ...things: (string | ReturnType<typeof findSize>)[]) {
  const { token } = await storefront.signIn({
    addresses: [address],
    default_shipping: address.id,
    bonuses: 1500,
    custom_attributes: [{ attribute_code: 'bpm_contact_id', value: 'c-1' }],
  })
  localStorage.setItem('shop/user/current-token', token)
  await store.dispatch('user/startSession')
  for (const thing of things) {
    await store.dispatch('basket/addItem', { product: typeof thing === 'string' ? findSize(thing) : thing })
  }
  await store.dispatch('basket/fetchItems')
  return { address }
}
