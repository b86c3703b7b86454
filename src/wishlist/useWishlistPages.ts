import { computed, onBeforeMount, onBeforeUnmount, ref, watch } from 'vue'
import { type LocationQuery, useRoute, useRouter } from 'vue-router'
import { sendGtmEvent, trackWishlistItems } from '@/analytics/trackers'
import { getPageQuery } from '@/catalog/view/pager'
import { newestOnly } from '@/core/newestOnly'
import { useStore } from '@/data/store'
import { reportWindowSize } from '@/ui/useWindowResize'

const toIndex = ({ p }: LocationQuery) => Math.max(Number.parseInt(String(p ?? 1), 10) || 1, 1) - 1

/** Loads the products of the wishlist's page: by the page number in the address, and by the chosen category. */
export function useWishlistPages() {
  const store = useStore()
  const { state, getters, dispatch } = store
  const route = useRoute()
  const router = useRouter()
  const isFailed = ref(false)
  const isRetrying = ref(false)
  const perPage = computed(() => getters['wishlist/perPage'])
  const pagesCount = computed(() => Math.ceil(getters['wishlist/wishlistCount'] / perPage.value))

  /** With `sync`, the products shown stay until the answer comes. */
  async function loadWishlist({ sync = false } = {}): Promise<void> {
    const isNewest = newestOnly(state, 'wishlist page')
    isRetrying.value = true
    try {
      await dispatch('user/startSession')
      await dispatch('wishlist/load', { isPage: true, sync })
      if (isNewest()) isFailed.value = false
    } catch {
      // The action has told the customer. The products shown are those of another page, so they go.
      if (isNewest()) isFailed.value = true
    } finally {
      if (isNewest()) isRetrying.value = false
    }
    if (!isNewest() || isFailed.value) return
    const products = getters['wishlist/products']
    if (products.length) {
      trackWishlistItems({
        productList: products.map(product => ({ ...product, ...product.configurable_children?.[0] })),
      })
    } else if (getters['wishlist/currentPageIndex'] >= pagesCount.value) await toPage(pagesCount.value - 1)
  }

  const isSwitchPageActionAllowed = (index: number) =>
    index !== getters['wishlist/currentPageIndex'] && index >= 0 && index < pagesCount.value

  async function toPage(index: number) {
    if (!isSwitchPageActionAllowed(index)) return
    await dispatch('wishlist/setPage', index)
    await loadWishlist({ sync: true })
  }

  async function selectCategory(id: number) {
    await dispatch('wishlist/setCategoryIdFilter', id)
    await dispatch('wishlist/setPage', 0)
    await loadWishlist({ sync: true })
  }

  async function begin() {
    await Promise.all([
      dispatch('wishlist/setPageLoaded', false),
      dispatch('wishlist/setPage', toIndex(route.query)),
      dispatch('wishlist/setCategoryIdFilter', 0),
    ])
    await reportWindowSize(store) // how many products to ask for depends on it
    await loadWishlist()
  }
  onBeforeMount(() => {
    begin()
    sendGtmEvent({ event: 'downloadWishlist', label: '(not set)' })
  })

  const isHere = () => route.name === 'wishlist'
  watch(
    () => toIndex(route.query),
    index => isHere() && toPage(index),
  )
  // If a page has lost its last product or never existed, the store goes to another one; the address follows.
  watch(
    () => getters['wishlist/currentPageIndex'],
    index => {
      if (isHere() && index !== toIndex(route.query)) router.replace({ query: getPageQuery(route.query, index + 1) })
    },
  )
  watch(
    () => state.geo.currentCity.entity_id,
    () => loadWishlist({ sync: true }),
  )
  // When the window's size changes, the first product shown stays on the page.
  watch(perPage, async (size, previous) => {
    if (!state.wishlist.loaded) return
    await dispatch('wishlist/setPage', Math.floor((getters['wishlist/currentPageIndex'] * previous) / size))
    await loadWishlist({ sync: true })
  })
  // Other screens need the whole list, not one page of it.
  onBeforeUnmount(async () => {
    const { loaded, items, itemsCount } = state.wishlist
    const isPart = !loaded || items.length < itemsCount
    await Promise.all([dispatch('wishlist/setPage', 0), dispatch('wishlist/setCategoryIdFilter', 0)])
    if (isPart) dispatch('wishlist/load', { isPage: false })
  })

  return { isFailed, isRetrying, pagesCount, loadWishlist, selectCategory }
}
