/*
 * Fetches the two parts of a price that depend on the customer, the segment's discount and the
 * price after bonuses, and can strip a product of its promotion. The segment should be loaded
 * first, because the bonuses are calculated from the price that already includes its discount.
 * Both requests use `newestOnly`, so an outdated answer or failure changes nothing in the state,
 * and both log a failure and reject.
 */
import { newestOnly } from '@/core/newestOnly'
import { normalizeSegmentDiscount } from '../../answers/normalizeDiscounts'
import { getTaskClient } from '../../clients/client'
import { bxProduct } from '../../endpoints/productEndpoints'
import { logFailure } from '../../log/logFailure'
import type { SegmentPersonalDiscount } from '../../records/product'
import type { Store } from '../../store'

/** Asks what the customer's segment pays for a size. A failure, or a customer without a segment, leaves no discount. */
export async function getPersonalDiscountSegment(
  { state, getters, commit }: Store,
  { productId }: { productId: number },
) {
  // Registered before the check below, so that a call which sends nothing still outdates a request
  // under way.
  const isNewest = newestOnly(state, 'price of the segment')
  if (!getters['user/isNeedCheckCustomerSegment'] || !getters['user/getUserToken']) {
    return commit('product/product/PERSONAL_DISCOUNT_SEGMENT', { segment: null })
  }
  try {
    const path = bxProduct.segmentPersonalDiscount.replace(':productId', String(productId))
    const segment = await getTaskClient().post<SegmentPersonalDiscount | null>(
      path,
      { rule_ids: getRuleIds(getters) },
      { isRepeatable: true },
    )
    if (isNewest()) {
      // A null answer is stored as null; otherwise the size's id is added to tie the discount to
      // that size.
      commit('product/product/PERSONAL_DISCOUNT_SEGMENT', {
        segment: segment && { ...normalizeSegmentDiscount(segment), childId: productId },
      })
    }
  } catch (failure) {
    // If a newer question has been asked, the discount is its to set, and this failure must not
    // wipe it.
    if (isNewest()) commit('product/product/PERSONAL_DISCOUNT_SEGMENT', { segment: null })
    const prefix = 'Ошибка получения персональных сегментов :: '
    throw logFailure(failure, prefix, ['product', 'getPersonalDiscountSegment'], { data: { productId } })
  }
}

function getRuleIds(getters: Store['getters']) {
  // The level's discount is a fallback for a missing stretchmark discount only. If the one chosen
  // has no `personal_discount` entries, the rules come from the product's stretch mark, or the
  // list is empty.
  const ofLevel = getters['product/personalDiscountStretchmark'] ?? getters['product/personalDiscountByDiscountLevel']
  const rules = ofLevel?.personal_discount?.length
    ? ofLevel.personal_discount
    : (getters['product/stretchMark']?.rules_info ?? [])
  // Entries without an id are dropped and the rest become strings: ids 12 and 0 give ["12"].
  return rules.filter(({ rule_id }) => rule_id).map(({ rule_id }) => String(rule_id))
}

/** Asks a signed-in customer's price after bonus roubles, unless it is known for this product and price. */
export async function fetchPriceToPayForCurrentProduct({ state, getters, commit, dispatch }: Store) {
  const product = getters['product/productCurrent']
  if (!getters['user/getUserToken'] || !product) return
  // Stands before the check for a known price, so that an older request can't replace an answer
  // that is still right.
  const isNewest = newestOnly(state, 'price after bonuses')
  const { product_idfmc: idmfc, regular_price: basePrice } = product
  const price = getters['product/totalAmountWithDiscount']
  const known = state.product.calculatedFinallyPriceProductByBonuses
  // Both must match. When the segment brings 4641 down to 4409, the stored answer no longer fits
  // and a new one is fetched.
  if (known?.idmfc === idmfc && known.price === price) return
  try {
    const question = { idmfc, price, basePrice }
    const { amount, price_after_bonuses } = await dispatch('bonuses/fetchPriceToPayWithBonus', question)
    // Compared with undefined, so an amount of 0 is a valid answer.
    if (amount === undefined || price_after_bonuses === undefined) {
      throw new Error('Invalid prices by fetchPriceToPayWithBonus')
    }
    if (!isNewest()) return
    const calculated = { idmfc, price, amount, price_after_bonuses }
    commit('product/product/UPD_CALCULATED_DATA_FINALLY_PRICE_BY_PRODUCT', calculated)
  } catch (failure) {
    if (isNewest()) commit('product/product/UPD_CALCULATED_DATA_FINALLY_PRICE_BY_PRODUCT', null)
    const prefix = 'Ошибка при загрузке информации о цене к покупке :: '
    throw logFailure(failure, prefix, ['product', 'fetchPriceToPayForCurrentProduct'], { data: null })
  }
}

/** The promotion is over: its strip and its price go. */
export function clearStretchMarkFromProduct({ state, commit }: Store) {
  const { originalProduct, current } = state.product
  // `current` is a copy with a size laid over it, so the strip has to be removed from both
  // objects.
  if (originalProduct) commit('product/product/SET_PRODUCT_ORIGINAL', { ...originalProduct, stretch_mark: null })
  if (current) commit('product/product/SET_PRODUCT_CURRENT', { ...current, stretch_mark: null })
}
