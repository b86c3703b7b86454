/*
 * Mounts the catalogue page in an app with its own store and checks both what it shows and what it
 * asks of `/es/catalog`. One test follows a phone through groups, tabs and a failed request; the
 * other checks a wide window. The expected requests show how window width and audience reach the
 * question.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import Catalog from './Catalog.vue'

/**
 * Width and audience have to be in the store before the page is mounted, because its first request
 * is made from them.
 */
async function openCatalog(windowWidth: number, variant = '') {
  const app = await openApp({ path: '/kazan/brands' })
  await app.store.dispatch('client-device/resize', { windowWidth, windowHeight: 800 })
  app.store.commit('homepage//HOMEPAGE_SET_VARIANT', variant)
  return { ...app, questions: async () => (await app.storefront.getCalls('/es/catalog')).map(({ body }) => body) }
}

test('on a phone a group opens in place, and a tab that did not load can be tried again', async () => {
  const { mount, questions, storefront, store } = await openCatalog(390, 'empty')
  const page = mount(Catalog)
  await expect.poll(() => page.findAll('button.tile').length).toBe(3)
  expect(page.get('a.tile').attributes('href')).toBe('/kazan/catalog/novinki')
  await page.get('button.tile').trigger('click')
  await expect.poll(() => page.find('.rows [href="/kazan/catalog/zhenskaya-odezhda/palto"]').exists()).toBe(true)
  await page.get('button.back').trigger('click')
  await expect.poll(() => page.findAll('button.tile').length).toBe(3)

  // The fault lasts for one request, so pressing the tab fails and the button in the failure
  // message succeeds.
  await storefront.addFault({ path: '/es/catalog', do: 'fail', times: 1 })
  await page.findAll('.tabs button')[1]!.trigger('click')
  await expect.poll(() => page.find('[data-testid=loadFailure]').exists()).toBe(true)
  await page.get('[data-testid=loadFailure] button').trigger('click')
  await expect.poll(() => page.findAll('.tile').length).toBe(4)
  // The first load has no chosen tab: `empty` becomes the label `female`, and the id is blank. A
  // pressed tab sends its id without a label. 102 is there twice because the failed request counts
  // too; opening a group and going back sends nothing.
  expect(await questions()).toEqual([
    { label: 'female', level: 1, id: '', type: 'mobile' },
    { level: 1, id: 102, type: 'mobile' },
    { level: 1, id: 102, type: 'mobile' },
  ])
  // The store outlives the page, which gives up its active tab as it unmounts.
  page.unmount()
  await expect.poll(() => store.state.category.catalog.activeTabId).toBeNull()
})

test('a wide window shows groups with their categories, for the audience of the home page', async () => {
  const { mount, questions } = await openCatalog(1440, 'male')
  const page = mount(Catalog)
  await expect.poll(() => page.findAll('h2').map(title => title.text())).toEqual(['Одежда', 'Обувь'])
  expect(page.get('[aria-pressed=true]').text()).toBe('Мужчины')
  expect(await questions()).toEqual([{ label: 'male', level: 1, id: '', type: 'desktop' }])
})
