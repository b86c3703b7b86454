import { ref, shallowRef, watch } from 'vue'
import type { City } from '@/core/City'
import { newestOnly } from '@/core/newestOnly'
import { notify } from '@/data/notify'
import type { AddressSuggestion } from '@/data/records/address'
import { useStore } from '@/data/store'
import { GeolocationClient } from '@/native/GeolocationClient'
import { wakeAll } from '@/ui/sleepingBlocks'
import { usePlaceSearch } from './usePlaceSearch'
import { useRedirectToCity } from './useRedirectToCity'

const choice = "the customer's city"

/** Chooses the customer's city: from the list, by its name or by the device's position. */
export function useCityChooser() {
  const { state, getters, commit, dispatch } = useStore()
  const { redirectToCity } = useRedirectToCity()
  const geoSearch = ref('')
  const { geoSearchResult, debouncedAutocomplete } = usePlaceSearch(450)
  watch(geoSearch, debouncedAutocomplete)
  /** What was pressed, while its city is looked up. */
  const sought = shallowRef<unknown>()

  /** Gives whether the city is the customer's now: they may have chosen another one meanwhile, or none. */
  async function choose(find: () => Promise<City | null>): Promise<boolean> {
    const isNewest = newestOnly(state, choice)
    try {
      const city = await find()
      if (!city) throw new Error('No nearest city')
      await wakeAll()
      if (!isNewest()) return false
      commit('geo/UPDATE_RESOLVED_CITY_BY_USER_STATUS', true)
      commit('geo/UPDATE_CURRENT_CITY', city)
    } catch (failure) {
      if (isNewest()) throw failure
      return false
    }
    if (state.user.token) dispatch('user/bindClientToCity')
    if (geoSearchResult.value.length) geoSearch.value = ''
    return true
  }
  const selectCity = (city: City) => choose(async () => city)
  /** The shop may not serve the place itself: then it is the nearest city that counts. */
  const selectByName = (name: string) => choose(() => dispatch('geo/fetchNearestCityByCityName', name))
  const selectByGeoSearch = ({ data }: AddressSuggestion) => selectByName(data?.city ?? '')
  const fetchCurrentPosition = () =>
    choose(async () => {
      const { lat, lon } = await GeolocationClient.getCurrentPosition()
      if (!lat || !lon) throw new Error('Incorrect positions')
      return dispatch('geo/fetchNearestCityByPosition', { lat, lon })
    })
  /** Drops a city that is still being looked up. */
  function giveUp() {
    newestOnly(state, choice)
    sought.value = undefined
  }

  /**
   * Gives whether `select` has chosen a city; the same page then opens there. If it finds none, the customer is told.
   * `pressed` looks busy meanwhile.
   */
  async function moveToCity(select: () => Promise<boolean>, pressed?: unknown): Promise<boolean> {
    sought.value = pressed
    try {
      if (!(await select())) return false
    } catch {
      await notify(
        'error',
        'Ошибка при определении города. Выберите из списка в ручную.',
        'Хедер :: Ошибка автоопределения города',
      )
      return false
    } finally {
      if (sought.value === pressed) sought.value = undefined
    }
    void redirectToCity(getters['geo/getCurrentCity'])
    return true
  }

  return {
    geoSearch,
    geoSearchResult,
    sought,
    debouncedAutocomplete,
    selectCity,
    selectByName,
    selectByGeoSearch,
    fetchCurrentPosition,
    giveUp,
    moveToCity,
  }
}
