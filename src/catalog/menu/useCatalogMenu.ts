import { computed, onBeforeUnmount, ref, watch } from 'vue'
import { isServer } from '@/core/application'
import type { CatalogTab } from '@/data/records/category'
import { type Store, useStore } from '@/data/store'
import { isHydrating } from '@/ui/isHydrating'
import { useDevice } from '@/ui/useDevice'
import { useLoad } from '@/ui/useLoad'

const deviceOf = ({ getters }: Store) => (getters['client-device/isMobile'] ? 'mobile' : 'desktop')

/** Loads the open tab; without one, that of the customer's audience. */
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
  /** The tab just pressed: it is marked before its categories have loaded. */
  const chosenTabId = ref<number>()
  const activeTabId = computed(() => chosenTabId.value ?? catalog.value.activeTabId ?? 0)

  const { isLoading, isFailed, load } = useLoad(async () => {
    if (chosenTabId.value === undefined) await initActiveTab(store)
    else await store.dispatch('category/createCatalog', { level: 1, id: chosenTabId.value, type: deviceOf(store) })
    isLoaded.value = true
  })
  const isFromServer = isServer || isHydrating()
  /** Until the answer comes, the categories of the last visit show: so "back" ends where the customer was. */
  const isLoaded = ref(isFromServer || catalog.value.categoryList.length > 0)
  if (!isFromServer) load()
  // Phones and wide screens have different pictures.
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
