/*
 * Checks normalizeProduct against the forms in which fields may arrive: second names, texts for
 * numbers, null or a single object for a list, entities in names. A row holds its title, what is
 * sent and the part of the result that must match. Each input is also normalized twice, since a
 * product that has been through once must come out of a second pass unchanged.
 */
import { expect, test } from 'vitest'
import type { Product } from '../records/product'
import { normalizeProduct } from './normalizeProduct'

/** Takes what the types forbid: storefronts write some fields in their own way. */
const normalize = (sent: object) => normalizeProduct(sent as Product)

// '0012' and '0034' guard the leading zeros, which a conversion to numbers would lose. A lone
// source_code 'vl01' must become ['vl01'], while sizes ['5', '6'] become numbers.
test.for([
  ['second names', { product_id: '7', product_url_key: 'plate' }, { id: 7, url_key: 'plate' }],
  ['the first names win', { id: 7, product_id: 8, url_key: 'a', product_url_key: 'b' }, { id: 7, url_key: 'a' }],
  ['an empty first name', { id: '', product_id: 8 }, { id: 8 }],
  ['nothing to link to', { id: 7 }, { url_key: '' }],
  [
    'sums as texts',
    { regular_price: '1999.00', special_price: '1499.50' },
    { regular_price: 1999, special_price: 1499.5 },
  ],
  ['nobody has rated it', { rating_count: '0', rating_summary: '0' }, { rating_count: 0, rating_summary: 0 }],
  ['codes stay texts', { sku: '0012', product_idfmc: '0034' }, { sku: '0012', product_idfmc: '0034' }],
  [
    'no lists',
    { labels: null, models: null, category: null, configurable_children: null, size_stock: null },
    { labels: [], models: [], category: [], configurable_children: [], size_stock: [], media_gallery: [] },
  ],
  [
    'one category',
    { category: { category_id: '3', name: 'Платья' } },
    { category: [{ category_id: 3, name: 'Платья' }] },
  ],
  [
    'sizes',
    { configurable_children: [{ id: '70', product_size: '5', product_size_simple: 46 }] },
    {
      configurable_children: [
        { id: 70, product_size: 5, product_size_simple: '46', shopSourceCodesForReservation: [] },
      ],
    },
  ],
  [
    'where sizes are',
    { size_stock: [{ channel_id: '9', sizes: ['5', '6'], source_code: 'vl01' }] },
    { size_stock: [{ channel_id: 9, sizes: [5, 6], source_code: ['vl01'] }] },
  ],
  [
    'what is sold out',
    { stock: { is_in_stock: '0' }, configurable_children: [{ childAvailableForOnlineBuy: 0, stock: null }] },
    { stock: { is_in_stock: false }, configurable_children: [{ childAvailableForOnlineBuy: false }] },
  ],
  ['a name', { name: 'Платье &laquo;Сад&raquo;' }, { name: 'Платье «Сад»' }],
  [
    'a level without lines of its own',
    { prices_by_discount_levels: { level_7: { total: '900.00', personal_discount: null } } },
    { prices_by_discount_levels: { level_7: { total: 900, personal_discount: [] } } },
  ],
  [
    'a promotion',
    { stretch_mark: { id: '251', price: '800', rules_info: { rule_id: 4, discount_amount: '100' } } },
    { stretch_mark: { id: 251, price: 800, rules_info: [{ rule_id: 4, discount_amount: 100 }] } },
  ],
] as const)('%s', ([, sent, normalized]) => {
  expect(normalize(sent)).toMatchObject(normalized)
  // Second names are the delicate case: { id: '', product_id: 8 } gives id 8 and no product_id, so
  // the second pass must be content with id alone. toEqual compares the whole product here, not
  // just the fields that the row names.
  expect(normalize(normalize(sent)), 'a second time').toEqual(normalize(sent))
})
