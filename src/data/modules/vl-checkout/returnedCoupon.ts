import { deviceStorage } from '@/core/deviceStorage'

const key = 'shop/checkout/returned-coupon'

/** The customer has taken back the coupon of this checkout: other tabs don't apply it again. 0 if they have one. */
export const noteReturnedCoupon = (quoteId: number) => deviceStorage.setItem(key, String(quoteId))

/** If not, the storefront itself has taken the coupon off, and it may apply again later. */
export const isCouponReturned = (quoteId: number) => deviceStorage.getItem(key) === String(quoteId)
