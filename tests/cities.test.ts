/*
 * Checks that each page carries the city it was asked for, and that a newcomer can confirm the
 * city found for them. The first test needs no browser page: it fetches fifty pages at once and
 * reads the state embedded in their HTML. The second gives a browser a position and presses the
 * button while scripts are slow to arrive.
 */
import { expect, inject } from 'vitest'
import { makeOld, test } from './browserTest'

test('pages of two cities that are drawn at the same moment do not mix', async () => {
  const cities = ['kazan', 'spb']
  const pages = await Promise.all(
    Array.from({ length: 50 }, async (_, index) => {
      // Even indexes ask for kazan and odd ones for spb, so requests for both cities are under way
      // together.
      const city = cities[index % 2]
      const html = await (await fetch(`${inject('siteUrl')}/${city}/brands`)).text()
      const state = JSON.parse(/__INITIAL_STATE__=(.*?)<\/script>/.exec(html)![1]!)
      return [city, state.isRendered, state.geo.currentCity.prefix_url]
    }),
  )
  expect(pages).toEqual(pages.map(([city]) => [city, true, city]))
})

// The code that shows the listing loads with the first press. By then, the page has to be as the server drew it.
test('a newcomer answers the question for their city first of all, in old browsers too', async ({ openPage }) => {
  const page = await openPage('/catalog/zhenskaya-odezhda/platya', {
    savesData: true,
    geolocation: { latitude: 55.79, longitude: 49.12 },
    permissions: ['geolocation'],
    prepare: makeOld,
  })
  const yes = page.getByTestId('cityConfirmButton')
  await yes.waitFor()
  // Set only once the button is there, so it slows just the scripts that are requested from now
  // on.
  await page.route('**/assets/*.js', async route => {
    await new Promise(resolve => setTimeout(resolve, 500))
    await route.continue()
  })
  await yes.press('Enter')
  await page.waitForURL('**/kazan/catalog/zhenskaya-odezhda/platya')
})
