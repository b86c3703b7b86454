/*
 * Mounts product tiles, a carousel and a look slider in an opened app, and checks the text they
 * show, their pictures and where clicks lead. `openTile` lays the fields of a case over one base
 * product and reduces the tile to a line of plain text. Click tests start on `/cart`, so that
 * staying there proves that no navigation took place. Device width and permission for videos are
 * set in the store before mounting.
 */
import { openApp } from '@tests/openApp'
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import LookSlider from '@/content/builder/LookSlider.vue'
import { prepareProducts } from '@/data/products/prepareProduct'
import type { Product } from '@/data/records/product'
import ProductCarousel from './ProductCarousel.vue'
import ProductTile from './ProductTile.vue'

const product = {
  id: 1,
  name: 'Платье «Сад»',
  product_idfmc: '77',
  url_key: 'plate',
  image: '/a.jpg',
  regular_price: 5000,
} as Product

async function openTile(fields: object, props: object = {}) {
  const app = await openApp({ path: '/cart' })
  const tile = app.mount(ProductTile, { props: { uniqKey: '1', product: { ...product, ...fields }, ...props } })
  const about = tile.find('.about')
  // Each run of tags, non-breaking spaces and whitespace becomes one space, so words of
  // neighbouring elements don't run together and markup can change freely. A tile without `.about`
  // gives an empty text.
  const text = about.exists() ? about.html().replace(/(<[^>]*>|&nbsp;|\s)+/g, ' ') : ''
  return { ...app, tile, text: text.trim() }
}

// Each row has a name, product fields, tile props and the expected text. A summary of 90 reads as
// 4.50, which is 90 / 20, and a count of 2 takes the second plural form, «отзыва». With a special
// price of 4000, the regular 5000 becomes the old price.
test.for<[string, object, object, string]>([
  ['bare', {}, {}, '5 000 ₽ 77 Платье «Сад»'],
  ['rated', { rating_summary: 90, rating_count: 2 }, {}, '5 000 ₽ 77 рейтинг 4.50 2 отзыва Платье «Сад»'],
  ['rated, without reviews', { rating_summary: 90 }, {}, '5 000 ₽ 77 рейтинг 4.50 Платье «Сад»'],
  ['reduced', { special_price: 4000 }, {}, '4 000 ₽ старая цена 5 000 ₽ 77 Платье «Сад»'],
  ['reduced, old price hidden', { special_price: 4000 }, { isShowOriginalPrice: false }, '4 000 ₽ 77 Платье «Сад»'],
  ['for a time', { special_to_date: '2099-12-31 10:00:00' }, {}, '5 000 ₽ 77 Платье «Сад» до 31.12'],
  ['by instalments', { credit_price: 900 }, {}, '5 000 ₽ 77 Платье «Сад» или от 900 ₽/мес.'],
  ['without price and code', { regular_price: 0 }, { isShowProductIdfmc: false }, 'Платье «Сад»'],
  ['picture only', {}, { onlyImage: true }, ''],
])('a tile says: %s', async ([, fields, props, expected]) => {
  expect((await openTile(fields, props)).text).toBe(expected)
})

test('a click leaves the product for its page and opens it', async () => {
  const { tile, store, router } = await openTile({})
  const link = tile.get('a.name')
  expect(link.attributes('href')).toBe('/product/plate')
  // With Ctrl held, `openProduct` reports the click and returns before `preventDefault` and
  // `router.push`, so this app stays on `/cart`.
  await link.trigger('click', { ctrlKey: true })
  expect(tile.emitted('clickProductTile')).toHaveLength(1)
  expect(router.currentRoute.value.path).toBe('/cart')

  // Payloads are gathered from before the click, so the check doesn't depend on what the store
  // holds once the product page is open.
  const left: unknown[] = []
  store.subscribe(({ type, payload }) => type === 'product/product/SET_PREVIEW_PRODUCT' && left.push(payload))
  await tile.get('[data-testid=productLink]').trigger('click')
  await expect.poll(() => router.currentRoute.value.path).toBe('/product/plate')
  await expect.poll(() => left).toContainEqual(expect.objectContaining({ id: 1 }))
})

test('a tile that is no link only tells of the click', async () => {
  const { tile, store, router } = await openTile({}, { isLink: false })
  await tile.get('[data-testid=productLink]').trigger('click')
  // Lets pending promises settle first, so that a navigation or preview begun by the click would
  // be noticed.
  await flushPromises()
  expect(tile.emitted('clickProductTile')).toHaveLength(1)
  expect([tile.find('a').exists(), store.state.product.previewProduct]).toEqual([false, null])
  expect(router.currentRoute.value.path).toBe('/cart')
})

test('pictures and a video stand in the order that the product wants', async () => {
  const media = { media_gallery: [{ image: '/1.jpg' }], video: 'v.webm', videofile_actions: 'ready' }
  const { store, mount } = await openApp()
  // Set before the tiles are mounted, as both are expected to have `.play` at once.
  await store.dispatch('client-device/updRenderVideoOnSiteStatus', true)
  const firstImageOf = (is_video_cover: boolean) => {
    const shown = { ...product, ...media, is_video_cover }
    const tile = mount(ProductTile, { props: { uniqKey: '1', product: shown } })
    expect(tile.find('.play').exists()).toBe(true)
    return tile
      .findAll('.slide')
      .map(slide => slide.findAll('picture').map(picture => picture.attributes('data-testid')))
  }
  // The outer list is the slides, the inner one the test ids of their pictures: `undefined` is a
  // picture without an id, an empty list a slide without a picture. With `is_video_cover` the
  // video's still comes first instead of the gallery picture.
  expect([firstImageOf(false), firstImageOf(true)]).toEqual([
    [[undefined], []],
    [['videoStill'], []],
  ])
})

test('a carousel has arrows and bullets from six products on, and pictures for the device', async () => {
  const { store, mount } = await openApp()
  const draw = async (count: number) => {
    const products = Array.from({ length: count }, (_, id) => ({ ...product, id }))
    const collection = prepareProducts({ products, baseUrl: '', prefixUrl: '' })
    const carousel = mount(ProductCarousel, {
      props: { collection, carouselRef: 'a', title: 'Образ', isArrows: true, isPagination: true },
    })
    await flushPromises()
    // Takes the first `/width/height/` from the picture's address, such as `/348/522/`, which
    // shows the size asked for.
    const size = /\/\d+\/\d+\//.exec(carousel.get('img').attributes('src')!)![0]
    return [carousel.find('.navigation-arrows').exists(), carousel.find('.carousel-pagination').exists(), size]
  }
  // The width is set before drawing, since the size of the pictures depends on the device.
  await store.dispatch('client-device/resize', { windowWidth: 390, windowHeight: 800 })
  expect(await draw(5)).toEqual([false, false, '/348/522/'])
  await store.dispatch('client-device/resize', { windowWidth: 768, windowHeight: 800 })
  expect(await draw(6)).toEqual([true, true, '/628/942/'])
})

test('looks lead where they have a link', async () => {
  const { mount, router } = await openApp({ path: '/cart' })
  const slider = mount(LookSlider, {
    props: {
      slideFields: [
        { image: '/a.jpg', link: '/brands' },
        { image: '/b.jpg', link: '' },
      ],
    },
  })
  // The second look has an empty link and so gets no anchor.
  expect(slider.findAll('a')).toHaveLength(1)
  await slider.get('a').trigger('click')
  await expect.poll(() => router.currentRoute.value.path).toBe('/brands')
})
