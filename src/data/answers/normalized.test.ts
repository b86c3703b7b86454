/*
 * Feeds the normalizers answers in the awkward forms that they must cope with: numbers as texts,
 * `null` for a list, one record where a list is due. The calls stand in the table itself, so they
 * run while the tests are being collected, and one that throws stops the whole file instead of
 * failing its own row. The last test covers `refuseError`, which returns an answer or throws.
 */
import { expect, test } from 'vitest'
import { normalizeAttribute } from './normalizeAttribute'
import { normalizeBanner } from './normalizeBanner'
import { normalizeCatalogTabs } from './normalizeCatalogTabs'
import { normalizeCategory } from './normalizeCategory'
import { normalizeCity } from './normalizeCity'
import { normalizeConfigs } from './normalizeConfigs'
import { normalizeDeliveryRates } from './normalizeDeliveryRates'
import { normalizeDeliveryTerms } from './normalizeDeliveryTerms'
import { normalizeAggregations, normalizeDynamicFilters } from './normalizeFilters'
import { normalizeReviews } from './normalizeReviews'
import { normalizeSearch } from './normalizeSearch'
import { normalizeSegment } from './normalizeSegment'
import { normalizeShopList } from './normalizeShopList'
import { refuseError } from './refuseError'

/**
 * What a category must have when it says nothing of these lists. The row that uses it sends `null`
 * for `search_filters` and `tags` and leaves out the other two, so both ways of saying nothing
 * have to end in an empty list. An empty list matches only an empty list here, not a missing
 * field.
 */
const noFiltersOfItsOwn = { search_filters: [], parents: [], tags: [], category_listing_banners: [] }
/**
 * A city without usable coordinates of its own: `longitude` is not sent at all. Both numbers have
 * to come from `geo_lat` and `geo_lon`, as 55.79 and 49.11.
 */
const kazan = { entity_id: '7', title: 'Казань', prefix_url: '', latitude: '', geo_lat: '55.79', geo_lon: '49.11' }

// Rows hold a name, the normalized value and the fields expected in it. `toMatchObject` ignores
// further fields of an object but compares the lengths of lists, so a row names just what it is
// about. Where a field has to be absent, that is not enough, and the row compares `Object.keys`: a
// price range of two nulls must leave only 'sex'. Types go both ways: in the first row
// `include_in_menu` turns from '1' into 1, while `menu_break` turns from 1 into '1'.
test.for([
  [
    'category',
    normalizeCategory({
      id: '7',
      name: 'Блузы &amp; топы',
      level: '3',
      parents: { id: '1', name: 'Женщинам', category_belongs_menu: 2 },
      children_data: [{ id: '8', level: '4', children_data: null, include_in_menu: '1', menu_break: 1 }],
      category_listing_banners: { banner_id: '4', pages: ['0', '2'], mobile_row: '3' },
      fancy_show_rules: { mobile_rules: null, desktop_rules: [{ products_in_row: 3 }] },
    }),
    {
      id: 7,
      name: 'Блузы & топы',
      level: 3,
      parents: [{ id: 1, category_belongs_menu: '2' }],
      children_data: [{ id: 8, level: 4, children_data: [], include_in_menu: 1, menu_break: '1' }],
      category_listing_banners: [{ banner_id: 4, pages: [0, 2], mobile_row: 3 }],
      fancy_show_rules: { mobile_rules: [], desktop_rules: [{ products_in_row: 3 }] },
    },
  ],
  ['home block that is none', normalizeSegment(null), { type: '', products: [] }],
  ['category that says little', normalizeCategory({ id: 7, search_filters: null, tags: null }), noFiltersOfItsOwn],
  [
    'filters',
    normalizeAggregations({ sex: { key: 2216, doc_count: '5' }, style: null, price: { min: '100.00', max: '900.00' } }),
    { sex: [{ key: '2216', doc_count: 5 }], style: [], price: { min: 100, max: 900 } },
  ],
  [
    'filters of things without a price',
    Object.keys(normalizeAggregations({ sex: null, price: { min: null, max: null } })),
    ['sex'],
  ],
  ['filters without prices', Object.keys(normalizeAggregations({ sex: null, price: null })), ['sex']],
  [
    'counts of filters',
    normalizeDynamicFilters({ filtersAggregationsMapping: { sex: { 2216: '5' }, style: null }, total: '5' }),
    { filtersAggregationsMapping: { sex: { 2216: 5 }, style: {} }, total: 5 },
  ],
  ['no counts', normalizeDynamicFilters(null), { filtersAggregationsMapping: {}, total: 0 }],
  [
    'attribute',
    normalizeAttribute({ attribute_id: '9', filter_priority: '2', options: { value: 5, label: 46, seo: null } }),
    { attribute_id: 9, filter_priority: 2, options: [{ value: '5', label: '46', seo: '' }] },
  ],
  [
    'search',
    normalizeSearch({
      productList: [{ product_id: '3' }],
      categoryList: { id: '1', level: '2' },
      suggestionsList: null,
    }),
    { productList: [{ id: 3 }], categoryList: [{ id: 1, level: 2 }], suggestionsList: [] },
  ],
  [
    'catalogue of the first load',
    normalizeCatalogTabs({
      menuTabsList: [{ id: '1' }],
      categoryList: [{ id: '5', categories: null }],
      activeTabId: '1',
    }),
    { menuTabsList: [{ id: 1 }], categoryList: [{ id: 5, categories: [] }], activeTabId: 1 },
  ],
  ['catalogue of one tab', Object.keys(normalizeCatalogTabs({ categoryList: null })), ['categoryList']],
  [
    'banner',
    normalizeBanner({ id: '1', banner_id: '2', title: 'Пальто &amp;&nbsp;плащи', buttons: null }),
    { id: 1, banner_id: 2, title: 'Пальто &\u00a0плащи', buttons: {} },
  ],
  [
    'block of the home page',
    normalizeSegment({ id: '4', looks: [[{ id: '1' }, { id: '2' }], { id: '3' }], products: null }),
    { id: 4, looks: [[{ id: 1 }, { id: 2 }], [{ id: 3 }]], products: [], banners: [], categories: [] },
  ],
  [
    'city',
    normalizeCity(kazan),
    { entity_id: 7, title: 'Казань', prefix_url: null, latitude: 55.79, longitude: 49.11 },
  ],
  [
    'shops',
    normalizeShopList({ cityMap: { firstChar: 'М', citiNames: 'Москва' }, shoppingCenters: [{ city_id: '1' }] }),
    { cityMap: [{ firstChar: 'М', citiNames: ['Москва'] }], shoppingCenters: [{ city_id: 1, is_atelier: '' }] },
  ],
  [
    'reviews',
    normalizeReviews({ review_list: [{ rating_summary: '80', images: null }], average_rating: '91.5', count: '1' }),
    {
      review_list: [{ rating_summary: 80, images: [] }],
      average_rating: 91.5,
      count: 1,
      fit_to_size_aggregate_list: [],
    },
  ],
  ['settings', normalizeConfigs({ path: 'a', value: 1, scope_id: '0' }), [{ path: 'a', value: '1', scope_id: 0 }]],
  [
    'delivery',
    normalizeDeliveryRates([{ method: 'vlcarrier', min_delivery_date: '0', max_delivery_date: null }]),
    [{ method: 'vlcarrier', min_delivery_date: 0 }],
  ],
  [
    'terms of delivery',
    normalizeDeliveryTerms({
      courier: { prices: { cart_total_amount_from: '0', delivery_price: '0.00' }, points: null },
    }),
    { courier: { prices: [{ cart_total_amount_from: 0, delivery_price: '0' }], points: [], max_delivery_date: 0 } },
  ],
] as const)('%s', ([, normalized, expected]) => expect(normalized).toMatchObject(expected))

// Covers both outcomes, since callers pass the answer on as content when nothing is thrown.
test('an error is no content', () => {
  // The call is wrapped in a function so that `expect` can catch what it throws. The text of the
  // error must be the one that the index sent.
  expect(() => refuseError({ error: { message: 'Индекс недоступен' } })).toThrow('Индекс недоступен')
  // An `error` field alone is no failure: an empty one passes, and the record keeps its other
  // fields. `null` passes too, and is left to the normalizers, which accept it.
  expect([refuseError(null), refuseError({ error: '', id: 1 })]).toEqual([null, { error: '', id: 1 }])
})
