import { computed } from 'vue'
import { useRoute } from 'vue-router'
import { useStore } from '@/data/store'

/** What a product's link is made of. */
interface LinkedProduct {
  url_key?: string
}

/**
 * Links keep the city of the page that is shown; on a page without a city's prefix they lead to the current city.
 * `product` is the one that the component shows, if any.
 */
export function useCityPrefix(product?: () => LinkedProduct | null | undefined) {
  const { getters } = useStore()
  const route = useRoute()

  const prefixUrl = computed(() => getters['geo/getPrefixUrl'])
  const getCurrentCity = computed(() => getters['geo/getCurrentCity'])
  const getAvailableCities = computed(() => getters['geo/getAvailableCities'])
  const getRoutePrefix = computed(() => {
    const segment = route.path.split('/')[1]
    const city = segment && getAvailableCities.value.find(({ prefix_url }) => prefix_url === segment)
    return city ? segment : prefixUrl.value
  })
  const cityPrefix = computed(() => (getRoutePrefix.value ? `/${getRoutePrefix.value}` : ''))
  /** The current city's home page, whatever page is shown. */
  const localizedSiteLink = computed(() => (prefixUrl.value ? `/${prefixUrl.value}/` : '/'))

  const getProductCityUrl = ({ url_key }: LinkedProduct) => `${cityPrefix.value}/product/${url_key}`
  const productCityUrl = computed(() => {
    const shown = product?.()
    return shown?.url_key ? getProductCityUrl(shown) : undefined
  })

  return {
    prefixUrl,
    getCurrentCity,
    getAvailableCities,
    getRoutePrefix,
    cityPrefix,
    localizedSiteLink,
    productCityUrl,
    getProductCityUrl,
    productLink: () => productCityUrl.value,
    slugLink: (path: string, prefix?: string) => (prefix ? `/${prefix}` : cityPrefix.value) + path,
    /** Editors also write "/palto " or "/catalog/palto". */
    categoryLink: (slug: string) => `${cityPrefix.value}/catalog/${slug.trim().replace(/^\/?(catalog(\/|$))?/, '')}`,
    brandsLink: (slug: string) => `${cityPrefix.value}/brands/${slug}`,
    pageLink: (path: string) => cityPrefix.value + path,
  }
}
