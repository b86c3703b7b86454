import { computed, shallowRef } from 'vue'
import { sendGtmEvent } from '@/analytics/trackers'
import { useStore } from '@/data/store'
import { getListingRequest } from './getListingRequest'
import { getNextProductsFrom, keepGrownLength } from './listingPages'

/** A listing that grows: on phones the next products join those that are there. */
export function usePullMore() {
  const store = useStore()
  /** The list whose next products are loading, and the one whose did not come. The next listing has neither. */
  const growing = shallowRef<object>()
  const stuck = shallowRef<object>()
  const isPullMoreProcessing = computed(() => growing.value === store.state.product.list)
  /** The last attempt brought nothing: the listing offers to try again. */
  const isPullMoreFailed = computed(() => stuck.value === store.state.product.list)

  async function pullMoreProducts() {
    const from = getNextProductsFrom({ store })
    // While another listing is on its way, nothing joins this one.
    if (isPullMoreProcessing.value || !store.state.category.isLoaded || from === undefined) return
    const { list } = store.state.product
    growing.value = list
    const question = { ...getListingRequest(store), from, append: true }
    const isListed = await store.dispatch('product/fetchCatalogProductList', question).catch(() => false)
    if (isListed === false) {
      stuck.value = list
      growing.value = undefined
    }
    if (!isListed) return
    keepGrownLength(store)
    sendGtmEvent({ event: 'pullMoreProducts' })
  }

  return { isPullMoreProcessing, isPullMoreFailed, pullMoreProducts }
}
