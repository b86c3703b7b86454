/*
 * Opens the home page while the audiences and the cities both fail to load, and uses the retry
 * button twice: once in vain, once after the storefront has recovered.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import RootComponent from '@/app/RootComponent.vue'

test('a newcomer without a choice of audiences can ask for it, and for the cities, until they come', async () => {
  const path = '/elastic/segments/variant-list'
  const faults = [path, '/es/cities'].map(path => ({ path, do: 'fail' as const }))
  const { mount, storefront, store } = await openApp({ path: '/', faults })
  const page = mount(RootComponent)
  const isThere = (selector: string) => expect.poll(() => page.find(selector).exists()).toBe(true)
  const tryAgain = () => page.get('[data-testid=loadFailure] button').trigger('click')
  await isThere('[data-testid=loadFailure] button')
  // The page may have asked more than once by now, so the test compares with this count and not
  // with a fixed number.
  const before = (await storefront.getCalls(path)).length
  await tryAgain()
  await expect.poll(async () => (await storefront.getCalls(path)).length).toBeGreaterThan(before)
  // Waits until the failed retry is over, so that the next click doesn't meet a busy button.
  await isThere('[data-testid=loadFailure] button:not([aria-busy])')

  await storefront.reset()
  await tryAgain()
  await isThere('.variant-tile')
  expect(store.state.geo.availableCities.length).toBeGreaterThan(0)
})
