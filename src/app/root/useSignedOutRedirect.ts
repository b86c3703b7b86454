import { watch } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { useStore } from '@/data/store'

/** Who signs out leaves the page that was theirs. */
export function useSignedOutRedirect() {
  const store = useStore()
  const route = useRoute()
  const router = useRouter()
  watch(
    () => store.getters['user/getUserToken'],
    token => {
      const isHome = route.meta.rootComponent === 'home'
      if (!token && !isHome && !String(route.name).includes('checkout')) router.push('/')
    },
  )
}
