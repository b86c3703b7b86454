import { useDebounceFn } from '@vueuse/core'
import { ref, shallowRef } from 'vue'
import { newestOnly } from '@/core/newestOnly'
import type { AddressSuggestion } from '@/data/records/address'
import { useStore } from '@/data/store'

/** A city or something larger; streets and houses have higher levels. */
const isCity = ({ data }: AddressSuggestion) => !!data?.city && Number.parseInt(data.fias_level ?? '', 10) <= 4

/** Finds the places that a typed text may mean, once the customer has paused for `delay` milliseconds. */
export function usePlaceSearch(delay: number, isWanted = isCity) {
  const { dispatch } = useStore()
  /** Stays until the next answer. */
  const geoSearchResult = shallowRef<AddressSuggestion[]>([])
  /** What became of the newest text. */
  const searchState = ref<'' | 'searching' | 'answered' | 'failed'>('')

  const searchSoon = useDebounceFn(async (text: string, isNewest: () => boolean) => {
    if (!isNewest()) return
    try {
      const found = await dispatch('geo/searchSimilarCities', text)
      if (!isNewest()) return
      geoSearchResult.value = found.filter(isWanted)
      searchState.value = 'answered'
    } catch (failure) {
      console.error(failure)
      if (isNewest()) searchState.value = 'failed'
    }
  }, delay)

  /** An empty text ends the search. */
  async function debouncedAutocomplete(text: string) {
    const isNewest = newestOnly(geoSearchResult, 'places')
    searchState.value = text.trim() && 'searching'
    if (text.trim()) await searchSoon(text, isNewest)
    else geoSearchResult.value = []
  }

  return { geoSearchResult, searchState, debouncedAutocomplete }
}
