import { keyValueStorage } from '../keyValueStorage'
import type { Store } from '../store'

const key = 'homepageVariant'

/** Chooses the audience, and remembers it; without one, what was chosen earlier comes back. */
export function setHomepageVariant({ commit }: Store, variant = '') {
  commit('homepage//HOMEPAGE_SET_VARIANT', variant || keyValueStorage.getItem(key) || 'empty')
  if (variant) keyValueStorage.setItem(key, variant)
}
