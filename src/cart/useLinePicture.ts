import { computed } from 'vue'
import { getProductImageUrl } from '@/core/getProductImageUrl'
import { useStore } from '@/data/store'
import { useOnlineStatus } from '@/ui/useOnlineStatus'

/** The small picture of a line in the cart or in an order. */
export function useLinePicture(line: () => { image?: string }) {
  const { state } = useStore()
  const { OfflineOnly } = useOnlineStatus()

  const thumbnail = computed(() => {
    const { image } = line()
    // Offline, only pictures in the size of listings may be there.
    const { width, height } = (OfflineOnly.value ? state.config.products : state.config.cart).thumbnails
    return getProductImageUrl(image, width, height)
  })
  const image = computed(() => ({ src: thumbnail.value, loading: thumbnail.value }))
  return { thumbnail, image }
}
