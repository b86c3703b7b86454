import { setterOf } from '../setterOf'

interface VersionsState {
  /** The version that this page runs; empty until it is known. */
  currentVersion: string
  /** A newer version has been deployed. */
  notify: boolean
  /** The customer is told of each newer version once: while the site is renewed, old and new servers answer in turns. */
  announced: string[]
}

const set = setterOf<VersionsState>()

export const versions = {
  state: (): VersionsState => ({ currentVersion: '', notify: false, announced: [] }),
  mutations: {
    'shopping-centers/UPDATE_VERSION': set('currentVersion'),
    'shopping-centers/UPDATE_NOTIFY_STATE': set('notify'),
    'shopping-centers/ANNOUNCE_VERSION'(state: VersionsState, version: string) {
      state.announced.push(version)
      state.notify = true
    },
  },
  actions: () => import('./versions.actions'),
}

declare module '@/data/store' {
  interface Modules {
    versions: typeof versions
  }
}
