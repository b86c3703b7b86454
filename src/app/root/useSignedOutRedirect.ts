import { watch } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { getApplication } from '@/core/application'
import { useStore } from '@/data/store'

/**
 * Leads home once nobody is signed in any more: after a sign-out from every page, after the end of a session only from
 * those that show what belongs to the customer. Who signs in there comes to the page that the history notes as `wanted`:
 * the one that was left, or was closed to them as a guest.
 */
export function useSignedOutRedirect() {
  const { getters } = useStore()
  const application = getApplication()
  const route = useRoute()
  const router = useRouter()
  watch(
    () => getters['user/getUserToken'],
    token => {
      if (token || route.meta.rootComponent === 'home') return
      const isPersonal = route.meta.requiresAuth || /^\/(cart|wishlist|checkout)\b/.test(route.path)
      const wanted = application.interrupted ? route.path : ''
      if (isPersonal) router.replace({ path: '/', query: route.query, state: { wanted } })
      else if (!wanted) router.push('/')
    },
  )
  watch(
    () => getters['user/isLoggedIn'],
    isLoggedIn => {
      const { wanted } = history.state ?? {}
      if (isLoggedIn && wanted) router.replace({ path: wanted, query: route.query, state: { wanted: '' } })
    },
  )
}
