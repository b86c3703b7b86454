import { type Application, setApplication } from '@/core/application'
import { type BuildConfig, buildConfig } from '@/core/config'
import { clientDevice } from '@/data/modules/client-device'
import { configs } from '@/data/modules/configs'
import { createStore } from '@/data/store'

/** Configuration and settings without pages or a server, for helpers that need no more. */
export function createTestStore(config: Partial<BuildConfig> = {}) {
  const store = createStore({ config: { ...buildConfig, ...config } })
  store.register('configs', configs)
  store.register('client-device', clientDevice)
  setApplication({ store } as Application)
  return store
}
