import { moscowTime } from '@/core/moscowTime'
import type { CalculatedPriceByBonuses, Product, ProductStretchMark, SegmentPersonalDiscount } from '../records/product'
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
  /** The discount is shown as the customer's own, beside the price before it. */
  isShowDiscountAsIndividualPrice: boolean
  shownPrice: number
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

/** Signed-in customers are never shown the strip of this promotion. */
const stripForGuests = 251
export const mayShowStrip = ({ id }: ProductStretchMark, isSignedIn: boolean) => !(isSignedIn && id === stripForGuests)

export function getProductPrice(question: PriceQuestion): ProductPrice {
  const { product, level, isSignedIn } = question
  const stretchMark = product?.stretch_mark
  const reducedPrice =
    getSegment(question)?.total_amount ||
    levelDiscounts(product, `level_${level}`).personalDiscount?.total ||
    stretchMark?.price ||
    product?.price_rule ||
    0
  const basePrice = product ? getProductActualPrice(product) : 0
  const totalAmountWithDiscount = reducedPrice || basePrice
  const toPay = getBonuses(question, totalAmountWithDiscount)?.price_after_bonuses || reducedPrice

  const regularPrice = product?.regular_price ?? 0
  const totalDiscount = toPay ? Math.max(Math.trunc(regularPrice) - Math.trunc(toPay), 0) : 0
  const isShowDiscountAsIndividualPrice =
    !!stretchMark?.is_show_discount_as_individual_price &&
    !!stretchMark.force_to_show_stretch &&
    !stretchMark.force_to_show_details &&
    mayShowStrip(stretchMark, isSignedIn)

  const shownPrice = (!isShowDiscountAsIndividualPrice && toPay) || basePrice
  const salePrice = product?.sale_price || product?.special_price
  const isReduced = (toPay && !isShowDiscountAsIndividualPrice) || (salePrice && salePrice !== regularPrice)
  return {
    totalAmountWithDiscount,
    totalAmountWithDiscountAndAvailableBonuses: toPay,
    totalDiscount,
    totalDiscountPercent: totalDiscount && Math.round((totalDiscount / regularPrice) * 100),
    isShowDiscountAsIndividualPrice,
    shownPrice,
    oldPrice: isReduced && regularPrice > shownPrice ? regularPrice : null,
  }
}
