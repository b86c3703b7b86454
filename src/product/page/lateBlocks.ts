import type { Store } from '@/data/store'
import { mainPart, whenNear } from '@/ui/sleepingBlocks'
import { loadBlock, whenShown } from '@/ui/whenShown'

/**
 * Blocks of the product page whose scripts come later than the page. Import them only from here: if another file
 * imports one directly, the server doesn't find its styles.
 */

/** The page of a product that has loaded. */
export const ReadyContentProduct = mainPart(() => import('./ReadyContentProduct.vue'))
/** The store's modules that the page's blocks need besides the product's. */
export const needProductModules = (store: Store) =>
  Promise.all(['bonuses', 'reviews', 'shoppingCenters', 'podeli-widget'].map(store.need))

/** Shown while a product loads. */
export const PreviewContentProduct = whenShown(() => import('./PreviewContentProduct.vue'))

// Below the first screen.
export const ProductInformationTabs = whenNear(() => import('../information/ProductInformationTabs.vue'))
export const RelatedProductSlider = whenNear(() => import('../look/RelatedProductSlider.vue'))
export const SimilarProducts = whenNear(() => import('../similar/SimilarProducts.vue'))
export const MobileProductReviews = whenNear(() => import('../reviews/MobileProductReviews.vue'))
export const ProductPageSlider = whenNear(() => import('../ProductPageSlider.vue'))

/**
 * Coming from another page, customers have no markup of the server: all of the page has to be ready before it opens.
 */
export const loadFirstLook = (store: Store) =>
  Promise.all([
    needProductModules(store),
    ...[
      PreviewContentProduct,
      ReadyContentProduct,
      ProductInformationTabs,
      RelatedProductSlider,
      SimilarProducts,
      MobileProductReviews,
      ProductPageSlider,
    ].map(loadBlock),
  ])
