import { useRoute, useRouter } from 'vue-router'
import { useStore } from '@/data/store'

/** For `useHead`: search engines take a page for the same one in every city, and at each of its addresses. */
export function useCanonical() {
  const { state } = useStore()
  const route = useRoute()
  const router = useRouter()
  return () => {
    const { prefix_url: _, ...params } = route.params
    const { path } = router.resolve({ name: route.name, params })
    // A look book's name may have several parts.
    return [{ rel: 'canonical', href: state.config.baseUrl + path.replaceAll('%2F', '/') }]
  }
}
