import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import type { Store } from '@/data/store'
import type { UserInfo } from './useRecipient'

/** Changes the buyer's name or phone. Another recipient stays as they are. */
export async function setBuyer({ state, dispatch }: Store, changes: Partial<UserInfo>) {
  const { billingPersonalDetails, shippingPersonalDetails } = checkoutOf(state)
  await dispatch('vl-checkout/setBillingPersonalDetails', { ...billingPersonalDetails, ...changes })
  await dispatch('vl-checkout/setShippingPersonalDetails', shippingPersonalDetails)
}
