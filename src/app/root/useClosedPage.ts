import { onScopeDispose, ref, watch } from 'vue'
import { useRouter } from 'vue-router'
import { useStore } from '@/data/store'

/** Whether the current page is only for customers, and nobody is signed in: not yet, or no longer. */
export function useClosedPage() {
  const { getters } = useStore()
  const router = useRouter()
  const readState = () => !!router.currentRoute.value.meta.requiresAuth && !getters['user/isLoggedIn']
  const isClosed = ref(readState())
  const update = () => {
    isClosed.value = readState()
  }
  const stop = router.afterEach(update)
  // After a sign-out, the page is hidden while the customer is led home. The checkout handles that itself.
  watch(
    () => getters['user/isLoggedIn'],
    isLoggedIn => isLoggedIn || String(router.currentRoute.value.name).includes('checkout') || update(),
  )
  onScopeDispose(stop)
  return { isClosed }
}
