/*
 * Remembers how the first page was rendered and whether the client has navigated since, and
 * attaches the guard for visitors from the sister shop.
 */
import { type Application, isServer } from '@/core/application'
import { setterOf } from '../../setterOf'
import type { Store } from '../../store'

interface UrlState {
  /** The page family of the first page, when a server rendered it. */
  rootComponentTag: string
  /** A navigation has happened in the client. */
  isClientRouting: boolean
}

const set = setterOf<UrlState>()
export const url = {
  setup({ router, store }: Application) {
    // The guard is of no use on the server or without a sister shop, so its script isn't even
    // fetched.
    if (isServer || !store.state.config.crossDomainHost) return
    // Navigations that start before the script arrives run without the guard. If loading fails,
    // routing goes on without it.
    import('./urlRouteGuard').then(({ urlRouteGuard }) => router.beforeEach(urlRouteGuard)).catch(() => {})
  },
  state: (): UrlState => ({ rootComponentTag: '', isClientRouting: false }),
  mutations: {
    SET_ROOT_COMPONENT_TAG: set('rootComponentTag'),
    SET_IS_CLIENT_ROUTING: set('isClientRouting'),
  },
  actions: {
    setRootComponentTag({ commit }: Store, tag: string) {
      commit('url/SET_ROOT_COMPONENT_TAG', tag)
    },
    setIsClientRouting({ commit }: Store, value: boolean) {
      commit('url/SET_IS_CLIENT_ROUTING', value)
    },
  },
}

declare module '../../store' {
  interface Modules {
    url: typeof url
  }
}
