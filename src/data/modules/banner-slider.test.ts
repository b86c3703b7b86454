import { expect, test } from 'vitest'
import { openShop } from '../../../tests/openShop'

const path = '/elastic/banner-slider/load-banners'

test('a slider is asked for until its banners are there', async () => {
  const { store, shop } = await openShop()
  const banner = { id: 1, banner_id: 1, image: 'a.jpg', mobile_image: 'b.jpg' }
  for (const items of [[], [banner]]) {
    await shop.addFault({ path, do: 'fail', status: 200, body: { result: { items } }, times: 1 })
  }
  for (const _ of 'abc') await store.dispatch('banner-slider/fetchBannersBySliderId', 7)
  expect(store.getters['banner-slider/getBannersBySliderId'](7)).toEqual([banner])
  expect(await shop.getCalls(path)).toHaveLength(2)
})

test('only who wants a slider hears of a failure', async () => {
  const { store, shop } = await openShop({ faults: [{ path, do: 'fail' }] })
  await expect(store.dispatch('banner-slider/fetchBannersBySliderId', 7)).rejects.toThrow()
  expect(await store.dispatch('banner-slider/loadBanners', { key: 'banner_id', values: [1, 2] })).toEqual([])
  await expect.poll(shop.getLogs).toHaveLength(2)
})
