import { computed } from 'vue'
import { getProductImageUrl } from '@/core/getProductImageUrl'
import { useStore } from '@/data/store'

/** The small picture of a line, by the picture's path. */
export function useCartThumbnail() {
  const { state } = useStore()
  const cartThumbnails = computed(() => state.config.cart.thumbnails)
  const thumbnail = (image?: string) =>
    getProductImageUrl(image, cartThumbnails.value.width, cartThumbnails.value.height)
  return { cartThumbnails, thumbnail }
}
