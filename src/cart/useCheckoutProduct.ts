import { computed } from 'vue'
import type { CartItemData } from '@/data/records/cart'
import { useLinePicture } from './useLinePicture'

type Line = Pick<CartItemData, 'image' | 'row_total_original' | 'row_total_with_discount'>

/** The picture and the prices of a line, in the cart and in the checkout. */
export function useCheckoutProduct(product: () => Line) {
  const originalPrice = computed(() => product().row_total_original)
  const hasDiscount = computed(() => originalPrice.value - product().row_total_with_discount > 0)
  const finalPrice = computed(() => (hasDiscount.value ? product().row_total_with_discount : originalPrice.value))
  return { ...useLinePicture(product), hasDiscount, originalPrice, finalPrice }
}
