import { expect, inject, test } from 'vitest'

test('pages of two cities that are drawn at the same moment do not mix', async () => {
  const cities = ['kazan', 'spb']
  const pages = await Promise.all(
    Array.from({ length: 50 }, async (_, index) => {
      const city = cities[index % 2]
      const html = await (await fetch(`${inject('siteUrl')}/${city}/brands`)).text()
      const state = JSON.parse(/__INITIAL_STATE__=(.*?)<\/script>/.exec(html)![1]!)
      return [city, state.isRendered, state.geo.currentCity.prefix_url]
    }),
  )
  expect(pages).toEqual(pages.map(([city]) => [city, true, city]))
})
