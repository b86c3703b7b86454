/*
 * Keeps the state of the delivery page: the text of the city search, the place whose terms are
 * loaded, and the way of delivery that is open. A chosen suggestion goes through `showPlace`,
 * which stores the place before loading its terms. What can be opened then depends on the
 * availability in the store.
 */
import { computed, ref } from 'vue'
import type { AddressDetails, AddressSuggestion } from '@/data/records/address'
import type { DeliveryTab, DeliveryType } from '@/data/records/delivery'
import { useStore } from '@/data/store'
import { usePlaceSearch } from '@/ui/city/usePlaceSearch'
import { useLoad } from '@/ui/useLoad'

/** Finds a place, loads the terms of delivery there, and keeps which way of delivery shows. */
export function useDeliveryCitySearch(tabs: () => DeliveryTab[]) {
  const { state, getters, dispatch } = useStore()

  const activeComponentOption = ref<DeliveryType | ''>('')
  const isAvailable = (type: DeliveryType) => getters['delivery/isAvailableMethods'](type)
  // Checks availability again whenever the terms change: if the new place lacks the chosen way,
  // nothing shows, though the choice itself is kept.
  const activeComponent = computed(() =>
    tabs().find(({ type }) => type === activeComponentOption.value && isAvailable(type)),
  )

  const { geoSearchResult, searchState, debouncedAutocomplete: search } = usePlaceSearch(100)
  function debouncedAutocomplete(text: string) {
    dispatch('delivery/setSearchCityDelivery', text)
    search(text)
  }

  /** The place whose terms were last asked for. */
  let place: { city: string; dadata_details: AddressDetails }
  // Reads `place` only when it runs, so calling `load` again after a failure asks for the same
  // place. It needs one `showPlace` before it.
  const { isLoading, isFailed, load } = useLoad(() => dispatch('delivery/setCityShippingInfo', place))
  async function showPlace(city: string, details: AddressDetails) {
    place = { city, dadata_details: details }
    search('')
    dispatch('delivery/setSearchCityDelivery', city)
    dispatch('delivery/setDeliveryLocation', details)
    await load()
  }
  // The suggestion must have its data and a city; neither is checked here.
  const setCity = ({ data }: AddressSuggestion) => showPlace(data!.city!, data!)

  function setActiveComponentOption(type: DeliveryType | '') {
    // An unavailable way is ignored and the open one stays, while an empty type passes and closes
    // it.
    if (type && !isAvailable(type)) return
    // A point picked on the map for one way must not stay chosen under another.
    dispatch('ui/setChosenPointOnMap', null)
    activeComponentOption.value = type
  }
  // A key that no tab has closes the open one.
  const changeType = (tabKey: string) => setActiveComponentOption(tabs().find(tab => tab.tabKey === tabKey)?.type ?? '')

  // A failed search shows no suggestions, but `isFailed` speaks only of loading the terms.
  return {
    geoSearchResult: computed(() => (searchState.value === 'failed' ? [] : geoSearchResult.value)),
    loading: computed(() => searchState.value === 'searching' || isLoading.value),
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
