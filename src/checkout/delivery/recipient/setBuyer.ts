import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import type { Store } from '@/data/store'
import type { UserInfo } from './useRecipient'

/** Names who buys. Another recipient stays. */
export async function setBuyer({ state, dispatch }: Store, changes: Partial<UserInfo>) {
  const { billingPersonalDetails, shippingPersonalDetails } = checkoutOf(state)
  await dispatch('vl-checkout/setBillingPersonalDetails', { ...billingPersonalDetails, ...changes })
  await dispatch('vl-checkout/setShippingPersonalDetails', shippingPersonalDetails)
}
