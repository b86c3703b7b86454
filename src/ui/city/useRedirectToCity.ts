import { computed } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import type { City } from '@/core/City'
import { getAttributesByFilterName } from '@/data/modules/category/getAttributesByFilterName'
import { useCityPrefix } from './useCityPrefix'

type CityPrefix = Pick<City, 'prefix_url'>

/** Moves the customer to the same page of another city. Make that city the current one first. */
export function useRedirectToCity() {
  const router = useRouter()
  const route = useRoute()
  const { cityPrefix } = useCityPrefix()

  const isCatalog = computed(() => route.path.includes('/catalog/'))
  /** The route's path without its city. */
  const path = computed(() => {
    const isPrefixed = cityPrefix.value && `${route.path}/`.startsWith(`${cityPrefix.value}/`)
    return (isPrefixed ? route.path.slice(cityPrefix.value.length) : route.path).replace('//', '/') || '/'
  })

  /** The category without its filters: another city may have nothing that fits them. */
  function correctSlug() {
    const filters = getAttributesByFilterName()
    const isFilter = (segment: string) => Object.hasOwn(filters, segment.split('-')[0]!)
    return String(route.params.slug)
      .split('/')
      .filter(segment => !isFilter(segment))
      .join('/')
  }

  const inCity = ({ prefix_url }: CityPrefix, target: string) => (prefix_url ? `/${prefix_url}${target}` : target)
  const createDefaultRouteParams = (city: CityPrefix) => ({ path: inCity(city, path.value), query: route.query })
  const createCatalogRouteParams = (city: CityPrefix) => ({ path: inCity(city, `/catalog/${correctSlug()}`) })
  const createRouteParams = (city: CityPrefix) =>
    isCatalog.value && route.params.slug ? createCatalogRouteParams(city) : createDefaultRouteParams(city)

  async function redirectToCity(city: CityPrefix) {
    const target = String(route.name).includes('home') ? { path: inCity(city, '/') } : createRouteParams(city)
    const { name, fullPath } = router.resolve(target)
    // Cart, checkout and account are the same in every city: behind a prefix there is no such page.
    if (name !== route.name) return
    try {
      // `force`, since the router takes a page and its alias in another city for the same place. Back in the city of
      // this page, `replace` only stops a move that is still under way.
      await router.replace({ ...target, force: fullPath !== route.fullPath })
    } catch (error) {
      console.error(error)
    }
  }

  return {
    isCatalog,
    path,
    correctSlug,
    createDefaultRouteParams,
    createCatalogRouteParams,
    createRouteParams,
    redirectToCity,
  }
}
