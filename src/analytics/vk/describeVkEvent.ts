/*
 * Translates the shop's events into the names and contents that VK's client sends. Events with
 * products share one helper, which converts the products and adds up their prices; a caller can
 * add fields or replace the sum. The home page has no content, and an order passes its items on as
 * they are.
 */
import { getProductActualPrice, getProductOldPrice } from '@/data/products/productPrices'
import type { PartialProduct } from '@/data/records/product'
import type { VkEvent } from '../trackers'

interface VkItem {
  id?: number | string
  /** The code of the model. */
  group_id?: string
  price: number
  old_price: number
}
/** A record that VK gets. */
export interface VkRecord {
  event: string
  content?: Record<string, unknown>
}

const toItem = (product: PartialProduct): VkItem => ({
  id: product.id,
  group_id: product.product_idfmc,
  price: getProductActualPrice(product),
  old_price: getProductOldPrice(product),
})

/**
 * `more` is spread last, so a `total_price` in it replaces the sum. An empty list gives a sum of
 * 0.
 */
function describeProducts(event: string, products: PartialProduct[], more?: object): VkRecord {
  const items = products.map(toItem)
  const total_price = items.reduce((sum, { price }) => sum + price, 0)
  return { event, content: { currency_code: 'RUB', products: items, total_price, ...more } }
}

export function describeVkEvent(told: VkEvent): VkRecord {
  switch (told.event) {
    case 'viewHome':
      return { event: 'view_home' }
    case 'categoryView': {
      const { id: category_ids, productList } = told.content
      return describeProducts('view_category', productList as PartialProduct[], { category_ids })
    }
    case 'productView': {
      const product = told.content.product as PartialProduct
      const { category_id: category_ids, configurable_children: sizes = [] } = product
      // The size's fields win over the product's: the id becomes that of the size, while the
      // model's code and the prices stay the product's unless the size has its own. A product
      // without sizes gives an empty list.
      const products = sizes.map(size => ({ ...product, ...size }))
      // The sizes are alternatives, so their sum would be wrong: two sizes at 200 would give 400
      // for a product that costs 200.
      return describeProducts('view_product', products, { category_ids, total_price: getProductActualPrice(product) })
    }
    case 'addToBasket':
      return describeProducts('add_to_cart', [told.content.product as PartialProduct])
    case 'addToWishlist':
      return describeProducts('add_to_wishlist', [told.content.product as PartialProduct])
    case 'orderPurchases': {
      const { increment_id: transaction, items } = told.content.order as { increment_id: string; items: object[] }
      return { event: told.event, content: { transaction, items } }
    }
  }
}
