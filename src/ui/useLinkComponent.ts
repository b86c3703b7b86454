import { RouterLink } from 'vue-router'
import { useCityPrefix } from './city/useCityPrefix'
import { editorsAddress, isShopPage } from './content/editorsAddress'

/** What an address from the back office leads to: a page of the shop, in the current city, or something else. */
export function useLinkComponent() {
  const { getAvailableCities, slugLink } = useCityPrefix()

  const hasCity = (address: string) =>
    getAvailableCities.value.some(({ prefix_url }) => prefix_url && address.startsWith(`/${prefix_url}/`))
  const localizeUrl = (address = '') =>
    /\/catalog|\/product/.test(address) && !hasCity(address) ? slugLink(address) : address

  /** The element to draw, with its link. */
  function getLinkComponent(written?: string) {
    const address = editorsAddress(written)
    if (isShopPage(address)) return { component: RouterLink, link: { to: localizeUrl(address) } }
    return address ? { component: 'a', link: { href: address } } : { component: 'div' }
  }
  return { localizeUrl, getLinkComponent }
}
