/*
 * Names a product's brand by its own text if it has one, else by looking its number up in the
 * store, and gives an empty string when neither helps.
 */
import { getStore } from '@/core/application'
import type { PartialProduct } from '../records/product'
import type { AnyTileProduct } from './tileFields'

/** The name of the product's brand. */
export function getManufacturerLabel(product?: AnyTileProduct | PartialProduct | null): string {
  const { option_text_manufacturer, manufacturer } = product ?? {}
  if (option_text_manufacturer) return option_text_manufacturer
  return (
    (Number(manufacturer) > 0 && getStore().getters['attribute/getManufacturerAttributeOptions'][manufacturer!]) || ''
  )
}
