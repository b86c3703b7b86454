import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { useCityPrefix } from './useCityPrefix'
import { useRedirectToCity } from './useRedirectToCity'

/** Opens an address; then the customer changes to the city of this prefix. */
async function openInCity(path: string, prefix: string | null) {
  const { store, router, mount } = await openApp({ path })
  const city = store.state.geo.availableCities.find(({ prefix_url }) => prefix_url === prefix)!
  await store.dispatch('geo/updateCurrentCity', city)
  let links!: ReturnType<typeof useCityPrefix>
  let page!: ReturnType<typeof useRedirectToCity>
  mount({
    setup() {
      links = useCityPrefix(() => ({ url_key: 'palto' }))
      page = useRedirectToCity()
      return () => null
    },
  })
  return { links, page, city, router }
}

test.for([
  ['/kazan/catalog/palto', 'spb', '/kazan'],
  ['/shops', 'spb', '/spb'],
  ['/shops', null, ''],
] as const)('links on %s for a customer who changed to %s', async ([path, prefix, expected]) => {
  const { links } = await openInCity(path, prefix)
  expect(links.pageLink('/shops')).toBe(`${expected}/shops`)
  expect(links.productLink()).toBe(`${expected}/product/palto`)
  expect(links.slugLink('/brands', 'omsk')).toBe('/omsk/brands')
  expect(links.localizedSiteLink.value).toBe(prefix ? `/${prefix}/` : '/')
})

test.for([
  ['/kazan/catalog/brendy/palto/brend-nord/razmer-44?page=2', null, '/catalog/brendy/palto'],
  ['/catalog', 'spb', '/spb/catalog'],
  ['/catalog/all-actions/sale', 'spb', '/spb/catalog/all-actions/sale'],
  ['/kazan/shops?studio=1', 'spb', '/spb/shops?studio=1'],
  ['/guarantee', 'spb', '/spb/guarantee'],
  ['/kazan/', null, '/'],
  ['/', 'spb', '/spb/'],
  ['/cart?coupon=A', 'spb', '/cart?coupon=A'],
] as const)('%s in the city %s is %s', async ([path, prefix, expected]) => {
  const { page, city, router } = await openInCity(path, prefix)
  await page.redirectToCity(city)
  expect(router.currentRoute.value.fullPath).toBe(expected)
})
