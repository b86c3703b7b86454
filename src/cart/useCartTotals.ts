/*
 * Derives the cart's sums, its limit messages and the state of the checkout button from the store.
 * Everything is computed and nothing is written back, so the values follow each change of the
 * basket.
 */
import { computed } from 'vue'
import { useStore } from '@/data/store'
import { checkLimits, countPieces } from './cartRules'

/** The sum of the chosen lines, and whether they can become one order. */
export function useCartTotals() {
  const { state, getters } = useStore()

  const couponTotals = computed(() => getters['basket/getTotalsByCouponCartForSelectedProducts'])
  // One coupon total is enough to replace the whole monocart list; the two are not merged.
  const totals = computed(() => (couponTotals.value.length ? couponTotals.value : getters['basket/getMonocartTotals']))
  /** The number of pieces in that sum. */
  const itemsQty = computed(() => countPieces(getters['basket/selectedList']))

  // Limits are measured on the monocart grand total, even while `totals` shows coupon totals.
  // Without a grand_total entry the sum counts as 0.
  const limits = computed(() =>
    checkLimits(state.basket.items, {
      total: Number(getters['basket/getMonocartTotals'].find(({ code }) => code === 'grand_total')?.value ?? 0),
      qty: getters['basket/selectedProductsQty'],
    }),
  )
  const monocartErrors = computed(() => limits.value.monocartErrors)
  const monocartWarnings = computed(() => limits.value.monocartWarnings)
  const goToCheckoutDisabled = computed(() => {
    const { items, isLoadingCoupon, buttonsDisabled, monocart } = state.basket
    const hasErrors =
      items.items.some(({ errors }) => errors.length) || items.errors.length > 0 || monocartErrors.value.length > 0
    // A selection suffices, even if the cart as a whole can't be processed.
    const canProcessToCheckout = items.can_process_to_checkout || monocart.selectedProductIds.length > 0
    return isLoadingCoupon || buttonsDisabled || hasErrors || !canProcessToCheckout
  })
  return { totals, itemsQty, monocartErrors, monocartWarnings, goToCheckoutDisabled }
}
