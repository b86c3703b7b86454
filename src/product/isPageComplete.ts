import type { Store } from '@/data/store'

/** The server waits a moment only for what stands beside the product. */
export function isPageComplete({ state, getters }: Pick<Store, 'state' | 'getters'>): boolean {
  const { breadcrumbs, metaInfo, relatedProducts, current } = state.product
  const hasReviews = !current?.rating_count || state.reviews?.generalInfo.count
  const hasRelated = !current?.related_products_idmfc?.length || relatedProducts.length
  const knowsWhatToWaitFor = getters['configs/getConfigByKey']('admissionCollections') !== undefined
  return !current || !!(breadcrumbs.length && metaInfo.metaTitle && hasReviews && hasRelated && knowsWhatToWaitFor)
}
