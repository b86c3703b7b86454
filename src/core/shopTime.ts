import { getApplication, hasApplication, isServer } from './application'

declare module './application' {
  interface Application {
    /** How far the storefront's clock is ahead of the device's, in milliseconds. */
    clockLead?: number
  }
}

/**
 * The time by the storefront's clock, in milliseconds: for whatever is compared with a moment that the storefront has
 * named, such as the end of a promotion. A device's clock may be hours off.
 */
export const shopTime = () => Date.now() + ((hasApplication() && getApplication().clockLead) || 0)

/** Learns the storefront's time from the `Date` of an answer that no cache has given. */
export function learnShopTime(date = '') {
  const lead = Date.parse(date) - Date.now()
  // Less than a minute may only be the way of the answer.
  if (!isServer && !Number.isNaN(lead)) getApplication().clockLead = Math.abs(lead) > 60_000 ? lead : 0
}
