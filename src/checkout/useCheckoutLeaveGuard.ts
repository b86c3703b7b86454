import { computed, onBeforeUnmount, onMounted, type Ref, watch } from 'vue'
import { type RouteLocationNormalized, useRouter } from 'vue-router'
import { isSessionOutdated } from '@/data/modules/user/isSessionOutdated'
import { useStore } from '@/data/store'
import { useMobileApp } from '@/ui/useMobileApp'
import { useModal } from '@/ui/useModal'

interface Host {
  /** While an order is placed or the bank's page opens, the browser doesn't ask. */
  isPaymentInProgress: Ref<boolean>
  /** Whether nothing would be lost: there is no purchase yet, or it is complete. */
  isFreeToLeave: () => boolean
  /** A loader covers the page while an order is placed, so the customer can't leave, and isn't asked. */
  isCovered?: boolean
}

/** Asks before the customer leaves an unfinished purchase. The page has to draw `ExitPageConfirmModal`. */
export function useCheckoutLeaveGuard({ isPaymentInProgress, isFreeToLeave, isCovered = false }: Host) {
  const { state, getters } = useStore()
  const router = useRouter()
  const { openModal } = useModal()
  const { isIosApp, isMobileApp } = useMobileApp()
  const isCartBeChanged = computed(() => !!state['vl-checkout']?.isCartBeChanged)
  const getTypeConfirmModal = computed(() => (isCartBeChanged.value ? 'errorChangeCart' : 'confirmExit'))
  let permitExitFromCheckout = false
  let savedRoutePath = ''

  const isNamed = ({ name }: RouteLocationNormalized, ...parts: string[]) =>
    parts.some(part => String(name ?? '').includes(part))
  const isOwn = (route: RouteLocationNormalized) => isNamed(route, 'payment', 'ty-page', 'error-page')
  const isResolveRoute = (route: RouteLocationNormalized) =>
    isOwn(route) || isFreeToLeave() || isCartBeChanged.value || (isIosApp && isNamed(route, 'cart'))

  /** Where the customer wanted to go. The home page keeps the city's prefix. */
  function pathProcessed({ path }: RouteLocationNormalized) {
    if (path.includes('checkout')) return '/cart'
    return path === '/' ? `/${getters['geo/getPrefixUrl']}` : path.replace(/\/$/, '')
  }

  function beforeLeaving(to: RouteLocationNormalized) {
    if (isCovered && isPaymentInProgress.value && !isOwn(to)) return false
    if (permitExitFromCheckout || isResolveRoute(to)) return true
    if (isIosApp && to.path.includes('checkout')) return '/cart'
    savedRoutePath = pathProcessed(to)
    openModal(`exit-page-confirm-modal-${getTypeConfirmModal.value}`)
    return false
  }
  function goToRoute() {
    permitExitFromCheckout = true
    const path = isCartBeChanged.value ? '/cart' : savedRoutePath || '/'
    // "Back" if that leads there: a new step would let "back" lead from the cart to the checkout again, without end.
    return history.state?.back === path ? router.back() : router.push(path)
  }

  function beforeWindowUnload(event: BeforeUnloadEvent) {
    if (!isPaymentInProgress.value && !isFreeToLeave() && !isCartBeChanged.value && !isSessionOutdated()) {
      event.preventDefault()
      event.returnValue = '' // older browsers ask only then
    }
    isPaymentInProgress.value = false
  }

  let destroyRouterBeforeEach = () => {}
  function removeGuards() {
    destroyRouterBeforeEach()
    removeEventListener('beforeunload', beforeWindowUnload)
  }
  onMounted(() => {
    destroyRouterBeforeEach = router.beforeEach(beforeLeaving)
    if (!isMobileApp) addEventListener('beforeunload', beforeWindowUnload)
  })
  onBeforeUnmount(removeGuards)
  watch(
    () => getters['user/getUserToken'],
    token => {
      if (token) return
      removeGuards()
      router.push('/')
    },
  )
  return { getTypeConfirmModal, goToRoute }
}
