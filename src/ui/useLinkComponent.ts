import { RouterLink } from 'vue-router'
import { useCityPrefix } from './city/useCityPrefix'

/** What an address from the back office leads to: a page of the shop, in the current city, or another site. */
export function useLinkComponent() {
  const { getAvailableCities, slugLink } = useCityPrefix()

  const isUnboundDomain = (address = '') => address.startsWith('http')
  const hasCity = (address: string) =>
    getAvailableCities.value.some(({ prefix_url }) => prefix_url && address.startsWith(`/${prefix_url}/`))
  const localizeUrl = (address = '') =>
    /\/catalog|\/product/.test(address) && !hasCity(address) ? slugLink(address) : address

  /** The element to draw, with its link. */
  function getLinkComponent(address = '') {
    if (isUnboundDomain(address)) return { component: 'a', link: { href: address } }
    const to = localizeUrl(address)
    return to ? { component: RouterLink, link: { to } } : { component: 'div' }
  }
  return { isUnboundDomain, localizeUrl, getLinkComponent }
}
