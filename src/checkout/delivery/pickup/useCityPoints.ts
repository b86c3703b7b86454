/*
 * Loads the pickup points of the city chosen in the checkout state, at once and again when that
 * city changes, and narrows them by carrier type and street. A load only dispatches: the list is
 * read back from pickupPointsByCity under the current city title, so the computed values follow
 * the store. A picked address suggestion sets the street and the city, and a different city then
 * starts the next load through the watcher.
 */
import { computed, ref, watch } from 'vue'
import { perfMarkEnd } from '@/analytics/trackers'
import { newestOnly } from '@/core/newestOnly'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import type { AddressSuggestion } from '@/data/records/address'
import type { PickupPoint } from '@/data/records/checkout'
import { useStore } from '@/data/store'
import { getCityCenter } from '@/ui/map/getCityCenter'
import { notifyOfFailure } from '../../notifyOfFailure'
import { availableMethods, type CarrierType, checkAddressConformity, isOfType } from './pickupPoints'

type Position = [latitude: number, longitude: number]
/**
 * One shared array for a city without an entry, so that pickupAddressList keeps its identity while
 * it stays empty.
 */
const noPoints: PickupPoint[] = []

/** The pickup points of the chosen city, and the filters that the customer has set for them. */
export function useCityPoints() {
  const store = useStore()
  const { state, getters, dispatch } = store
  const checkout = checkoutOf(state)

  /** The points are loading. */
  const isMapUpdating = ref(false)
  const isFailed = ref(false)
  const hidden = ref<CarrierType[]>([])
  const currentStreet = ref('')
  /** The city that the list has last named. */
  const cityName = ref('')

  const cityTitleName = computed(() => cityName.value || checkout.pickupChosenCity || getters['geo/getCityTitle'])
  const pickupAddressList = computed(() => checkout.pickupPointsByCity?.[cityTitleName.value] ?? noPoints)
  // An empty street means no street filter; a point that belongs to a hidden type drops out in
  // either case.
  const addresses = computed(() =>
    pickupAddressList.value.filter(
      point =>
        !hidden.value.some(type => isOfType(point, type)) &&
        (!currentStreet.value || checkAddressConformity(point, currentStreet.value)),
    ),
  )
  // Built from the unfiltered list, so a type that is hidden keeps its filter and can be switched
  // on again.
  const availableFilterList = computed(() =>
    availableMethods.filter(type => pickupAddressList.value.some(point => isOfType(point, type))),
  )
  function updateFilter(type: CarrierType) {
    hidden.value = hidden.value.includes(type) ? hidden.value.filter(other => other !== type) : [...hidden.value, type]
  }

  /** Where the map begins if there are no points. */
  const chosenCityCenter = computed((): Position => {
    const { pickupChosenCityCoordinates: coordinates } = checkout
    // A suggestion with latitude "55.7" and no longitude yields [55.7], which is no position; the
    // map then begins at the centre of the current city.
    if (coordinates.length === 2) return coordinates as Position
    return getCityCenter(getters['geo/getAvailableCities'], getters['geo/getCurrentCity'].title)
  })

  async function updatePickupPointsList() {
    const isNewest = newestOnly(hidden, 'points')
    isMapUpdating.value = true
    isFailed.value = false
    try {
      await dispatch('vl-checkout/loadPickupPointsInfo', { city: checkout.pickupChosenCity })
    } catch (failure) {
      // Once a newer load has begun, an older one must not mark it as failed, nor end its loading
      // state below.
      if (isNewest()) isFailed.value = true
      notifyOfFailure(store, failure, 'Чекаут :: Блок самовывоза :: Ошибка загрузки точек самовывоза')
    } finally {
      if (isNewest()) isMapUpdating.value = false
    }
    perfMarkEnd({ key: 'pvzMapLoaded' })
  }
  updatePickupPointsList()
  // The city changes with the customer's own, and when the search below finds a place in another one.
  watch(() => checkout.pickupChosenCity, updatePickupPointsList)
  watch(
    () => state.geo.currentCity,
    () => {
      // The street belongs to the former city and would filter out the points of the new one.
      currentStreet.value = ''
    },
  )

  /** Shows the points of that street, or of another city. */
  async function preselectAutocomplete({ data }: AddressSuggestion) {
    if (isMapUpdating.value || !data) return
    const coordinates = [data.geo_lat, data.geo_lon].map(text => Number.parseFloat(text ?? '')).filter(Number.isFinite)
    currentStreet.value = data.street ?? ''
    // Without a city or settlement in the suggestion the chosen city stays, and only the street
    // filter changes.
    const city = data.city || data.settlement || checkout.pickupChosenCity
    await dispatch('vl-checkout/setChosenCity', { city, coordinates })
  }

  return {
    isMapUpdating,
    isFailed,
    hidden,
    currentStreet,
    cityName,
    cityTitleName,
    addresses,
    availableFilterList,
    updateFilter,
    chosenCityCenter,
    updatePickupPointsList,
    preselectAutocomplete,
  }
}
