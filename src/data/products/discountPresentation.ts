/*
 * Chooses whether a price block explains a discount with the promotion's strip, with a list of
 * lines or not at all. It first settles whether the discount is personal, because that rules out
 * the strip, and then whether there is an amount worth telling. The lines come from one source,
 * the first that applies of segment, promotion and product, and a line for bonuses may follow
 * them. Prices for the customer's level are looked up under keys such as `level_7`.
 */
import type { DiscountLine, ProductStretchMark } from '../records/product'
import { levelDiscounts } from './levelDiscounts'
import { getBonuses, getProductPrice, getSegment, type PriceQuestion } from './productPrice'

/** One discount as the price block tells it. */
export interface ShownDiscountLine {
  /** May hold HTML; may be empty. */
  label: string
  discount_amount: number
  /** A hint behind the line tells how bonuses pay. */
  moreInfo?: 'bonuses'
}

/** How the price block explains a discount. An arrow folds a strip or a list. */
export type DiscountPresentation =
  { kind: 'strip'; stretchMark: ProductStretchMark } | { kind: 'list'; lines: ShownDiscountLine[] } | { kind: 'none' }

/** Signed-in customers are never shown the strip of this promotion. */
const stripForGuests = 251

/** `isStripAllowed`: the promotion's other conditions hold for this customer. */
export function getDiscountPresentation(question: PriceQuestion & { isStripAllowed: boolean }): DiscountPresentation {
  const { product, level, isSignedIn, isStripAllowed } = question
  const stretchMark = product?.stretch_mark
  const { personalDiscountStretchmark, personalDiscountByDiscountLevel, personalDiscount } = levelDiscounts(
    product,
    `level_${level}`,
  )
  // Several rules need a list to explain them, unless the promotion insists on its strip.
  const hasSeveralRules = (stretchMark?.rules_info.length ?? 0) > 1 && !stretchMark?.force_to_show_stretch

  /** The customer's level changes the price, with the promotion or without it. */
  const isForLevel = () => {
    // Level 0 has no price of its own to compare.
    if (!level || !personalDiscountByDiscountLevel) return false
    if (!stretchMark || personalDiscountStretchmark?.total_discount_amount) return true
    // With a level price inside the promotion, say 800 against 900 without it, the level counts.
    // Where the promotion has none, the level's 900 has to beat the promotion's own price, say
    // 1000.
    const ofLevel = personalDiscountByDiscountLevel.total
    return personalDiscountStretchmark
      ? personalDiscountStretchmark.total_amount < ofLevel
      : ofLevel < (stretchMark.price ?? 0)
  }
  // The first three reasons hold for guests too; the last group is asked only for signed-in
  // customers.
  const isPersonal =
    (!!personalDiscount && level > 0) ||
    hasSeveralRules ||
    !!stretchMark?.force_to_show_details ||
    (isSignedIn && (!!stretchMark?.is_only_for_guest || !!getSegment(question) || isForLevel()))

  const isStrip = !!stretchMark && isStripAllowed && !isPersonal
  // A signed-in customer who is refused this strip goes on with `isStrip` still true, so the
  // catalogue discount alone brings no list: only bonuses do.
  if (isStrip && !(isSignedIn && stretchMark.id === stripForGuests)) return { kind: 'strip', stretchMark }

  const { price_rule, regular_price } = product ?? {}
  // A price of 0 or none at all is no discount; both prices have to be there and differ.
  const isCatalogDiscount = !!price_rule && !!regular_price && price_rule !== regular_price
  const { totalDiscount, isWithBonuses } = getProductPrice(question)
  const isTold = isPersonal || isWithBonuses || (isCatalogDiscount && !isStrip)
  // Without an amount even a personal discount is not told.
  if (!totalDiscount || !isTold) return { kind: 'none' }
  return { kind: 'list', lines: getDiscountLines(question) }
}

function getDiscountLines(question: PriceQuestion & { isStripAllowed: boolean }): ShownDiscountLine[] {
  const { product, level, isStripAllowed } = question
  const { personalDiscountStretchmark, personalDiscountByDiscountLevel } = levelDiscounts(product, `level_${level}`)

  const rules = isStripAllowed ? product?.stretch_mark?.rules_info : undefined
  // An empty `discount_info` of the level still goes before the rules, and then the product's
  // lines are used.
  const ofPromotion = personalDiscountStretchmark?.discount_info ?? rules ?? []
  const ofProduct = [personalDiscountByDiscountLevel?.discount_info, product?.discount_info].find(list => list?.length)
  // A segment's lines win even when the list is empty. The product's own lines leave out their
  // `total` entry, which would otherwise stand among the parts.
  const chosen: DiscountLine[] =
    getSegment(question)?.discount_info ??
    (ofPromotion.length
      ? ofPromotion.map(({ text, discount_amount }) => ({ label: text, discount_amount }))
      : (ofProduct ?? []).filter(({ type }) => type !== 'total'))

  const lines: ShownDiscountLine[] = chosen.map(line => ({
    label: titleOf(line, level),
    discount_amount: line.amount || line.discount_amount || 0,
  }))
  // Bonuses are worked out from the price that is left after the discounts.
  const bonuses = getBonuses(question, getProductPrice(question).totalAmountWithDiscount)
  if (bonuses) {
    lines.push({ label: 'Скидка бонусными рублями', discount_amount: bonuses.amount, moreInfo: 'bonuses' })
  }
  return lines
}

function titleOf({ coupon, group, title, label, text }: DiscountLine, level: number): string {
  if (coupon) return 'Промокод'
  // A card titled "Карта" reads "Карта 7%" at level 7.
  if (group === 'sales_rule_discount_card') return `${title ?? ''} ${level}%`
  const name = title || label || text || ''
  return level ? name.replace('{percent}', String(level)) : name
}
