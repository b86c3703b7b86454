/*
 * Checks, without opening the app, the functions that turn the shop's data into what trackers
 * receive: named events, menu clicks, products and local times. Data and labels are passed in by
 * hand, so each result depends on its arguments alone. Most tests are tables whose rows pair an
 * input with its expected result.
 */
import { expect, test } from 'vitest'
import type { CartItemData } from '@/data/records/cart'
import { cartProduct, listedProduct, placedOrder, shownProduct } from './ecommerce/analyticsProducts'
import { formatLocalTime } from './googleAnalytics/formatLocalTime'
import { describeEvent } from './gtm/describeEvent'
import { menuCategoryEvent } from './menuCategoryEvent'

// A row of the event table wins over the caller: 'x' is dropped where the row has its own text,
// and used where the row leaves the label out. 'toString' stands for names that a plain object
// lookup would find on the prototype.
test.for([
  ['a text of the table wins', { event: 'resetFilters', label: 'x' }, ['UseFilter', 'Очистить фильтры', 'd-v1-18']],
  ['else the caller’s counts', { event: 'useFilters', label: 'x' }, ['UseFilter', 'x', 'd-v1-14']],
  ['an action, too', { event: 'loginAction', action: 'Login', label: 'x' }, ['Login', 'x', 'd-v1-20']],
  ['the app’s own', { event: 'bottomMenu', destinyEvents: 'appEvents' }, ['Click_bottom_menu', undefined, 'd-v9-01']],
  ['the app’s own elsewhere', { event: 'bottomMenu' }, undefined],
  ['an unknown name', { event: 'toString' }, undefined],
] as const)('a named event becomes a record: %s', ([, request, expected]) => {
  const record = describeEvent(request)
  // With no record, `&&` passes undefined on to be compared, instead of failing on its members.
  expect(record && [record.eventAction, record.eventLabel, record.event_id]).toEqual(expected)
})

/**
 * The order matters: two categories pick index 1, 'second', while three with `isAdditional` pick
 * index 0, 'first'. An empty path and one of four pick nothing.
 */
const eventList = ['first', 'second', 'third']
const path = (...names: string[]) => names.map(name => ({ name }))
test.for([
  [{ categoryList: [] }, undefined],
  [
    { categoryList: path('A', 'B'), eventLablePrefix: 'Up/' },
    { event: 'second', label: 'Up/A / B' },
  ],
  [
    { categoryList: path('A', 'B', 'C'), isAdditional: true },
    { event: 'first', label: 'A / B / C' },
  ],
  [{ categoryList: path('A', 'B', 'C', 'D') }, undefined],
] as const)('a click in a menu is named after its level: %j', ([click, expected]) => {
  // The copy is a mutable array, which the `[]` made readonly by `as const` is not.
  expect(menuCategoryEvent({ ...click, categoryList: [...click.categoryList], eventList })).toEqual(expected)
})

const name = 'Платье «Тишина»'
/**
 * Numeric keys become strings, so an id of 12 finds 'Velmora' whether it comes as a number or as
 * text.
 */
const labels = { manufacturers: { 12: 'Velmora' }, colors: { 5: { label: 'синий' } } }
const dress = { id: 1, name, image: '', url_key: '', sku: 'D', product_idfmc: '2001', price: 100, special_price: 80 }
/**
 * A cart line spells the code of the model `idmfc`, a product `product_idfmc`. The price reported
 * for a line is its total, 160 for two pieces, not the price of one.
 */
const line = {
  available_stocks: [],
  name,
  idmfc: '2001',
  sku: 'D-44',
  qty: 2,
  size: '44',
  row_total_with_discount: 160,
}

// Each row has a title, a finished product, the members it must have and those it must lack. The
// products are made while the tests are collected, so an error there stops the whole file, not one
// row.
test.for([
  [
    'bare, listed',
    listedProduct(dress, labels),
    { id: 2001, price: 80, brand: 'empty' },
    ['category', 'variant', 'color'],
  ],
  [
    'whole, listed',
    listedProduct(
      { ...dress, manufacturer_id: 12, color_swatches: 5, options: [{ label: 'Размер', value: '44' }] },
      labels,
    ),
    { brand: 'Velmora', color: 'синий', variant: '44' },
    ['list'],
  ],
  ['on its page', shownProduct({ ...dress, manufacturer: 12 }, labels), { brand: 'Velmora', list: 'product' }, []],
  [
    'on the first page, before the makers’ names have come',
    shownProduct({ ...dress, manufacturer: 12, option_text_manufacturer: 'Velmora' }, { ...labels, manufacturers: {} }),
    { brand: 'Velmora' },
    [],
  ],
  [
    'in a cart, from two places',
    cartProduct(
      { ...line, available_stocks: [{ frontend_title: 'А' }, { frontend_title: 'Б' }] } as CartItemData,
      labels,
    ),
    { price: 160, quantity: 2, variant: '44', position: 'А / Б' },
    [],
  ],
  [
    'in a cart, sold out',
    cartProduct({ ...line, available_stocks: [] as object[] } as CartItemData, labels),
    { position: 'Нет в наличии' },
    [],
  ],
] as const)('a product is described: %s', ([, product, expected, missing]) => {
  // `toMatchObject` ignores extra members, so absence needs its own check. A member that is
  // present but undefined fails it too.
  expect(product).toMatchObject({ ...expected, name })
  for (const member of missing) expect(product).not.toHaveProperty(member)
})

test('an ordered item is known by its size', () => {
  const item = {
    name,
    product_idfmc: '2001',
    child_sku: 'D-44',
    qty_ordered: 2,
    row_total_with_discount: 160,
    product_options: { attributes_info: [{ label: 'Размер', option_text: '44' }] },
  }
  const order = { entity_id: 1, increment_id: 'VL1', payment: { method: 'rbs' }, coupon_code: 'DRESS10' }
  // The id stays the text '2001' here, while a listed product gets the number 2001. The order's
  // coupon is copied to its item.
  const { preparedItems } = placedOrder({ ...order, items: [item as never] }, labels)
  expect(preparedItems).toMatchObject([
    { name, id: '2001', sku: 'D-44', variant: '44', quantity: 2, coupon: 'DRESS10' },
  ])
})

// 4 ms is padded to '04', while 123 keeps its three digits. For -210 minutes the sign is written
// once, then 3.5 hours are floored to '03' and the remainder of -30 gives '30'.
test.for([
  [4, 180, '2027-01-31T09:05:07.04+03:00'],
  [123, -210, '2027-01-31T09:05:07.123-03:30'],
] as const)('the phone’s time has its zone: %i ms, %i minutes', ([ms, minutesAhead, expected]) => {
  // The date is built from local parts and read back as local parts, so the result doesn't depend
  // on the zone of the machine.
  expect(formatLocalTime(new Date(2027, 0, 31, 9, 5, 7, ms), minutesAhead)).toBe(expected)
})
