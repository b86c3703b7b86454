import { onScopeDispose, ref, watch } from 'vue'
import { useRouter } from 'vue-router'
import { useStore } from '@/data/store'

/** Whether the current page is for customers, and nobody is known to be one: not yet, or no longer. */
export function useClosedPage() {
  const { getters } = useStore()
  const router = useRouter()
  const readState = () => !!router.currentRoute.value.meta.requiresAuth && !getters['user/isLoggedIn']
  const isClosed = ref(readState())
  const update = () => {
    isClosed.value = readState()
  }
  const stop = router.afterEach(update)
  // Whoever signs out is led home, and sees nothing of the page meanwhile. The checkout leaves by itself.
  watch(
    () => getters['user/isLoggedIn'],
    isLoggedIn => isLoggedIn || String(router.currentRoute.value.name).includes('checkout') || update(),
  )
  onScopeDispose(stop)
  return { isClosed }
}
