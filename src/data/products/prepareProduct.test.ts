/*
 * Checks in one table what is derived from a product: links, prices, dates, labels, sizes,
 * pictures, video, alt texts and the id that a click reports. Each row has a name, a function that
 * reads the value and the value expected. The functions run only inside the test, after a store
 * has been made, because some of the code under test reads the store. Rows lay their own fields
 * over one small product, so each shows just what its case depends on.
 */
import { createTestStore } from '@tests/createTestStore'
import { expect, test } from 'vitest'
import { buildProductAlt, buildProductAltCollection, getDefaultAlt } from '@/catalog/tiles/productAlt'
import { productForAnalytics } from '@/catalog/tiles/productForAnalytics'
import type { ConfigurableChild, Product } from '../records/product'
import { getProductGallery, getVideoGalleryEntry } from './getProductGallery'
import { getSortedAvailableSizes } from './getSortedAvailableSizes'
import { prepareProduct } from './prepareProduct'

/**
 * Has no price, stock, sizes or gallery: rows about missing data use it as it is, the others add
 * what they need.
 */
const dress = { id: 1, name: 'Платье', product_idfmc: '77', url_key: 'plate', image: '/a.jpg' } as Product
/**
 * The time is fixed at the last second of the year in Moscow, so the rows about dates depend
 * neither on the clock nor on the time zone of the machine.
 */
const prepare = (fields: object, prefixUrl = '') =>
  prepareProduct({
    product: { ...dress, ...fields },
    baseUrl: 'https://shop.ru',
    prefixUrl,
    currentTimeStamp: Date.parse('2026-12-31T23:59:59+03:00'),
  })
/**
 * Gives the values in the order of the names asked for.
 */
const pick = (fields: object, ...names: (keyof ReturnType<typeof prepare>)[]) =>
  names.map(name => prepare(fields)[name])
/**
 * The dates carry no zone and are read as Moscow time. An end at 23:59:59 is the fixed moment
 * itself and already counts as over, which gives an empty string; one second later gives "01.01".
 */
const until = (special_to_date: string) => prepare({ special_to_date }).timeOfSpecialPrice
/**
 * Pairs what is paid with the price before discounts. With 1 after the rules, 2 as special and 3
 * as regular price this is [1, 3]; a special price of 0 is passed over, which gives [3, 3].
 */
const prices = (fields: object) => pick(fields, 'actualPrice', 'originalPrice')

/**
 * The size and its child share one number, so a 7 in an expected value may be either of them.
 */
const child = (id: number, label: string) => ({ id, product_size: id, product_size_simple: label }) as ConfigurableChild
/**
 * Out of order on purpose, both by label and by id, so that a list left unsorted would fail.
 */
const children = [child(9, '50'), child(7, '46'), child(8, '48')]
/**
 * The size on sale is 7, the second child. A click therefore reports 7 if `validSizeList` is
 * heeded, 9 if it names no size and the first child is taken, and 1, the product's own id, when
 * nothing can be bought online.
 */
const sizes = {
  configurable_children: children,
  isAvailableOnlinePurchase: true,
  validSizeList: [{ size: 7, label: '46' }],
}

/**
 * No entry is marked as a video, so this gallery doesn't keep the product's video from being
 * added.
 */
const gallery = [{ image: '/1.jpg' }, { image: '/2.jpg' }]
/**
 * Meets each condition for a video that lies in the product itself; the rows that expect null
 * break one of them at a time.
 */
const video = { media_gallery: gallery, video: 'v.webm', videofile_actions: 'ready' }
const videoOf = (fields: object) => getVideoGalleryEntry({ ...dress, ...video, ...fields })

// Some rows rest on small details. The label "M" is not a number, so comparing it gives NaN, which
// the sort turns into 0 and so keeps the order. A child that tells nothing of its stock is not
// gone, since only an explicit false counts. In the plain description the "<" of "2 < 3" has to
// outlive the removal of tags. The second alt text ends with a space, and the comparison is strict
// about it.
test.for<[string, () => unknown, unknown]>([
  ['link in the default city', () => prepare({}).productLinkWithPrefix, '/product/plate'],
  ['link in another city', () => prepare({}, 'kazan').productLinkWithPrefix, '/kazan/product/plate'],
  ['no link without a key', () => prepare({ url_key: '' }, 'kazan').productLinkWithPrefix, ''],
  ['address for search engines', () => prepare({}, 'kazan').absoluteSeoUrl, 'https://shop.ru/product/plate'],
  [
    'picture for search engines',
    () => prepare({}).absoluteSeoImage,
    'https://shop.ru/mobile-img/628/942/resize/catalog/product/a.jpg',
  ],
  ['the price after all rules', () => prices({ price_rule: 1, special_price: 2, regular_price: 3 }), [1, 3]],
  ['the special price', () => prices({ price_rule: null, special_price: 2, regular_price: 3 }), [2, 3]],
  ['the regular price', () => prices({ special_price: 0, regular_price: 3 }), [3, 3]],
  ['the only price', () => prices({ price: 4 }), [4, 4]],
  ['no price', () => prices({}), [0, 0]],
  ['in stock', () => prepare({ stock: { is_in_stock: true } }).avaibilityStatus, 'InStock'],
  ['unknown stock', () => prepare({}).avaibilityStatus, 'OutOfStock'],
  ['special price over this second', () => until('2026-12-31 23:59:59'), ''],
  ['special price over in a second, Moscow time', () => until('2027-01-01 00:00:00'), '01.01'],
  ['no labels', () => prepare({ labels: null }).preparedLabels, []],
  [
    'labels',
    () => prepare({ labels: [{ name: 'New', image: 'n.svg' }, { name: 'Eco' }] }).preparedLabels,
    [
      { name: 'New', image: 'https://shop.ru/media/n.svg' },
      { name: 'Eco', image: '' },
    ],
  ],
  [
    'description as plain text',
    () =>
      prepare({ description: '', short_description: '<style>p{}</style><p>Лён &amp; шёлк</p><p>2 < 3, <b>м</b>ягкое' })
        .preparedMetaDescription,
    'Лён & шёлк 2 < 3, мягкое',
  ],
  ['a field of the same name gives way', () => prepare({ regular_price: 3, actualPrice: 9 }).actualPrice, 3],

  [
    'sizes from small to large',
    () => getSortedAvailableSizes({ ...dress, ...sizes }).map(size => size.label),
    ['46', '48', '50'],
  ],
  [
    'a size',
    () => getSortedAvailableSizes({ ...dress, configurable_children: [child(7, 'M')] }),
    [{ attribute_code: 'product_size', entity_id: 7, id: 7, label: 'M', isGone: false }],
  ],
  ['no sizes', () => getSortedAvailableSizes(undefined), []],

  ['pictures', () => getProductGallery({ ...dress, media_gallery: gallery }).length, 2],
  ['the main picture alone', () => getProductGallery(dress), [{ type: 'image', image: '/catalog/product/a.jpg' }]],
  ['no picture', () => getProductGallery({ ...dress, image: '' }), [{ type: 'image', image: '' }]],
  ['a video', () => videoOf({}), { type: 'videofile', videofile: '/media/v.webm' }],
  ['a video in the making', () => videoOf({ videofile_actions: 'wait' }), null],
  ['a video without pictures', () => videoOf({ media_gallery: [] }), null],
  ['a video that the gallery holds', () => videoOf({ media_gallery: [{ videofile: 'videofile' }] }), null],

  [
    'texts for pictures',
    () =>
      buildProductAltCollection({
        ...dress,
        name: 'Шаль «Лён»',
        option_text_manufacturer: 'Arvenna',
        price: 5,
      }),
    [
      'Шаль «Лён» Arvenna 77',
      'Шаль «Лён» Arvenna 77 ',
      'Шаль «Лён» 5 рублей',
      'Купить Шаль «Лён»',
      'Шаль «Лён» Состав',
      'Шаль «Лён» Arvenna',
      'Шаль «Лён» 77',
      'Шаль «Лён»',
    ],
  ],
  ['text for all further pictures', () => getDefaultAlt(buildProductAltCollection(dress)), 'Платье 77'],
  ['no text without a code', () => buildProductAlt({ ...dress, product_idfmc: '' }), ''],

  ['a click on the first size on sale', () => productForAnalytics(prepare(sizes)).id, 7],
  ['a click where no size is named', () => productForAnalytics(prepare({ ...sizes, validSizeList: [{}] })).id, 9],
  [
    'a click on what shops alone have',
    () => productForAnalytics(prepare({ ...sizes, isAvailableOnlinePurchase: false })).id,
    1,
  ],
])('%s', ([, read, expected]) => {
  // Without this flag `getVideoGalleryEntry` gives null for any product: the row "a video" would
  // fail, and the rows that expect null would pass without testing their own condition.
  createTestStore().commit('client-device/UPD_RENDER_VIDEO_ON_SITE_STATUS', true)
  // Compares by content, as many rows expect arrays or objects.
  expect(read()).toEqual(expected)
})
