import { deviceStorage } from '@/core/deviceStorage'

// Several tabs may have the same checkout, while the storefront keeps only what it was told last. So the device notes
// which page told it that.

const key = 'shop/checkout/last-sender'
/** Not kept in the tab's storage, which a copy of the tab gets, too. */
const thisPage = String(Math.random())

/** Whether another page may have changed the order since this one last sent a part of it. */
export const isSentElsewhere = () => ![thisPage, null].includes(deviceStorage.getItem(key))

/** Sends a part of the order: where it goes, when, or how it is paid. */
export async function sendPart<Reply>(send: () => Promise<Reply>): Promise<Reply> {
  deviceStorage.setItem(key, thisPage)
  try {
    return await send()
  } finally {
    // Both have sent at the same time: nobody knows what came last.
    if (isSentElsewhere()) deviceStorage.setItem(key, 'unclear')
  }
}
