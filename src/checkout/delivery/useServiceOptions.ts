import { computed } from 'vue'
import type { DeliveryOption } from '@/data/records/checkout'
import { useStore } from '@/data/store'
import { useMobileApp } from '@/ui/useMobileApp'

/** The services of a delivery with their icons, sorted as the storefront wants. */
export function useServiceOptions(available: () => DeliveryOption[]) {
  const { state } = useStore()
  const { isMobileApp } = useMobileApp()
  return {
    options: computed(() => [...available()].sort((one, other) => one.sort - other.sort)),
    /** The phone app doesn't have the site's files, so it needs whole addresses. */
    addressOf: (image = '') => (isMobileApp && image ? state.config.baseUrl + image : image),
  }
}
