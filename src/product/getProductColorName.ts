/*
 * Finds the text for a product's colour: a ready text wins, a value that isn't all digits is shown
 * as it stands, and a number is looked up in the store's swatch mapping.
 */
import { getStore } from '@/core/application'
import { ownValue } from '@/core/ownValue'
import type { Product } from '@/data/records/product'

/** The colour as customers read it. */
export function getProductColorName(product?: Product | null): string {
  const { option_text_color_swatches, color_swatches = '' } = product ?? {}
  if (option_text_color_swatches) return option_text_color_swatches
  // An empty value fails the digits test too, so a missing product gives '' without asking the
  // store.
  if (!/^\d+$/.test(String(color_swatches))) return String(color_swatches)
  return ownValue(getStore().getters['attribute/getColorSwatchesMappingByValue'], color_swatches)?.label ?? ''
}
