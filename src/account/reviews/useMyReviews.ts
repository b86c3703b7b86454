import { computed, onBeforeUnmount, ref } from 'vue'
import { failureText } from '@/core/failureText'
import { isSessionOver } from '@/data/clients/isSessionOver'
import type { UserReviewsTab } from '@/data/modules/reviews/reviews.user'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { useLoad } from '@/ui/useLoad'
import { whenShownAgain } from '@/ui/whenShownAgain'

const pageSize = 5

/**
 * The customer's two lists: products to review, and written reviews. One of them shows, five more entries at each
 * press.
 */
export function useMyReviews() {
  const { state, dispatch } = useStore()
  const own = computed(() => state.reviews!.currentUserReviews)
  const tab = computed(() => own.value.userReviewsChosenTap)
  const list = computed(() => own.value[tab.value === 'primal' ? 'awaitingReviewProductList' : 'reviewedProductList'])
  const count = computed(
    () => own.value[tab.value === 'primal' ? 'awaitingReviewProductCount' : 'reviewedProductCount'],
  )
  const isEmpty = computed(() => !own.value.awaitingReviewProductList.length && !own.value.reviewedProductList.length)

  const loadForm = () =>
    dispatch('reviews/getAvailability', {
      productIds: own.value.awaitingReviewProductList.map(({ product_id }) => product_id),
    })

  /** Loads one page more. Without `page`, loads again all that shows. */
  async function loadList(page = 1) {
    const isExtending = page > 1
    const query = { page, pageSize: isExtending ? pageSize : pageSize * own.value.userReviewsPage, isExtending }
    if (tab.value === 'history') return dispatch('reviews/getReviewedProducts', query)
    await dispatch('reviews/getAwaitingReviewProducts', query)
    // Not awaited: it is asked for again when the customer wants to write a review.
    loadForm().catch(() => {})
  }

  /** Both numbers of entries are there. */
  const isCounted = ref(false)
  const {
    isLoading,
    isFailed,
    load,
    refresh: refreshList,
  } = useLoad(async () => {
    // The other tab shows its number, too.
    if (isEmpty.value) await dispatch('reviews/getReviewedProducts', { page: 1, pageSize })
    await loadList()
    isCounted.value = true
  })

  const isLoadingMore = ref(false)
  let loadingMore: Promise<void> | undefined
  function showMore() {
    if (!isLoadingMore.value) loadingMore = loadMore()
  }
  async function loadMore() {
    isLoadingMore.value = true
    const page = own.value.userReviewsPage + 1
    try {
      await loadList(page)
      await dispatch('reviews/updateUserReviewsPage', page)
    } catch (failure) {
      if (isSessionOver(failureText(failure))) return
      notify('error', 'Не удалось загрузить отзывы', 'ЛК :: Мои отзывы :: Показать больше')
    } finally {
      isLoadingMore.value = false
    }
  }

  async function choose(chosen: UserReviewsTab) {
    await loadingMore // the page that is still loading belongs to the list before
    await dispatch('reviews/updateUserReviewsPage')
    await dispatch('reviews/updateUserReviewsTap', chosen)
    await load()
  }

  /** After a review was sent, here or in another tab: its product has moved from one list to the other. */
  async function refresh() {
    await loadingMore
    const other = tab.value === 'history' ? 'reviews/getAwaitingReviewProducts' : 'reviews/getReviewedProducts'
    await Promise.all([dispatch(other, { page: 1, pageSize }).catch(() => {}), refreshList()])
  }

  load()
  whenShownAgain(refresh)
  onBeforeUnmount(() => dispatch('reviews/setDefaultUserReviews'))
  return {
    own,
    tab,
    list,
    count,
    isEmpty,
    isCounted,
    isLoading,
    isFailed,
    isLoadingMore,
    load,
    loadForm,
    showMore,
    choose,
    refresh,
  }
}
