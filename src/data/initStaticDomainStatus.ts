import type { BuildConfig } from '@/core/config'
import type { Store } from '@/data/store'

/** Asks whether pictures come from the static domain, if there is one. */
export async function initStaticDomainStatus({ store, config }: { store: Store; config: BuildConfig }) {
  if (config.images.baseStaticUrl) await store.dispatch('configs/updateStaticUrlActiveStatus')
}
