import { useRoute } from 'vue-router'
import { useStore } from '@/data/store'
import { barePath } from './barePath'

/** For `useHead`: search engines take a page for the same one in every city. */
export function useCanonical() {
  const { state, getters } = useStore()
  const route = useRoute()
  return () => [{ rel: 'canonical', href: state.config.baseUrl + barePath({ getters }, route.path) }]
}
