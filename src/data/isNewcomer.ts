import { deviceStorage } from '@/core/deviceStorage'
import type { Store } from './store'

/** Session, cart and wishlist leave keys on the device. The phone app also has its shell to ask. */
export const isNewcomer = ({ state: { config } }: Pick<Store, 'state'>) =>
  !config.isMobileApp && !deviceStorage.keys().some(key => /shop\/(user|carts|checkout|wishlist)\//.test(key))
