import { type Ref, watch } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { useStore } from '@/data/store'

/** After a sign-out, leads home from every page. The checkout handles that itself, unless it hasn't opened yet. */
export function useSignedOutRedirect(isClosed: Ref<boolean>) {
  const store = useStore()
  const route = useRoute()
  const router = useRouter()
  watch(
    () => store.getters['user/getUserToken'],
    token => {
      const isHome = route.meta.rootComponent === 'home'
      const isOpenCheckout = String(route.name).includes('checkout') && !isClosed.value
      if (!token && !isHome && !isOpenCheckout) router.push({ path: '/', replace: isClosed.value })
    },
  )
}
