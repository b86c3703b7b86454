import type { Store } from '@/data/store'

/** Whether the page has all that stands beside the product: the server waits for that only a moment. */
export function isPageComplete({ state, getters }: Pick<Store, 'state' | 'getters'>): boolean {
  const { breadcrumbs, metaInfo, relatedProducts, current } = state.product
  const hasReviews = !current?.rating_count || state.reviews?.generalInfo.count
  const hasRelated = !current?.related_products_idmfc?.length || relatedProducts.length
  const knowsWhatToWaitFor = getters['configs/getConfigByKey']('admissionCollections') !== undefined
  return !current || !!(breadcrumbs.length && metaInfo.metaTitle && hasReviews && hasRelated && knowsWhatToWaitFor)
}
