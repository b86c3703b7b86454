import { ref, watch } from 'vue'
import { sendGtmEvent } from '@/analytics/trackers'
import { useStore } from '@/data/store'
import { getListingRequest } from './getListingRequest'
import { getNextProductsFrom, keepGrownLength } from './listingPages'

/** A listing that grows: on phones the next products join those that are there. */
export function usePullMore() {
  const store = useStore()
  const isPullMoreProcessing = ref(false)
  /** The last attempt brought nothing: the listing offers to try again. */
  const isPullMoreFailed = ref(false)

  watch(
    () => store.state.category.isLoaded,
    () => {
      isPullMoreFailed.value = false
    },
  )

  async function pullMoreProducts() {
    const from = getNextProductsFrom({ store })
    // While another listing is on its way, nothing joins this one.
    if (isPullMoreProcessing.value || !store.state.category.isLoaded || from === undefined) return
    isPullMoreProcessing.value = true
    const question = { ...getListingRequest(store), from, append: true }
    const isListed = await store.dispatch('product/fetchCatalogProductList', question).catch(() => false)
    isPullMoreFailed.value = isListed === false
    isPullMoreProcessing.value = false
    if (!isListed) return
    keepGrownLength(store)
    sendGtmEvent({ event: 'pullMoreProducts' })
  }

  return { isPullMoreProcessing, isPullMoreFailed, pullMoreProducts }
}
