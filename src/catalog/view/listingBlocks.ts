import { fancyCategoryView } from '@/data/modules/category/categoryViews'
import type { Store } from '@/data/store'
import { mainPart, wakeAll, whenNear, whenTouched } from '@/ui/sleepingBlocks'
import { loadBlock } from '@/ui/whenShown'

const isFancy = ({ state }: Store) => state.category.currentCategoryView === fancyCategoryView

const DefaultCategoryView = mainPart(() => import('./DefaultCategoryView.vue'))
const FancyCategoryView = mainPart(() => import('../fancy/FancyCategoryView.vue'))
export const categoryView = (store: Store) => (isFancy(store) ? FancyCategoryView : DefaultCategoryView)

export const BannerListing = whenNear(() => import('./BannerListing.vue'))
export const RecommendationBlock = whenNear(() => import('./RecommendationBlock.vue'))
/** Tiles are most of a listing's page. Until they wake they are plain links. */
export const ListingProductTile = whenTouched(() => import('../tiles/ListingProductTile.vue'))

/** The code that every listing needs. */
export const loadListingCode = () =>
  Promise.all([loadBlock(ListingProductTile), loadBlock(DefaultCategoryView), wakeAll()])

/** The code of what stands among this listing's products: with it, the page has its full height at once. */
export const loadListingBlocks = (store: Store) =>
  Promise.all([
    isFancy(store) && loadBlock(FancyCategoryView),
    store.getters['category/categoryBanners'].length && loadBlock(BannerListing),
    store.getters['product/getRecommendationProductList'].length && loadBlock(RecommendationBlock),
  ])
