import { computed, onBeforeUnmount, onMounted, ref, watch } from 'vue'
import { type RouteLocationNormalized, useRouter } from 'vue-router'
import { useStore } from '@/data/store'
import { isSessionOutdated } from '@/data/tokens'
import { useMobileApp } from '@/ui/useMobileApp'
import { useModal } from '@/ui/useModal'

interface Host {
  /** Nothing is lost by leaving: there is no purchase yet, or it is complete. */
  isFreeToLeave: () => boolean
}

/** Asks before an unfinished purchase is left. The page draws `ExitPageConfirmModal`, which asks. */
export function useCheckoutLeaveGuard({ isFreeToLeave }: Host) {
  const { state, getters } = useStore()
  const router = useRouter()
  const { openModal } = useModal()
  const { isIosApp, isMobileApp } = useMobileApp()
  /** An order is being placed, or the bank's page opens: the browser doesn't ask. */
  const isPaymentInProgress = ref(false)
  const isCartBeChanged = computed(() => !!state['vl-checkout']?.isCartBeChanged)
  const getTypeConfirmModal = computed(() => (isCartBeChanged.value ? 'errorChangeCart' : 'confirmExit'))
  let permitExitFromCheckout = false
  let savedRoutePath = ''

  function isResolveRoute({ name }: RouteLocationNormalized) {
    const isNamed = (part: string) => String(name ?? '').includes(part)
    const isOwn = isNamed('payment') || isNamed('ty-page') || isNamed('error-page')
    return isOwn || isFreeToLeave() || isCartBeChanged.value || (isIosApp && isNamed('cart'))
  }

  /** Where the customer wanted to go. A city's home page keeps its city. */
  function pathProcessed({ path }: RouteLocationNormalized) {
    if (path.includes('checkout')) return '/cart'
    return path === '/' ? `/${getters['geo/getPrefixUrl']}` : path.replace(/\/$/, '')
  }

  function beforeLeaving(to: RouteLocationNormalized) {
    if (permitExitFromCheckout || isResolveRoute(to)) return true
    if (isIosApp && to.path.includes('checkout')) return '/cart'
    savedRoutePath = pathProcessed(to)
    openModal(`exit-page-confirm-modal-${getTypeConfirmModal.value}`)
    return false
  }
  function goToRoute() {
    permitExitFromCheckout = true
    return router.push(isCartBeChanged.value ? '/cart' : savedRoutePath || '/')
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
  return { isPaymentInProgress, getTypeConfirmModal, goToRoute }
}
