/*
 * Checks how raw answers about a customer's account turn into records with numbers, lists and
 * decoded texts. The table holds results instead of raw answers: its normalizers run while the
 * file loads, so an exception in one of them fails the whole file and not a single row. Its rows
 * are compared loosely, by the fields they name, and only the last test compares a whole object.
 */
import { expect, test } from 'vitest'
import { normalizeBalance, normalizeBonusHistory, normalizeEarnings } from './normalizeBonuses'
import { normalizeBoughtThings } from './normalizeBoughtThings'
import { normalizeLastNotification, normalizeNotifications } from './normalizeNotifications'
import { normalizeRequisites } from './normalizeRequisites'
import { normalizeReturn, normalizeReturnForm, normalizeReturns } from './normalizeReturns'
import { normalizeAvailability } from './normalizeReviewForm'
import { normalizeWishlist } from './normalizeWishlist'

// A row has the test's name, the normalized result and the part of it that counts. `toMatchObject`
// ignores further properties of objects, so `{ entity_id: 5 }` is enough for requisites with more
// fields. Lists must agree in length, though: an expected `[]` accepts only an empty list, and `{
// products: [...] }` with one entry proves that a lone record became a list of one. The `{}` for a
// balance of `null` only asks for an object. In the bonus row, '-150' becomes -150, and
// `bonus_total_na`, which isn't sent, becomes 0.
test.for<[what: string, normalized: unknown, expected: object | null]>([
  ['no requisites', normalizeRequisites(null), []],
  ['requisites', normalizeRequisites([{ entity_id: '5' }]), [{ entity_id: 5 }]],

  ['a balance', normalizeBalance({ amount: '150', balance_by_type: null }), { amount: 150, balance_by_type: [] }],
  ['a balance of which nothing is said', normalizeBalance(null), {}],
  [
    'bonuses that came without an order',
    normalizeBonusHistory([{ bonus_total: '-150', products: null }]),
    [{ bonus_total: -150, bonus_total_na: 0, products: [] }],
  ],
  [
    'bonuses for a thing with a second name',
    normalizeBonusHistory([{ products: { product_url_key: 'plate', bonus: '5' } }]),
    [{ products: [{ url_key: 'plate', bonus: 5 }] }],
  ],
  ['what a checkout earns', normalizeEarnings([{ quote_id: '12', amount: '90' }]), [{ quote_id: 12, amount: 90 }]],

  [
    'nothing to send back',
    normalizeReturnForm({ orders: [], city_stores: null }),
    { orders: {}, city_stores: {}, reasons: {} },
  ],
  [
    'an order to send back',
    normalizeReturnForm({
      orders: { 5: { entity_id: '5', items: { item_id: '7', product_url_key: 'plate', price: '900.00' } } },
      reasons: { 1: 'Брак' },
    }),
    { orders: { 5: { entity_id: 5, items: [{ item_id: 7, url_key: 'plate', price: 900 }] } }, reasons: { 1: 'Брак' } },
  ],
  ['no returns', normalizeReturns({ items: null, total_count: '0' }), { items: [], total_count: 0 }],
  [
    'a return without photos',
    normalizeReturn({ id: '5', middlename: null, items: [{ images: null, comment: null }] }),
    { id: 5, middlename: '', items: [{ images: [], comment: '' }] },
  ],

  ['nothing to review', normalizeBoughtThings({ review_list: null }), { total_count: 0, review_list: [] }],
  [
    'a review',
    normalizeBoughtThings({ review_list: [{ product_id: '7', rating_summary: '80' }] }),
    { review_list: [{ product_id: 7, rating_summary: 80 }] },
  ],
  [
    'what may be reviewed',
    normalizeAvailability({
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
    normalizeNotifications({ notifications: null, total: '0' }),
    { notifications: [], total: 0, lastPageNumber: 0 },
  ],
  ['no open message', normalizeLastNotification({ id: '0', body: null }), { id: 0, body: '' }],
  [
    'an empty wishlist',
    normalizeWishlist({ wishlistItems: null }),
    { wishlistItems: [], categoryList: [], itemsCount: 0 },
  ],
  [
    'a liked size',
    normalizeWishlist({
      wishlistItems: [{ product_id: '7', store_id: 1, product: { id: '5', canAddToCart: '0' } }],
      categoryList: [{ id: '3', name: 'Брюки &amp; юбки' }],
    }),
    {
      wishlistItems: [{ product_id: 7, store_id: '1', product: { id: 5, canAddToCart: false } }],
      categoryList: [{ id: 3, name: 'Брюки & юбки' }],
    },
  ],
])('%s', ([, normalized, expected]) => expect(normalized).toMatchObject(expected!))

// `toEqual` is needed here, since `toMatchObject` would let an additional `rating` pass. The
// form's data must come out as an empty object without a made-up empty list, while `product_info`,
// sent as `null`, does become `[]`.
test('what a review asks stays as it is known where nothing is said of it', () => {
  expect(normalizeAvailability({ product_info: null })).toEqual({ add_review_form_data: {}, product_info: [] })
})
