import { computed } from 'vue'
import { useStore } from '@/data/store'

/** The customer's promo codes. `user/getUserPromocodes` has to load them. */
export function usePromocodesList() {
  const { state } = useStore()
  const coupones = computed(() => state.user.coupones)
  const isCouponeList = computed(() => coupones.value.length > 0)
  return { coupones, isCouponeList }
}
