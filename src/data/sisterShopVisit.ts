import { tabStorage } from '@/core/tabStorage'

const key = 'referer'

/** Whether the customer came from the sister shop in this tab. */
export const isFromSisterShop = () => tabStorage.getItem(key) === 'Korvane'
export const forgetSisterShop = () => tabStorage.removeItem(key)
