import { useDebounceFn } from '@vueuse/core'
import { ref, shallowRef, watch } from 'vue'
import { newestOnly } from '@/core/newestOnly'
import type { AddressSuggestion } from '@/data/records/city'
import { useStore } from '@/data/store'

/** Finds addresses near which the customer looks for a point: in the city whose chip stands over the field, or anywhere. */
export function useAddressSearch(given: { city: () => string; isLocked: () => boolean; onCleared: () => void }) {
  const { dispatch } = useStore()
  const geoSearch = ref('')
  const geoSearchResult = shallowRef<AddressSuggestion[]>([])
  /** The last search found nothing. */
  const isSearchError = ref(false)

  const selectedCity = ref(given.city())
  watch(given.city, city => {
    if (city) selectedCity.value = city
  })

  async function autocomplete(text: string) {
    const isNewest = newestOnly(geoSearchResult, 'addresses')
    try {
      const found = await dispatch('geo/searchSimilarCities', text)
      if (!isNewest()) return
      isSearchError.value = !found?.length
      geoSearchResult.value = found ?? []
    } catch (failure) {
      console.error(failure)
    }
  }
  const debouncedAutocomplete = useDebounceFn((text: string) => {
    if (geoSearch.value) autocomplete(text)
  }, 1000)

  function searchTextChanged(text: string) {
    geoSearch.value = text
    isSearchError.value = false
    newestOnly(geoSearchResult, 'addresses') // an answer to the text before comes too late
    if (!text) given.onCleared()
    else if (!given.isLocked()) debouncedAutocomplete(selectedCity.value ? `${selectedCity.value} ${text}` : text)
  }
  /** One is chosen: the field is free for the next search. */
  function clearSearch() {
    geoSearch.value = ''
    geoSearchResult.value = []
  }

  return { geoSearch, geoSearchResult, isSearchError, selectedCity, searchTextChanged, clearSearch }
}
