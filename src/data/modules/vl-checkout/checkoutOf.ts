import type { Store } from '@/data/store'

/** What the store holds of the checkout, for all that only runs where its module is there. */
export const checkoutOf = (state: Store['state']) => state['vl-checkout']!
