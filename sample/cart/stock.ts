import { Refusal } from '../answers'
import { findProduct, getProducts, type StockedProduct } from '../assortment/products'
import type { Shop } from '../Shop'

/**
 * Pieces that this storefront has sold, by the size's id. All storefronts share one assortment, which never changes.
 */
const newSales = () => new Map<number, number>()

export function sell(shop: Shop, sizeId: number, pieces: number) {
  const sales = shop.keep(newSales)
  sales.set(sizeId, (sales.get(sizeId) ?? 0) + pieces)
}

/** Nobody has this size any more, no shop either. */
export const sellOut = (shop: Shop, sizeId: number) => sell(shop, sizeId, Infinity)

/** The product with the pieces that are left. */
export function stocked(shop: Shop, product: StockedProduct): StockedProduct {
  const sales = shop.keep(newSales)
  if (!product.sizes.some(({ id }) => sales.has(id))) return product
  const sizes = product.sizes.map(size => {
    const sold = sales.get(size.id) ?? 0
    return {
      ...size,
      inWarehouse: Math.max(0, size.inWarehouse - sold),
      inShops: sold === Infinity ? [] : size.inShops,
    }
  })
  return { ...product, sizes }
}

/** The assortment with the pieces that are left. */
export const getStockedProducts = (shop: Shop) => getProducts().map(product => stocked(shop, product))

/** A size by its id, with its product. */
export function findSize(shop: Shop, id: number) {
  const found = findProduct(id)
  const product = found && stocked(shop, found)
  const size = product?.sizes.find(size => size.id === id)
  if (!product || !size) throw new Refusal('Такого товара нет')
  return { product, size }
}
