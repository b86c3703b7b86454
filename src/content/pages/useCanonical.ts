import { useRoute, useRouter } from 'vue-router'
import { useStore } from '@/data/store'

/** For `useHead`: tells search engines that the page is the same in every city and at each of its addresses. */
export function useCanonical() {
  const { state } = useStore()
  const route = useRoute()
  const router = useRouter()
  return () => {
    const { prefix_url: _, ...params } = route.params
    const { path } = router.resolve({ name: route.name, params })
    // The name of a look book may contain slashes.
    return [{ rel: 'canonical', href: state.config.baseUrl + path.replaceAll('%2F', '/') }]
  }
}
