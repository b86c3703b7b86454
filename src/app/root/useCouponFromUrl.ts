import { ref, watch } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { useStore } from '@/data/store'
import { untilQuiet } from '@/data/untilQuiet'
import { useMobileApp } from '@/ui/useMobileApp'
import { useModal } from '@/ui/useModal'

/** A link may bring a coupon: "?coupon=SPRING_2" offers SPRING. */
export function useCouponFromUrl() {
  const route = useRoute()
  const router = useRouter()
  const store = useStore()
  const { openModal } = useModal()
  const { isMobileApp } = useMobileApp()
  /** The one offered last: it still stands in the modal while that fades. */
  const coupon = ref('')

  async function showCoupon() {
    if (!route.query.coupon) return
    await untilQuiet(store)
    const [code] = String(route.query.coupon ?? '').split('_')
    if (!code) return
    coupon.value = code
    openModal('modal-show-coupon')
  }

  /** The coupon was seen: it leaves the address, without a new step in the history. */
  function removeCoupon() {
    const { coupon: seen, ...query } = route.query
    if (seen) router.replace({ path: route.path, hash: route.hash, query })
  }

  // In a browser only the first page offers it; the phone app stays open while links arrive.
  watch(
    () => route.fullPath,
    () => isMobileApp && showCoupon(),
  )

  return { coupon, showCoupon, removeCoupon }
}
