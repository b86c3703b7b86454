import { getManufacturerLabel } from '@/data/products/getManufacturerLabel'
import type { AnyTileProduct } from '@/data/products/tileFields'
import type { PartialProduct } from '@/data/records/product'

/** Alternative texts for a product's pictures, by their place; `getDefaultAlt` has the one for all further pictures. */
export function buildProductAltCollection(product: AnyTileProduct | PartialProduct): string[] {
  const { name, product_idfmc, price, option_text_color_swatches = '' } = product
  if (!name || !product_idfmc) return []
  const brand = getManufacturerLabel(product)
  return [
    `${name} ${brand} ${product_idfmc}`,
    `${name} ${brand} ${product_idfmc} ${option_text_color_swatches}`,
    ...(price ? [`${name} ${price} рублей`] : []),
    `Купить ${name}`,
    `${name} Состав`,
    `${name} ${brand}`,
    `${name} ${product_idfmc}`,
    name,
  ]
}

/** For a picture that stands alone. */
export const buildProductAlt = (product: AnyTileProduct | PartialProduct): string =>
  buildProductAltCollection(product)[0] ?? ''

export const getDefaultAlt = (texts: string[]): string => texts.at(-2) ?? ''
