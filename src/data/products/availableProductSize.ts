import type { Product } from '../records/product'

/**
 * The `product_size` that a product's page begins with: the size asked for by its label if it can be bought online,
 * else the first that can, else the one asked for, else the first. Null for a product without sizes.
 */
export function availableProductSize(product: Product | null, label = ''): number | null {
  const sizes = product?.configurable_children ?? []
  const asked = label ? sizes.find(({ product_size_simple }) => product_size_simple === label) : undefined
  const onSale = sizes.find(({ childAvailableForOnlineBuy }) => childAvailableForOnlineBuy)
  const chosen = asked?.childAvailableForOnlineBuy ? asked : (onSale ?? asked ?? sizes[0])
  return chosen?.product_size ?? null
}
