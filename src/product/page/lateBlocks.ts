import type { Store } from '@/data/store'
import { mainPart, whenNear } from '@/ui/sleepingBlocks'
import { loadBlock, whenShown } from '@/ui/whenShown'

/**
 * Blocks of the product page whose scripts come later than the page. Import them from here only: the server finds the
 * styles of a file that others import directly under another name.
 */

/** All of the page. */
export const ReadyContentProduct = mainPart(() => import('./ReadyContentProduct.vue'))
/** What the page's blocks read besides the product itself. */
export const needProductModules = (store: Store) =>
  Promise.all(['bonuses', 'reviews', 'shoppingCenters', 'podeli-widget'].map(store.need))

/** While a product loads. */
export const PreviewContentProduct = whenShown(() => import('./PreviewContentProduct.vue'))

// Below the first screen.
export const ProductInformationTabs = whenNear(() => import('../information/ProductInformationTabs.vue'))
export const RelatedProductSlider = whenNear(() => import('../look/RelatedProductSlider.vue'))
export const SimilarProducts = whenNear(() => import('../similar/SimilarProducts.vue'))
export const MobileProductReviews = whenNear(() => import('../reviews/MobileProductReviews.vue'))
export const ProductPageSlider = whenNear(() => import('../ProductPageSlider.vue'))

/** Who comes from another page finds no markup of the server: all of the page is ready before it opens. */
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
