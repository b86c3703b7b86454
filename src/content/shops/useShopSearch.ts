/*
 * Narrows the store's shops in two steps: `shops` applies city, station, words and studio, then
 * `shopsInView` keeps those that the map shows. The station list is drawn from the second result,
 * so it follows the map and the other filters.
 */
import { computed, ref } from 'vue'
import { useRoute } from 'vue-router'
import { useStore } from '@/data/store'
import { getCityCenter } from '@/ui/map/getCityCenter'
import { useIsMounted } from '@/ui/useIsMounted'
import { filterShops, stationsOf } from './filterShops'

/** The shops that the map and the panel beside it show. */
export function useShopSearch() {
  const { state, getters } = useStore()
  const route = useRoute()
  const { isMounted } = useIsMounted()

  /** Whether there are fields to filter by: only on the page of all shops. */
  const isFull = computed(() => String(route.name).includes('shops'))
  const chosenCity = ref('')
  const station = ref('')
  /** Without a map, all shops count as in view. */
  const hasMap = ref(false)

  const cityTitle = computed(() => chosenCity.value || state.geo.currentCity.title)
  // If titles repeat, the last city wins. An unknown title gives the id 0 below, for which
  // `filterShops` returns nothing.
  const city = computed(() => getters['geo/getAvailableCities'].findLast(({ title }) => title === cityTitle.value))
  const center = computed(() => getCityCenter(getters['geo/getAvailableCities'], cityTitle.value))
  const shops = computed(() =>
    filterShops(state.shoppingCenters!.shoppingCenters, {
      cityId: city.value?.entity_id ?? 0,
      station: station.value,
      words: isFull.value ? state.ui.searchMap.searchText : '',
      withStudio: state.ui.searchMap.withStudio,
    }),
  )
  const shopsInView = computed(() => {
    // Empty until mounted, so the stations are empty until then too.
    if (!isMounted.value) return []
    const inView = getters['ui/getVisiblePointListMap']
    return shops.value.filter(({ source_code }) => !hasMap.value || inView[source_code])
  })
  const stations = computed(() => stationsOf(shopsInView.value, cityTitle.value))

  function updateSearchCity(title: string) {
    // A station kept from the former city would go on filtering the new one's shops, often down to
    // none.
    station.value = ''
    chosenCity.value = title
  }
  return {
    isFull,
    chosenCity,
    cityTitle,
    center,
    station,
    stations,
    isMounted,
    shops,
    shopsInView,
    hasMap,
    updateSearchCity,
  }
}
