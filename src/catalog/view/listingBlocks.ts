import type { Store } from '@/data/store'
import { wakeMainPart, whenNear, whenUsed } from '@/ui/whenNear'
import { loadBlock } from '@/ui/whenShown'

export const DefaultCategoryView = whenUsed(() => import('./DefaultCategoryView.vue'))
export const BannerListing = whenNear(() => import('./BannerListing.vue'))
export const RecommendationBlock = whenNear(() => import('./RecommendationBlock.vue'))

export const wakeCategoryView = () => wakeMainPart(DefaultCategoryView)

/** What stands among the products: with it a listing has its full height. */
export const loadListingBlocks = ({ getters }: Store) =>
  Promise.all([
    getters['category/categoryBanners'].length && loadBlock(BannerListing),
    getters['product/getRecommendationProductList'].length && loadBlock(RecommendationBlock),
  ])
