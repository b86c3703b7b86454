import { type Application, setApplication } from '@/core/application'
import { type BuildConfig, buildConfig } from '@/core/config'
import { clientDevice } from '@/data/modules/client-device'
import { configs } from '@/data/modules/configs'
import { geo } from '@/data/modules/geo'
import { createStore } from '@/data/store'

/** A store with only configuration, settings and city, for functions that need no page and no server. */
export function createTestStore(config: Partial<BuildConfig> = {}) {
  const store = createStore({ config: { ...buildConfig, ...config } })
  setApplication({ store } as Application)
  store.register('configs', configs)
  store.register('client-device', clientDevice)
  store.register('geo', geo)
  return store
}
