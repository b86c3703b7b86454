import { computed } from 'vue'
import { notify } from '@/data/notify'
import { ratingToStars } from '@/data/products/ratingToStars'
import type { Product } from '@/data/records/product'
import { useStore } from '@/data/store'
import { getFitToSize } from './getFitToSize'
import { optionOfKey, type ReviewSortOption, sortKeys } from './reviewSort'

/** The server's pages have so many reviews. */
const pageSize = 10

/** The reviews of the page's product. Page and order are marked as chosen once the list shows them. */
export function useReviews(product: () => Product) {
  const { state, getters, dispatch } = useStore()
  const reviews = computed(() => state.reviews!)
  const generalInfo = computed(() => reviews.value.generalInfo)

  /** Until the reviews have loaded, their number and rating come from the product. */
  const isKnown = computed(() => !!reviews.value.sort)
  const reviewsCount = computed(() => (isKnown.value ? generalInfo.value.count : (product().rating_count ?? 0)))
  const averageRating = computed(() =>
    isKnown.value ? getters['reviews/summaryAverageRating'] : ratingToStars(product().rating_summary ?? 0),
  )

  /**
   * Gives true if the asked list shows now. After a failure, which customers are told of, list and marks stay as they
   * are.
   */
  async function load(page: number, sort: string) {
    const { id: productId, product_articule: productArticule } = product()
    try {
      await dispatch('reviews/loadReviewsList', { productId, productArticule, page, sort })
      return reviews.value.page === page && reviews.value.sort === sort
    } catch {
      if (isKnown.value) await notify('error', 'Не удалось загрузить отзывы', 'Страница продукта :: Загрузка отзывов')
      return false
    }
  }

  return {
    reviewsCount,
    averageRating,
    formattedRating: computed(() => averageRating.value.toFixed(2)),
    reviewsList: computed(() => generalInfo.value.review_list),
    fitToSize: computed(() => getFitToSize(generalInfo.value.fit_to_size_aggregate_list)),
    isLoading: computed(() => reviews.value.isReviewsLoading),
    isFailed: computed(() => reviews.value.isReviewsFailed),
    activeSortOption: computed(() => optionOfKey(reviews.value.sort)),
    currentPage: computed(() => reviews.value.page),
    pageCount: computed(() => Math.ceil(generalInfo.value.count / pageSize)),
    changeSort: ({ id }: ReviewSortOption) => load(1, sortKeys[id]!),
    setPage: (page: number) => load(page, reviews.value.sort),
    retry: () => load(1, sortKeys.news_review!),
  }
}
