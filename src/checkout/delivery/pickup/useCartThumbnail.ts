import { computed } from 'vue'
import { getResizedImageUrl } from '@/core/getResizedImageUrl'
import { useStore } from '@/data/store'

/** The small picture of a line, by its path. */
export function useCartThumbnail() {
  const { state } = useStore()
  const cartThumbnails = computed(() => state.config.cart.thumbnails)
  const thumbnail = (image?: string) =>
    getResizedImageUrl(image && `/catalog/product${image}`, cartThumbnails.value.width, cartThumbnails.value.height)
  return { cartThumbnails, thumbnail }
}
