import { getStore } from '@/core/application'
import type { Store } from '@/data/store'
import { whenNear, whenTouched, whenUsed } from '@/ui/sleepingBlocks'
import { loadBlock, whenShown } from '@/ui/whenShown'

/**
 * Blocks of the product page whose scripts come later than the page. Import them from here only: the server finds the
 * styles of a file that others import directly under another name.
 */

/** All of the page. */
export const ReadyContentProduct = whenUsed(async () => {
  const content = await import('./ReadyContentProduct.vue')
  // Last, since one of them asks the storefront at once: the page is to come alive before the answer.
  await needProductModules(getStore())
  return content
})
/** What the page's blocks read besides the product itself. */
export const needProductModules = (store: Store) =>
  Promise.all(['bonuses', 'reviews', 'shoppingCenters', 'podeli-widget'].map(store.need))

/** Awake with the cart's button: that takes the size which was pressed just before. */
export const ProductSizeBlock = whenUsed(() => import('../sell/ProductSizeBlock.vue'))

/** While a product loads. */
export const PreviewContentProduct = whenShown(() => import('./PreviewContentProduct.vue'))

// In the first look of a phone: they are links, buttons and pictures until the customer does something.
export const ShortWay = whenTouched(() => import('../BreadcrumbsHeaderAddToCart.vue'))
export const ProductGallery = whenTouched(() => import('../gallery/ProductGallery.vue'))
export const ProductModelsBlock = whenTouched(() => import('../sell/ProductModelsBlock.vue'))
export const SocialShare = whenTouched(() => import('./SocialShare.vue'))

// Of larger screens only.
export const PaginationMiniaturesSlider = whenTouched(() => import('../gallery/PaginationMiniaturesSlider.vue'))
export const DesktopSellInfo = whenUsed(
  () => import('../sell/DesktopSellInfo.vue'),
  ({ getters }) => !getters['client-device/isMobile'],
)
export const HeaderAddToCart = whenShown(() => import('../buying/HeaderAddToCart.vue'))

// Below the first screen.
// Also for who jumps past it: the bar that then takes the place of its button comes from there.
export const ProductGeneralInformation = whenNear(
  () => import('../information/ProductGeneralInformation.vue'),
  '100000px 0px 0px',
)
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
      ShortWay,
      ProductGallery,
      ProductSizeBlock,
      ProductModelsBlock,
      SocialShare,
      PaginationMiniaturesSlider,
      DesktopSellInfo,
      ProductGeneralInformation,
      ProductInformationTabs,
      RelatedProductSlider,
      SimilarProducts,
      MobileProductReviews,
      ProductPageSlider,
    ].map(loadBlock),
  ])
