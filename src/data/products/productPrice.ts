import { moscowTime } from '@/core/moscowTime'
import type { CalculatedPriceByBonuses, Product, SegmentPersonalDiscount } from '../records/product'
import { levelDiscounts } from './levelDiscounts'
import { getProductActualPrice } from './productPrices'

/** What the price of a product depends on, besides the product with its chosen size. */
export interface PriceQuestion {
  product: Product | null
  /** Percent of the customer's loyalty level; 0 for a guest. */
  level: number
  isSignedIn: boolean
  /** What the customer's segment pays, and for which size. */
  segment: (SegmentPersonalDiscount & { childId: number }) | null
  bonuses: CalculatedPriceByBonuses | null
  /** The promotion's strip stands beside the price, and may tell what the customer pays. */
  isStripShown?: boolean
}

/** Everything that page, bars and dialogs say about the price of the chosen size, in roubles. */
export interface ProductPrice {
  /** What the customer pays without bonuses. */
  totalAmountWithDiscount: number
  /** What the customer pays; 0 while nothing reduces the price. */
  totalAmountWithDiscountAndAvailableBonuses: number
  /** What the customer saves. */
  totalDiscount: number
  totalDiscountPercent: number
  /** The strip tells the customer's own price, beside the one before the promotion. */
  isShowDiscountAsIndividualPrice: boolean
  shownPrice: number
  /** The shown price is what remains once the customer's bonuses have paid their part. */
  isWithBonuses: boolean
  /** To be struck out beside the shown price; null when there is none. */
  oldPrice: number | null
}

/** The product without a promotion that is over, or has no end: neither its strip nor its price holds. */
export function withoutEndedPromotion(product: Product, now: number): Product {
  const end = product.stretch_mark?.date_end
  return end && moscowTime(end) > now ? product : { ...product, stretch_mark: null }
}

/** The segment's discount counts only for the size that it was asked for. */
export const getSegment = ({ product, isSignedIn, segment }: PriceQuestion) =>
  isSignedIn && segment?.childId === product?.childId ? segment : null

/** Bonuses count only for the product and the price that they were worked out for. */
export function getBonuses({ product, isSignedIn, bonuses }: PriceQuestion, price: number) {
  const isForThis = isSignedIn && bonuses?.idmfc === product?.product_idfmc && bonuses?.price === price
  return isForThis && bonuses.amount && bonuses.price_after_bonuses ? bonuses : null
}

export function getProductPrice(question: PriceQuestion): ProductPrice {
  const { product, level, isStripShown = false } = question
  const stretchMark = product?.stretch_mark
  const reducedPrice =
    getSegment(question)?.total_amount ||
    levelDiscounts(product, `level_${level}`).personalDiscount?.total ||
    stretchMark?.price ||
    product?.price_rule ||
    0
  const basePrice = product ? getProductActualPrice(product) : 0
  const totalAmountWithDiscount = reducedPrice || basePrice
  const bonuses = getBonuses(question, totalAmountWithDiscount)
  const toPay = bonuses?.price_after_bonuses || reducedPrice

  const regularPrice = product?.regular_price ?? 0
  const totalDiscount = toPay ? Math.max(Math.trunc(regularPrice) - Math.trunc(toPay), 0) : 0
  const isShowDiscountAsIndividualPrice =
    isStripShown &&
    !!stretchMark?.is_show_discount_as_individual_price &&
    !!stretchMark.force_to_show_stretch &&
    !stretchMark.force_to_show_details

  const shownPrice = (!isShowDiscountAsIndividualPrice && toPay) || basePrice
  const salePrice = product?.sale_price || product?.special_price
  const isReduced = (toPay && !isShowDiscountAsIndividualPrice) || (salePrice && salePrice !== regularPrice)
  return {
    totalAmountWithDiscount,
    totalAmountWithDiscountAndAvailableBonuses: toPay,
    totalDiscount,
    // It would not belong to the price before the promotion.
    totalDiscountPercent: isShowDiscountAsIndividualPrice
      ? 0
      : totalDiscount && Math.round((totalDiscount / regularPrice) * 100),
    isShowDiscountAsIndividualPrice,
    shownPrice,
    isWithBonuses: !!bonuses && !isShowDiscountAsIndividualPrice,
    oldPrice: isReduced && regularPrice > shownPrice ? regularPrice : null,
  }
}
