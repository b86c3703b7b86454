/*
 * Checks what the customer's account relies on: requisites, bonuses, returns, reviews, messages
 * and the wishlist. Each settler gets a sparse or loosely typed answer, and the result is compared
 * with the form that the pages read. Two outcomes matter: some missing values are replaced by an
 * empty list, an empty text or 0, while others must stay out so that they don't overwrite what is
 * already known.
 */
import { expect, test } from 'vitest'
import { settleBalance, settleBonusHistory, settleEarnings } from './settleBonuses'
import { settleBoughtThings } from './settleBoughtThings'
import { settleLastNotification, settleNotifications } from './settleNotifications'
import { settleRequisites } from './settleRequisites'
import { settleReturn, settleReturnForm, settleReturns } from './settleReturns'
import { settleAvailability } from './settleReviewForm'
import { settleWishlist } from './settleWishlist'

// The rows are settled while the table is built, and then matched by the fields they name. In 'an
// order to send back' the orders stay keyed by their number, the single item becomes a list of
// one, `product_url_key` is read as `url_key`, and the price '900.00' becomes 900. In the row
// before it, an empty list of orders must become an empty object, as the orders are looked up by
// key.
test.for<[what: string, settled: unknown, expected: object | null]>([
  ['no requisites', settleRequisites(null), []],
  ['requisites', settleRequisites([{ entity_id: '5' }]), [{ entity_id: 5 }]],

  ['a balance', settleBalance({ amount: '150', balance_by_type: null }), { amount: 150, balance_by_type: [] }],
  ['a balance of which nothing is said', settleBalance(null), {}],
  [
    'bonuses that came without an order',
    settleBonusHistory([{ bonus_total: '-150', products: null }]),
    [{ bonus_total: -150, bonus_total_na: 0, products: [] }],
  ],
  [
    'bonuses for a thing with a second name',
    settleBonusHistory([{ products: { product_url_key: 'plate', bonus: '5' } }]),
    [{ products: [{ url_key: 'plate', bonus: 5 }] }],
  ],
  ['what a checkout earns', settleEarnings([{ quote_id: '12', amount: '90' }]), [{ quote_id: 12, amount: 90 }]],

  [
    'nothing to send back',
    settleReturnForm({ orders: [], city_stores: null }),
    { orders: {}, city_stores: {}, reasons: {} },
  ],
  [
    'an order to send back',
    settleReturnForm({
      orders: { 5: { entity_id: '5', items: { item_id: '7', product_url_key: 'plate', price: '900.00' } } },
      reasons: { 1: 'Брак' },
    }),
    { orders: { 5: { entity_id: 5, items: [{ item_id: 7, url_key: 'plate', price: 900 }] } }, reasons: { 1: 'Брак' } },
  ],
  ['no returns', settleReturns({ items: null, total_count: '0' }), { items: [], total_count: 0 }],
  [
    'a return without photos',
    settleReturn({ id: '5', middlename: null, items: [{ images: null, comment: null }] }),
    { id: 5, middlename: '', items: [{ images: [], comment: '' }] },
  ],

  ['nothing to review', settleBoughtThings({ review_list: null }), { total_count: 0, review_list: [] }],
  [
    'a review',
    settleBoughtThings({ review_list: [{ product_id: '7', rating_summary: '80' }] }),
    { review_list: [{ product_id: 7, rating_summary: 80 }] },
  ],
  [
    'what may be reviewed',
    settleAvailability({
      product_info: [{ product_id: '7', sizes: null }],
      add_review_form_data: { rating: [{ rating_id: '1', options: [{ option_id: '3', value: '5' }] }] },
    }),
    {
      product_info: [{ product_id: 7, sizes: [] }],
      add_review_form_data: { rating: [{ rating_id: 1, options: [{ option_id: 3, value: 5 }] }] },
    },
  ],

  [
    'no messages',
    settleNotifications({ notifications: null, total: '0' }),
    { notifications: [], total: 0, lastPageNumber: 0 },
  ],
  ['no open message', settleLastNotification({ id: '0', body: null }), { id: 0, body: '' }],
  [
    'an empty wishlist',
    settleWishlist({ wishlistItems: null }),
    { wishlistItems: [], categoryList: [], itemsCount: 0 },
  ],
  [
    'a liked size',
    settleWishlist({
      wishlistItems: [{ product_id: '7', store_id: 1, product: { id: '5', canAddToCart: '0' } }],
      categoryList: [{ id: '3', name: 'Брюки &amp; юбки' }],
    }),
    {
      wishlistItems: [{ product_id: 7, store_id: '1', product: { id: 5, canAddToCart: false } }],
      categoryList: [{ id: 3, name: 'Брюки & юбки' }],
    },
  ],
])('%s', ([, settled, expected]) => expect(settled).toMatchObject(expected!))

test('what a review asks stays as it is known where nothing is said of it', () => {
  // `toEqual` is used instead of `toMatchObject`, because a `rating` list made up for the form has
  // to fail the test. The `null` list still becomes an empty one, and the form that was not sent
  // becomes {}.
  expect(settleAvailability({ product_info: null })).toEqual({ add_review_form_data: {}, product_info: [] })
})
