import { getStore } from '@/core/application'
import { chooseClient } from '../trackingConfig'
import { EmptyGtmClient } from './EmptyGtmClient'
import type { TagManagerClient } from './TagManagerClient'

export const gtmClient = chooseClient<TagManagerClient>({
  // In the phone app, events go to Google Analytics.
  tracker: () => (getStore().state.config.isMobileApp ? 'googleAnalytics' : 'gtm'),
  accountKey: 'vl2_tracking/gtm/account',
  activeKey: 'vl2_tracking/gtm/active',
  load: async () => new (await import('./NotEmptyGtmClient')).NotEmptyGtmClient(),
  empty: EmptyGtmClient,
})

/** The same client, but for something that happened at this time and address: it may have waited. */
export const gtmClientAt = async (at: number, page: string): Promise<TagManagerClient> =>
  Object.create(await gtmClient(), { moment: { value: { at, page } } })
