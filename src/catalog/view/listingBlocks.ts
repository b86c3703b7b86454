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
/** Tiles are most of a listing's page, and links before they are awake. */
export const ListingProductTile = whenTouched(() => import('../tiles/ListingProductTile.vue'))

/** What a listing needs before its data is known. */
export const loadListing = () => Promise.all([loadBlock(ListingProductTile), loadBlock(DefaultCategoryView), wakeAll()])

/** What stands among the products: with it a listing has its full height. */
export const loadListingBlocks = (store: Store) =>
  Promise.all([
    isFancy(store) && loadBlock(FancyCategoryView),
    store.getters['category/categoryBanners'].length && loadBlock(BannerListing),
    store.getters['product/getRecommendationProductList'].length && loadBlock(RecommendationBlock),
  ])
