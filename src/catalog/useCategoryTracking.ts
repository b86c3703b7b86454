import { computed, ref, watch } from 'vue'
import { appMetrica, marketingTrackCategoryView, trackRrocketEvent, trackVkEvent } from '@/analytics/trackers'
import { isServer } from '@/core/application'
import { useStore } from '@/data/store'
import { isHydrating } from '@/ui/isHydrating'
import { whileShown } from '@/ui/whileShown'
import { categoryLoadTimingTracker } from './CategoryLoadTimingTracker'

/** Tells the trackers which category is seen, once for each, and whenever its products have loaded. */
export function useCategoryTracking() {
  if (isServer) return
  const { state, getters } = useStore()
  /** On a page from the server, the products were there with the first paint. */
  const [paint] = isHydrating() ? performance.getEntriesByName('first-contentful-paint') : []

  const isShown = ref(false)
  whileShown(() => {
    isShown.value = true
    return () => {
      isShown.value = false
    }
  })
  /** As a brand or a search opens, the store has it a moment before this page goes. */
  const shownCategory = computed(() => {
    const isCategory = state.category.currentCatalogPageKey.includes(':category ')
    return isShown.value && isCategory ? getters['category/getCurrentCategory'] : null
  })
  watch(
    () => shownCategory.value && getters['category/getIsCatalogLoaded'],
    isLoaded => {
      const category = shownCategory.value
      if (!isLoaded || !category) return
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
