import { commitActions } from '../commitActions'
import { setterOf } from '../setterOf'

interface UrlState {
  /** The page family of the first page, when a server rendered it. */
  rootComponentTag: string
  /** A navigation has happened in the client. */
  isClientRouting: boolean
}

const set = setterOf<UrlState>()
const mutations = {
  SET_ROOT_COMPONENT_TAG: set('rootComponentTag'),
  SET_IS_CLIENT_ROUTING: set('isClientRouting'),
}

export const url = {
  state: (): UrlState => ({ rootComponentTag: '', isClientRouting: false }),
  mutations,
  actions: commitActions('url', mutations, {
    setRootComponentTag: 'SET_ROOT_COMPONENT_TAG',
    setIsClientRouting: 'SET_IS_CLIENT_ROUTING',
  }),
}

declare module '@/data/store' {
  interface Modules {
    url: typeof url
  }
}
