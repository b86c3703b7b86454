import { computed, onBeforeUnmount, onMounted, type Ref, watch } from 'vue'
import { type RouteLocationNormalized, useRouter } from 'vue-router'
import { isSessionOutdated } from '@/data/modules/user/isSessionOutdated'
import { useStore } from '@/data/store'
import { useMobileApp } from '@/ui/useMobileApp'
import { useModal } from '@/ui/useModal'

interface Host {
  /** An order is being placed, or the bank's page opens: the browser doesn't ask. */
  isPaymentInProgress: Ref<boolean>
  /** Nothing is lost by leaving: there is no purchase yet, or it is complete. */
  isFreeToLeave: () => boolean
  /** While an order is on its way a loader covers the page: nobody leaves it, or is asked. */
  isCovered?: boolean
}

/** Asks before an unfinished purchase is left. The page draws `ExitPageConfirmModal`, which asks. */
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

  /** Where the customer wanted to go. A city's home page keeps its city. */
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
    // Otherwise "back" would lead from the cart to the checkout again, and never out of the two.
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
