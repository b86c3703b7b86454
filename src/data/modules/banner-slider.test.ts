/*
 * Checks both banner actions against a test storefront: how many requests reach it, and which
 * failures reach the caller.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'

const path = '/elastic/banner-slider/load-banners'

test('a slider is asked for until its banners are there', async () => {
  const { store, storefront } = await openApp()
  const banner = { id: 1, banner_id: 1, image: 'a.jpg', mobile_image: 'b.jpg', buttons: {} }
  for (const items of [[], [banner]]) {
    await storefront.addFault({ path, do: 'fail', status: 200, body: { result: { items } }, times: 1 })
  }
  // Three dispatches make two requests: the empty answer isn't kept, the banner is, and the third
  // dispatch finds it in the store.
  for (const _ of 'abc') await store.dispatch('banner-slider/fetchBannersBySliderId', 7)
  expect(store.getters['banner-slider/getBannersBySliderId'](7)).toEqual([banner])
  expect(await storefront.getCalls(path)).toHaveLength(2)
})

test('only who wants a slider hears of a failure', async () => {
  const { store, storefront } = await openApp({ faults: [{ path, do: 'fail' }] })
  await expect(store.dispatch('banner-slider/fetchBannersBySliderId', 7)).rejects.toThrow()
  expect(await store.dispatch('banner-slider/loadBanners', { key: 'banner_id', values: [1, 2] })).toEqual([])
  // The swallowed failure is logged too; polling allows for logs that arrive late.
  await expect.poll(storefront.getLogs).toHaveLength(2)
})
