import { computed, onBeforeUnmount, ref, watch } from 'vue'
import { isServer } from '@/core/application'
import type { CatalogTab } from '@/data/records/category'
import { type Store, useStore } from '@/data/store'
import { isHydrating } from '@/ui/isHydrating'
import { useDevice } from '@/ui/useDevice'
import { useLoad } from '@/ui/useLoad'

const deviceOf = ({ getters }: Store) => (getters['client-device/isMobile'] ? 'mobile' : 'desktop')

/** Begins with the tab that is open, else with that of the audience which the customer has chosen. */
export async function initActiveTab(store: Store) {
  const { state, dispatch } = store
  if (!state.homepage.variant) await dispatch('homepage/setHomepageVariant')
  const { variant } = state.homepage
  const label = variant === 'empty' ? 'female' : variant
  const id = state.category.catalog.activeTabId ?? ''
  await dispatch('category/createCatalog', { label, level: 1, id, type: deviceOf(store) })
}

/** The tabs of the catalogue's own page with what is on them, and their loading. */
export function useCatalogMenu() {
  const store = useStore()
  const { isMobile } = useDevice()
  const catalog = computed(() => store.state.category.catalog)
  /** Just pressed. */
  const chosenTabId = ref<number>()
  const activeTabId = computed(() => chosenTabId.value ?? catalog.value.activeTabId ?? 0)

  const { isLoading, isFailed, load } = useLoad(async () => {
    if (chosenTabId.value === undefined) await initActiveTab(store)
    else await store.dispatch('category/createCatalog', { level: 1, id: chosenTabId.value, type: deviceOf(store) })
    isLoaded.value = true
  })
  const isFromServer = isServer || isHydrating()
  /** What an earlier visit has left stands there until the answer comes: so the way back ends where the customer was. */
  const isLoaded = ref(isFromServer || catalog.value.categoryList.length > 0)
  if (!isFromServer) load()
  // The other kind of device has pictures of its own.
  watch(isMobile, load)
  onBeforeUnmount(() => store.dispatch('category/updateCatalogActiveTabId', null))

  function clearActiveMainCategory() {
    store.dispatch('category/updateCatalogMainCategory', { activeCategoryTitle: '', childCategoryList: [] })
  }
  function choseTab({ id }: CatalogTab) {
    clearActiveMainCategory()
    chosenTabId.value = id
    return load()
  }
  return { catalog, activeTabId, isLoaded, isLoading, isFailed, load, choseTab, clearActiveMainCategory }
}
