import { computed, watch } from 'vue'
import { appMetrica, marketingTrackCategoryView, trackRrocketEvent, trackVkEvent } from '@/analytics/trackers'
import { isServer } from '@/core/application'
import { useStore } from '@/data/store'
import { isHydrating } from '@/ui/isHydrating'
import { useIsShown } from '@/ui/whileShown'
import { categoryLoadTimingTracker } from './CategoryLoadTimingTracker'

/** Tells the trackers which category is seen, once for each, and whenever its products have loaded. */
export function useCategoryTracking() {
  if (isServer) return
  const { state, getters } = useStore()
  /** On a page from the server, the products were there with the first paint. */
  const [paint] = isHydrating() ? performance.getEntriesByName('first-contentful-paint') : []

  const isShown = useIsShown()
  /** As a brand or a search opens, the store has it a moment before this page goes. */
  const shownCategory = computed(() => {
    const isCategory = state.category.currentCatalogPageKey.includes(':category ')
    return isShown.value && isCategory ? getters['category/getCurrentCategory'] : null
  })
  watch(
    // Not by `isLoaded`: that also ends when the way to another listing is given up.
    () => shownCategory.value && state.category.lastShowedCatalogFullPath,
    address => {
      const category = shownCategory.value
      if (!address || !category) return
      trackVkEvent({
        event: 'categoryView',
        content: { id: category.id, productList: getters['product/getProductListItems'] },
      })
      if (state.url.isClientRouting) categoryLoadTimingTracker.markEndCategoryLoad()
      else categoryLoadTimingTracker.markEndCategoryLoadByDirectLink(category.slug, paint?.startTime)
    },
  )
  watch(
    () => shownCategory.value?.id,
    categoryId => {
      if (!categoryId) return
      const { name } = shownCategory.value!
      appMetrica().reportEvent({ name: 'CategoryView', params: { categoryId, name } })
      trackRrocketEvent({ event: 'categoryView', content: categoryId })
      marketingTrackCategoryView(categoryId)
    },
  )
}
