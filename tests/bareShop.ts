import { type Application, setApplication } from '@/app/application'
import { type BuildConfig, buildConfig } from '@/app/config'
import { clientDevice } from '@/data/modules/client-device'
import { configs } from '@/data/modules/configs'
import { createStore } from '@/data/store'

/** Configuration and settings without pages or a server, for helpers that need no more. */
export function bareShop(config: Partial<BuildConfig> = {}) {
  const store = createStore({ config: { ...buildConfig, ...config } })
  store.register('configs', configs)
  store.register('client-device', clientDevice)
  setApplication({ store } as Application)
  return store
}
