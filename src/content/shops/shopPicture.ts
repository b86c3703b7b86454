import { getStore } from '@/core/application'
import { staticUrl } from '@/core/staticUrl'

/** The storefront sends a whole address or a path on the site. The phone app has to load the path from the site. */
export const shopPicture = (address = '') => (getStore().state.config.isMobileApp ? staticUrl(address) : address)
