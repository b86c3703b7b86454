/*
 * Hands events and orders to RetailRocket's client, after the neighbouring module has turned them
 * into records. The city is read when the call arrives, before the wait for the client, so a later
 * change of city doesn't alter the record.
 */
import { getStore } from '@/core/application'
import type { Receivers } from '../receivers'
import { chooseClient } from '../trackingConfig'
import {
  describeRrocketEvent,
  describeRrocketPurchase,
  type ReportedOrder,
  type RrocketRecord,
} from './describeRrocketEvent'

const rrocketClient = chooseClient<{ trackView(record: RrocketRecord): void }>({
  tracker: 'rrocket',
  accountKey: 'vl2_tracking/rrocket/partner_id',
  activeKey: 'vl2_tracking/rrocket/active',
  // Imported only when the client is chosen and switched on.
  load: async () => new (await import('./RrocketClient')).RrocketClient(),
  empty: { trackView() {} },
})

async function track(record?: RrocketRecord) {
  const client = await rrocketClient()
  // Orders that must not be reported arrive here as undefined.
  if (record) client.trackView(record)
}
const cityId = () => getStore().state.geo.currentCity.entity_id || 1

export const rrocketReceivers = {
  trackRrocketEvent: event => track(describeRrocketEvent(event, cityId())),
  trackRrocketPurchase: order => track(describeRrocketPurchase(order as ReportedOrder, cityId())),
} satisfies Receivers
