import { computed } from 'vue'
import { type RouteMap, useRoute } from 'vue-router'
import { useStore } from '@/data/store'

/** Which page this is. Where the frame or a component looks different on some pages, it asks here. */
export function usePage() {
  const route = useRoute()
  const { state } = useStore()
  const isNamed = (name: keyof RouteMap) => computed(() => route.name === name)
  return {
    isHome: computed(() => route.meta.rootComponent === 'home'),
    /** One that didn't load has header and tabs as any other page, or a phone would show no way out. */
    isProduct: computed(() => route.name === 'product' && !state.ui.errorStatus),
    isCart: isNamed('cart'),
    isCheckout: isNamed('checkout'),
    /** The catalogue, a category, a promotion or a search: "/catalog..." */
    isCatalog: computed(() => route.path.includes('/catalog')),
    /** The account with its menu, and sign-in and registration by link. */
    isAccount: computed(() => /\/customer(\/|$)/.test(route.path)),
    /** The account's menu, a page of its own on phones. */
    isAccountMenu: isNamed('my-account-menu'),
    isThankYou: isNamed('ty-page'),
  }
}
