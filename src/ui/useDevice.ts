import { computed } from 'vue'
import { useStore } from '@/data/store'

/** Narrower than 768 px, or wider; by the kind of device until the width is known. */
export function useDevice() {
  const { getters } = useStore()
  const isMobile = computed(() => getters['client-device/isMobile'])
  const isDesktop = computed(() => getters['client-device/isDesktop'])
  return { isMobile, isDesktop }
}
