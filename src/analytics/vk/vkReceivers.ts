/*
 * Passes the shop's events to VK's client as VK's records; each event is described only once the
 * client has been chosen, and the empty client ignores the result.
 */
import type { Receivers } from '../receivers'
import { chooseClient } from '../trackingConfig'
import { describeVkEvent, type VkRecord } from './describeVkEvent'

const vkClient = chooseClient<{ trackView(record: VkRecord): unknown }>({
  tracker: 'vk',
  accountKey: 'vl2_tracking/vk/pixel_id',
  activeKey: 'vl2_tracking/vk/active',
  load: async () => new (await import('./VkClient')).VkClient(),
  empty: { trackView() {} },
})

export const vkReceivers = {
  trackVkEvent: async event => (await vkClient()).trackView(describeVkEvent(event)),
} satisfies Receivers
