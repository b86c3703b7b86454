import { computed } from 'vue'
import { getResizedImageUrl } from '@/core/getResizedImageUrl'
import type { CartItemData } from '@/data/records/cart'
import { useStore } from '@/data/store'
import { useOnlineStatus } from '@/ui/useOnlineStatus'

type Line = Pick<CartItemData, 'image' | 'row_total_original' | 'row_total_with_discount'>

/** The picture and the prices of a line, in the cart and in the checkout. */
export function useCheckoutProduct(product: () => Line) {
  const { state } = useStore()
  const { OfflineOnly } = useOnlineStatus()

  const thumbnail = computed(() => {
    // Offline there is only what a listing has loaded.
    const { width, height } = (OfflineOnly.value ? state.config.products : state.config.cart).thumbnails
    return getResizedImageUrl(`/catalog/product${product().image}`, width, height)
  })
  const image = computed(() => ({ src: thumbnail.value, loading: thumbnail.value }))
  const originalPrice = computed(() => product().row_total_original)
  const hasDiscount = computed(() => originalPrice.value - product().row_total_with_discount > 0)
  const finalPrice = computed(() => (hasDiscount.value ? product().row_total_with_discount : originalPrice.value))
  return { thumbnail, image, hasDiscount, originalPrice, finalPrice }
}
