import { ownValue } from '@/core/ownValue'
import type { DiscountLevelPrice, Product } from '../records/product'

interface LevelDiscounts {
  /** Of the promotion. */
  personalDiscountStretchmark: DiscountLevelPrice | null
  /** Of the product itself. */
  personalDiscountByDiscountLevel: DiscountLevelPrice | null
  /** The one that counts: with its rules and its price. */
  personalDiscount: { discount: DiscountLevelPrice['personal_discount']; total: number } | null
}

/** What a loyalty level, such as "level_7", gives on a product. */
export function levelDiscounts(product: Product | null, level: string): LevelDiscounts {
  const at = (prices: Record<string, DiscountLevelPrice> | undefined) => ownValue(prices ?? {}, level) ?? null
  const personalDiscountStretchmark = at(product?.stretch_mark?.prices_by_discount_levels)
  const personalDiscountByDiscountLevel = at(product?.prices_by_discount_levels)
  const given = [personalDiscountStretchmark, personalDiscountByDiscountLevel].find(price => price?.personal_discount)
  return {
    personalDiscountStretchmark,
    personalDiscountByDiscountLevel,
    personalDiscount: given ? { discount: given.personal_discount, total: given.total } : null,
  }
}
