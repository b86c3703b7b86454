import { useDebounceFn } from '@vueuse/core'
import { computed, ref, watch } from 'vue'
import { newestOnly } from '@/core/newestOnly'
import { type ServerCity, toCity } from '@/data/modules/geo'
import { notify } from '@/data/notify'
import type { AddressSuggestion, City, Coordinates } from '@/data/records/city'
import { useStore } from '@/data/store'
import { GeolocationClient } from '@/native/GeolocationClient'
import { sleepingParts, wakeMainPart } from '@/ui/whenNear'
import { useRedirectToCity } from './useRedirectToCity'

/** A city or something larger; streets and houses have higher levels. */
const isPlace = ({ data }: AddressSuggestion) => !!data?.city && Number.parseInt(data.fias_level ?? '', 10) <= 4

/** Chooses the customer's city: from the list, by its name or by the device's position. */
export function useCityChooser() {
  const { state, getters, dispatch } = useStore()
  const { redirectToCity } = useRedirectToCity()
  const geoSearch = ref('')
  const geoSearchResult = ref<AddressSuggestion[]>([])

  const availableCities = computed(() => getters['geo/getAvailableCities'])
  const getCurrentCity = computed(() => getters['geo/getCurrentCity'])
  const isSelectedCity = ({ entity_id }: City) => entity_id === getCurrentCity.value.entity_id

  async function autocomplete(text: string) {
    const isNewest = newestOnly(geoSearchResult, 'cities')
    try {
      const found = text.trim() ? await dispatch('geo/searchSimilarCities', text) : []
      if (isNewest()) geoSearchResult.value = found.filter(isPlace)
    } catch (error) {
      console.error(error)
    }
  }
  const debouncedAutocomplete = useDebounceFn(autocomplete, 450)
  watch(geoSearch, debouncedAutocomplete)

  async function onUpdateCurrentCityByUser(city: ServerCity) {
    await wakeMainPart(...sleepingParts)
    await dispatch('geo/updateResolvedCityByUserStatus', true)
    await dispatch('geo/updateCurrentCity', city)
    if (state.user.token) dispatch('user/bindClientToCity').catch(() => {}) // it reports its failures itself
    if (geoSearchResult.value.length) geoSearch.value = ''
  }
  const selectCity = (city: ServerCity) => onUpdateCurrentCityByUser(toCity(city))
  /** The shop may not serve the place itself: then it is the nearest city that counts. */
  const selectByName = async (name: string) =>
    onUpdateCurrentCityByUser(await dispatch('geo/fetchNearestCityByCityName', name))
  const selectByGeoSearch = ({ data }: AddressSuggestion) => selectByName(data?.city ?? '')

  async function updateCurrentCityByPosition({ lat, lon }: Coordinates) {
    if (!lat || !lon) throw new Error('Incorrect positions')
    const city = await dispatch('geo/fetchNearestCityByPosition', { lat, lon })
    if (!city) throw new Error('No nearest city')
    await onUpdateCurrentCityByUser(city)
  }
  const fetchCurrentPosition = async () => updateCurrentCityByPosition(await GeolocationClient.getCurrentPosition())

  /** Opens the same page in the city that `select` chooses; if it finds none, the customer hears of it. */
  async function moveToCity(select: () => Promise<void>): Promise<boolean> {
    try {
      await select()
    } catch {
      await notify(
        'error',
        'Ошибка при определении города. Выберите из списка в ручную.',
        'Хедер :: Ошибка автоопределения города',
      )
      return false
    }
    await redirectToCity(getCurrentCity.value)
    return true
  }

  return {
    geoSearch,
    geoSearchResult,
    availableCities,
    getCurrentCity,
    isSelectedCity,
    debouncedAutocomplete,
    onUpdateCurrentCityByUser,
    selectCity,
    selectByName,
    selectByGeoSearch,
    updateCurrentCityByPosition,
    fetchCurrentPosition,
    moveToCity,
  }
}
