import { pick } from '@/core/pick'
import type { Product } from '../records/product'
import { describingFields, type ListedProduct, listedFields, listedSizeFields } from './tileFields'

/** A click reports the first of the sizes that tiles show, or else the product's first. */
function findReported({ configurable_children: sizes, validSizeList }: Product) {
  const first = validSizeList.find(({ size }) => size)?.size
  return sizes.find(({ product_size }) => product_size === first) ?? sizes[0]
}

/** What a listing keeps of a product. */
export function keepListed(product: Product): ListedProduct {
  const size = findReported(product)
  return {
    ...pick(product, [...listedFields, ...describingFields]),
    configurable_children: size ? [pick(size, listedSizeFields)] : [],
  }
}
