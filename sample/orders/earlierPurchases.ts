/*
 * Makes up seven shop purchases of one customer from a fixed stretch of the catalogue, dated back
 * from `now`. `toLine` copies what a purchase needs, so its lines keep their own names and prices.
 */
import { getProducts } from '../assortment/products'
import type { ShopPurchase, ShopPurchaseLine } from './ledger'

const day = 86_400_000

/** A product that the catalogue no longer has. */
const gone: ShopPurchaseLine = { code: 'VM-0417-GRY', name: 'ПАЛАНТИН ШЕРСТЯНОЙ', size: 'One size', price: 2990 }

/**
 * The first size stands for the one that was bought.
 */
function toLine({ record, sizes }: ReturnType<typeof getProducts>[number]): ShopPurchaseLine {
  return {
    code: record.product_idfmc,
    name: record.name.toUpperCase(),
    size: sizes[0].label,
    price: record.price_rule!,
    productId: record.id,
    image: record.image?.replace(/^\//, ''),
    urlKey: record.url_key,
  }
}

/** What the README's customer bought in our shops, the newest last. */
export function earlierPurchases(now: number): ShopPurchase[] {
  // Thirteen products are just enough: the last purchase, at index 6, takes the one at 12.
  const things = getProducts()
    .filter(({ record, case: kind }) => !kind && record.image && record.price_rule! < 7000)
    .slice(40, 53)
    .map(toLine)
  // Purchases take turns with one and two products, and none is used twice. The third also holds
  // the product that is gone.
  return [340, 266, 190, 121, 64, 23, 5].map((daysAgo, index) => ({
    id: 71_204 + index * 1309,
    customerId: 500,
    at: now - daysAgo * day,
    lines: [...things.slice(index * 2, index * 2 + 1 + (index % 2)), ...(index === 2 ? [gone] : [])],
  }))
}
