import { setterOf } from '../setterOf'

interface VersionsState {
  /** The version that this page runs; empty until it is known. */
  currentVersion: string
  /** A newer version has been deployed. */
  notify: boolean
}

const set = setterOf<VersionsState>()

export const versions = {
  state: (): VersionsState => ({ currentVersion: '', notify: false }),
  mutations: {
    'shopping-centers/UPDATE_VERSION': set('currentVersion'),
    'shopping-centers/UPDATE_NOTIFY_STATE': set('notify'),
  },
  actions: () => import('./versions.actions'),
}

declare module '@/data/store' {
  interface Modules {
    versions: typeof versions
  }
}
