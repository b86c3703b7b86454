import { useDebounceFn } from '@vueuse/core'
import { computed, ref, shallowRef } from 'vue'
import { newestOnly } from '@/core/newestOnly'
import type { AddressDetails, AddressSuggestion } from '@/data/records/city'
import type { DeliveryTab, DeliveryType } from '@/data/records/delivery'
import { useStore } from '@/data/store'
import { useLoad } from '@/ui/useLoad'

/** A city or something larger; streets and houses have higher levels. */
const isPlace = ({ data }: AddressSuggestion) => !!data?.city && Number.parseInt(data.fias_level ?? '', 10) <= 4

/** Finds a place, loads on what terms we deliver there, and holds which way of delivery is shown. */
export function useDeliveryCitySearch(tabs: () => DeliveryTab[]) {
  const { state, getters, dispatch } = useStore()

  const geoSearchResult = shallowRef<AddressSuggestion[]>([])
  const geoSearchLoading = ref(false)
  const isSearching = ref(false)
  const activeComponentOption = ref<DeliveryType | ''>('')
  const isAvailable = (type: DeliveryType) => getters['delivery/isAvailableMethods'](type)
  const activeComponent = computed(() =>
    tabs().find(({ type }) => type === activeComponentOption.value && isAvailable(type)),
  )

  async function autocomplete(text: string) {
    const isNewest = newestOnly(geoSearchResult, 'places')
    isSearching.value = geoSearchLoading.value = true
    try {
      const found = text.trim() ? await dispatch('geo/searchSimilarCities', text) : []
      if (isNewest()) geoSearchResult.value = found.filter(isPlace)
    } catch (failure) {
      console.error(failure)
      if (isNewest()) geoSearchLoading.value = false
    } finally {
      if (isNewest()) isSearching.value = false
    }
  }
  const search = useDebounceFn(autocomplete, 100)
  function debouncedAutocomplete(text: string) {
    dispatch('delivery/setSearchCityDelivery', text)
    search(text)
  }

  /** The place whose terms were asked for last. */
  let place: { city: string; dadata_details: AddressDetails }
  const { isLoading, isFailed, load } = useLoad(() => dispatch('delivery/setCityShippingInfo', place))
  async function showPlace(city: string, details: AddressDetails) {
    place = { city, dadata_details: details }
    newestOnly(geoSearchResult, 'places')
    geoSearchLoading.value = isSearching.value = false
    dispatch('delivery/setSearchCityDelivery', city)
    dispatch('delivery/setDeliveryLocation', details)
    await load()
  }
  const setCity = ({ data }: AddressSuggestion) => showPlace(data!.city!, data!)

  function setActiveComponentOption(type: DeliveryType | '') {
    if (type && !isAvailable(type)) return
    dispatch('ui/setChosenPointOnMap', null)
    activeComponentOption.value = type
  }
  const changeType = (tabKey: string) => setActiveComponentOption(tabs().find(tab => tab.tabKey === tabKey)?.type ?? '')

  return {
    geoSearchResult,
    /** The suggestions may show. */
    geoSearchLoading,
    loading: computed(() => isSearching.value || isLoading.value),
    searchCityDelivery: computed(() => state.delivery!.searchCityDelivery),
    debouncedAutocomplete,
    isFailed,
    load,
    showPlace,
    setCity,
    isAvailable,
    activeComponentOption,
    activeComponent,
    setActiveComponentOption,
    changeType,
  }
}
