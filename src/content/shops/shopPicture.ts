import { getStore } from '@/core/application'
import { staticUrl } from '@/core/staticUrl'

/** The storefront names a whole address, or a path on the site, which the phone app has to ask for there. */
export const shopPicture = (address = '') => (getStore().state.config.isMobileApp ? staticUrl(address) : address)
