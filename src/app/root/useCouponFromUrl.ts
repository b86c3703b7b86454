import { ref, watch } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { useMobileApp } from '@/ui/useMobileApp'
import { useModal } from '@/ui/useModal'

/** A link may bring a coupon: "?coupon=SPRING_2" offers SPRING. */
export function useCouponFromUrl() {
  const route = useRoute()
  const router = useRouter()
  const { openModal } = useModal()
  const { isMobileApp } = useMobileApp()
  const coupon = ref('')

  function showCoupon() {
    coupon.value = String(route.query.coupon ?? '').split('_')[0]!
    if (coupon.value) openModal('modal-show-coupon')
  }

  /** The coupon was seen: it leaves the address, without a new step in the history. */
  function removeCoupon() {
    if (!coupon.value) return
    coupon.value = ''
    const { coupon: _, ...query } = route.query
    router.replace({ path: route.path, hash: route.hash, query })
  }

  // In a browser only the first page offers it; the phone app stays open while links arrive.
  watch(
    () => route.fullPath,
    () => isMobileApp.value && route.query.coupon && showCoupon(),
  )

  return { coupon, showCoupon, removeCoupon }
}
