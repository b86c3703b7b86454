/*
 * Checks how content blocks and pages are loaded, cleaned up, stored and shown. Where a case needs
 * certain content, it puts a ready body in place of the storefront's answer, dispatches an action
 * and looks at the result or the store. The last two cases turn to order and failure: a late
 * answer must not replace the current page, and an error inside a successful response must reject.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'

test('a block is kept as it came, and filled in for each reader', async () => {
  const content = '{{price}} и ещё раз {{price}}, {{city}}'
  const { store, storefront } = await openApp()
  // With status 200 the fault is an ordinary answer that has the given body.
  await storefront.addFault({ path: '/es/cms-block', do: 'fail', status: 200, body: { result: { id: 5, content } } })
  const read = async (price: string) => {
    const replacedBlock = [
      { key: 'price', value: price },
      { key: 'city', value: 'Казань' },
    ]
    return (await store.dispatch('cmsBlock/single', { value: 'job_about', replacedBlock }))?.content
  }
  // In a replacement string of String.replace, $& would mean the matched text; here it has to come
  // out as typed. Only the first {{price}} is filled in, the second stays.
  expect(await read('$& 100')).toBe('$& 100 и ещё раз {{price}}, Казань')
  expect(await read('200')).toBe('200 и ещё раз {{price}}, Казань')
  // The stored block still has its placeholders, which is why the second reader could get 200.
  expect(store.getters['cmsBlock/getJobAbout']).toBe(content)
})

test('a block that was taken down is an empty one, and names of pages are plain text', async () => {
  const { store, storefront } = await openApp()
  await storefront.addFault({ path: '/es/cms-block', do: 'fail', status: 200, body: { result: null } })
  await store.dispatch('cmsBlock/single', { value: 'footer_social_pwa' })
  expect(store.getters['cmsBlock/getFooterSocial']).toBe('')

  // Entities are decoded in the title but not in the content, which is HTML; a null meta title
  // becomes an empty string.
  const result = { title: 'Пальто &amp;&nbsp;плащи', content: '<p>&amp;</p>', meta_title: null }
  await storefront.addFault({ path: '/es/cms-page', do: 'fail', status: 200, body: { result } })
  const page = await store.dispatch('cmsPage/single', { value: 'coats' })
  expect(page).toMatchObject({ title: 'Пальто &\u00a0плащи', content: '<p>&amp;</p>', meta_title: '' })
})

test('the frame reads its blocks from the store', async () => {
  const { store } = await openApp()
  expect(store.getters['cmsBlock/getHeaderBlock']).toEqual({})
  await store.dispatch('cmsBlock/single', { value: 'vl_header' })
  expect(store.getters['cmsBlock/getHeaderBlock'].links).not.toHaveLength(0)
})

// Of the three links only the one with both a name and a value is left, its name decoded; null
// links and broken JSON both give an empty list.
test.for([
  [{ links: [null, { name: 'A&amp;B', value: '/' }, { value: '/shops' }] }, [{ name: 'A&B', value: '/' }]],
  [{ links: null }, []],
  ['{"links": [}', []],
] as const)('of the header links in %j those that can be shown are left', async ([written, links]) => {
  const { store, storefront } = await openApp()
  const content = typeof written === 'string' ? written : JSON.stringify(written)
  await storefront.addFault({ path: '/es/cms-block', do: 'fail', status: 200, body: { result: { id: 5, content } } })
  await store.dispatch('cmsBlock/single', { value: 'vl_header' })
  expect(store.getters['cmsBlock/getHeaderBlock']).toEqual({ links })
})

test('only the page asked for last becomes the current one', async () => {
  const { store, storefront } = await openApp()
  // The delay makes the home page arrive after the page that was asked for later.
  await storefront.addFault({ path: '/es/cms-page/identifier/home', do: 'delay', ms: 50 })
  const late = store.dispatch('cmsPage/single', { value: 'home' })
  const shown = await store.dispatch('cmsPage/single', { value: 'cookies-policy' })
  await late
  expect(store.state.cmsPage.current).toEqual(shown)

  await store.dispatch('cmsPage/single', { value: 'home', setCurrent: false })
  expect(store.state.cmsPage.current).toEqual(shown)
  // The last call for home was answered from the store: the late page had been stored, though not
  // shown.
  expect(await storefront.getCalls('/es/cms-page')).toHaveLength(2)

  const missing = store.dispatch('cmsPage/single', { value: 'no-such-page' })
  await expect(missing).rejects.toThrow('CMS page not found')
  // The failed load, being the newest, clears the current page.
  expect(store.state.cmsPage.current).toBeNull()
})

test('an error that comes with status 200 is a failure, not content, nor a missing page', async () => {
  const { store, storefront } = await openApp()
  const body = { result: { error: 'Индекс недоступен' } }
  // One short path has to cover the requests of all five actions below.
  await storefront.addFault({ path: '/e', do: 'fail', status: 200, body })
  const { dispatch } = store
  const asked = [
    () => dispatch('cmsPage/single', { value: 'about-pwa' }),
    () => dispatch('cmsBlock/single', { value: 'job_about' }),
    () => dispatch('search/fetchSearchLightInfo', { searchText: 'пальто', size: 4 }),
    () => dispatch('product/fetchOriginalProduct', { url_key: 'sample-plain' }),
    () => dispatch('category/fetchCurrentCategoryPage', { urlPath: 'zhenskaya-odezhda' }),
  ]
  for (const ask of asked) await expect(ask()).rejects.toThrow('Индекс недоступен')
  // The error is thrown before the page is added to the store.
  expect(store.state.cmsPage.items).not.toHaveProperty('about-pwa')
})
