import { onScopeDispose, ref } from 'vue'
import { useRouter } from 'vue-router'
import { useStore } from '@/data/store'

/** Whether the current page is for customers, and it isn't known yet who is there. */
export function useClosedPage() {
  const { getters } = useStore()
  const router = useRouter()
  // Who signs out on a page leaves it by another way: it doesn't close under them.
  const readState = () => !!router.currentRoute.value.meta.requiresAuth && !getters['user/isLoggedIn']
  const isClosed = ref(readState())
  const stop = router.afterEach(() => {
    isClosed.value = readState()
  })
  onScopeDispose(stop)
  return { isClosed }
}
