import type { Store } from '@/data/store'

/** The checkout's state, for code that runs only where its module is loaded. */
export const checkoutOf = (state: Store['state']) => state['vl-checkout']!
