import { computed } from 'vue'
import type { DeliveryOption } from '@/data/records/checkout'
import { useStore } from '@/data/store'
import { useMobileApp } from '@/ui/useMobileApp'

/** The services of a delivery in the order that the storefront wants, with their icons. */
export function useServiceOptions(available: () => DeliveryOption[]) {
  const { state } = useStore()
  const { isMobileApp } = useMobileApp()
  return {
    options: computed(() => [...available()].sort((one, other) => one.sort - other.sort)),
    /** The phone app has no files of the site. */
    addressOf: (image = '') => (isMobileApp && image ? state.config.baseUrl + image : image),
  }
}
