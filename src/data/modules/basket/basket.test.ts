/*
 * Runs the basket's actions through a whole app from `openApp`, against a storefront that records
 * calls and can be told to lose or fail answers. The tests act through `store.dispatch`, then
 * compare the getters and state with the cart token in `localStorage` and with the number of
 * requests sent. `findSizes` picks products that can be bought, and `openFullCart` builds the
 * two-line cart that many tests begin with. Several tests hold answers back to fix the order in
 * which the server and the app see them.
 */
import { openApp } from '@tests/openApp'
import { expect, test, vi } from 'vitest'
import type { ProductListReply } from '../../records/product'

/**
 * Where the app keeps the token of the current cart. Tests write it directly to put the app before
 * a foreign or forgotten cart, and read it to see which cart is in use.
 */
const cartKey = 'shop/carts/current-cart-token'

test('a guest without a cart asks nothing', async () => {
  const { store, storefront } = await openApp()
  await store.dispatch('basket/fetchShortCartInfo')
  expect(store.getters['basket/cartIsEmpty']).toBe(true)
  expect(store.state.basket.isLoading).toBe(false)
  // The prefix covers every basket request, so this also rules out a cart being created just by
  // looking.
  expect(await storefront.getCalls('/api')).toEqual([])
})

test('who signed in gets a cart of their own in place of the guest’s', async () => {
  const { store, storefront } = await openApp()
  const { token } = await storefront.signIn()
  localStorage.setItem('shop/user/current-token', token)
  localStorage.setItem(cartKey, 'guest-1')
  await store.dispatch('basket/fetchShortCartInfo')
  const own = localStorage.getItem(cartKey)
  // The customer's cart has a token of digits only, which tells it from 'guest-1'.
  expect(own).toMatch(/^\d+$/)

  // Fetching again must recognise the customer's own cart: the token stays, and the one creation
  // counted below is that of the first fetch.
  await store.dispatch('basket/fetchShortCartInfo')
  expect(localStorage.getItem(cartKey)).toBe(own)
  expect(await storefront.getCalls('/api/cart/create')).toHaveLength(1)
})

/**
 * Follows whatever `openApp` returns, so the helpers need no type of their own to keep in step.
 */
type App = Awaited<ReturnType<typeof openApp>>

/** Sizes of different models, as the product page hands them over. */
async function findSizes({ esTaskClient }: App) {
  const { items } = await esTaskClient.post<ProductListReply>('/elastic/product/load-products-for-catalog', {
    size: 20,
  })
  // Each model gives at most one size, the first that can be bought online, and a model without
  // one is dropped. The sizes found therefore never share a model.
  return items.flatMap(({ sku, configurable_children = [] }) => {
    const size = configurable_children.find(child => child.childAvailableForOnlineBuy)
    return size ? [{ sku, childId: size.id, childSku: size.sku, childProductSize: size.product_size }] : []
  })
}

test('two products that a guest adds at once lie in one cart, until the server forgets it', async () => {
  const app = await openApp()
  const { store, storefront } = app
  const products = (await findSizes(app)).slice(0, 2)
  // Both additions start before any cart exists. Were each to create its own, the second token
  // would replace the first and one product would be lost; the single creation counted below shows
  // that they share one.
  await Promise.all(products.map(product => store.dispatch('basket/addItem', { product })))
  expect(await storefront.getCalls('/api/cart/create')).toHaveLength(1)
  expect(store.state.basket.productCount).toBe(2)
  await store.dispatch('basket/fetchShortCartInfo')
  // Sorted on both sides, since either of the parallel additions may be finished first.
  expect(store.state.basket.productIdsInCart.sort()).toEqual(products.map(({ childId }) => childId).sort())

  // A token the server doesn't know stands for a cart it has forgotten. The app must empty its
  // count, drop the token and tell the customer.
  localStorage.setItem(cartKey, 'lost')
  await store.dispatch('basket/fetchShortCartInfo')
  expect([store.state.basket.productCount, localStorage.getItem(cartKey)]).toEqual([0, null])
  // A function, so that each round of the poll reads the notifications anew.
  const told = () => store.getters['notification/notifications'].map(({ message }) => message)
  await expect.poll(told).toEqual([expect.stringContaining('Корзина устарела')])
  // The same loss, met this time by the request for the full lines.
  localStorage.setItem(cartKey, 'lost')
  await store.dispatch('basket/fetchItems')
  expect(localStorage.getItem(cartKey)).toBeNull()

  // What is added to it then begins a new one.
  localStorage.setItem(cartKey, 'lost')
  await Promise.all(products.map(product => store.dispatch('basket/addItem', { product })))
  await store.dispatch('basket/fetchShortCartInfo')
  expect(store.state.basket.productCount).toBe(2)
  // One cart from the beginning and one after the loss: the two parallel additions share the new
  // cart as well.
  expect(await storefront.getCalls('/api/cart/create')).toHaveLength(2)
})

test('with the session over, nothing is added, and no cart is made for nobody', async () => {
  const app = await openApp()
  const { store, storefront } = app
  const [product] = await findSizes(app)
  localStorage.setItem('shop/user/current-token', (await storefront.signIn()).token)
  await store.dispatch('user/startSession')
  await store.dispatch('basket/fetchItems')
  // Called on the client and not through the store, so the session ends on the server while the
  // app still believes in its token.
  await app.taskClient.post('/api/ext/bx-user/logout', {})
  await expect(store.dispatch('basket/addItem', { product })).rejects.toThrow('Ваша сессия устарела')
  await expect.poll(() => store.state.user).toMatchObject({ token: '' })
  // The one creation belongs to `fetchItems`, while the session was alive. The refused addition
  // must not fall back to a new guest cart.
  expect(await storefront.getCalls('/api/cart/create')).toHaveLength(1)
})

async function openFullCart() {
  const app = await openApp()
  const [first, second] = await findSizes(app)
  // One after the other, unlike a `Promise.all`, so that the lines have a known order: `first`,
  // then `second`, one piece each.
  for (const product of [first, second]) await app.store.dispatch('basket/addItem', { product })
  await app.store.dispatch('basket/fetchItems')
  // Reads the getter at each call, so a test can compare the lines before and after a change.
  const readLines = () => app.store.getters['basket/productsInCart'].map(({ product_id, qty }) => [product_id, qty])
  return { ...app, first, second, readLines }
}

test('lines change, and what is chosen of them makes the next order', async () => {
  const { store, readLines, first, second } = await openFullCart()
  const { getters } = store
  const [line, other] = getters['basket/productsInCart']
  const { item_id, product_id } = line
  await store.dispatch('basket/changeQty', { item_id, product_id, qty: 2 })
  expect(readLines()).toEqual([
    [first.childId, 2],
    [second.childId, 1],
  ])
  // Two pieces of the first line and one of the second make 3.
  expect(store.state.basket).toMatchObject({ productCount: 3, buttonsDisabled: false })

  // Nothing has been chosen yet, and then all lines without an error count as chosen. After the
  // next step only the first line does, with its 2 pieces.
  expect(getters['basket/selectedList']).toHaveLength(2)
  await store.dispatch('basket/updateMonocartInfo', { list: [item_id] })
  expect(getters['basket/selectedProductsQty']).toBe(2)
  const [sum] = getters['basket/getMonocartTotals']
  // `line` was read before the quantity changed, so its price for one piece is multiplied by the
  // new quantity.
  expect(sum.value).toBe(line.regular_price * 2)

  await store.dispatch('basket/removeItem', { product: other })
  expect(readLines()).toEqual([[first.childId, 2]])
  await store.dispatch('basket/clear')
  expect(getters['basket/cartIsEmpty']).toBe(true)
})

test('a coupon counts only for the chosen lines, in their number and at their price', async () => {
  const { store } = await openFullCart()
  const { getters } = store
  const [line] = getters['basket/productsInCart']
  const { item_id, product_id, qty, row_total_with_discount } = line
  await store.dispatch('basket/updateMonocartInfo', { list: [item_id] })
  const question = { coupon_code: 'DRESS10', items_info: [{ item_id, qty }] }
  await store.dispatch('basket/applyCartCouponForSelectedProducts', question)
  // The coupon takes 10 % off. With a precision of -1, `toBeCloseTo` accepts a difference below 5,
  // which leaves room for the server's rounding.
  const reduced = Math.round(row_total_with_discount * 0.9)
  expect(getters['basket/productsInCart'][0].row_total_with_discount).toBeCloseTo(reduced, -1)
  // The reduced price exists only in the getter. The stored line keeps its price without the
  // coupon, against which the coupon is later checked.
  expect(store.state.basket.items.items[0].row_total_with_discount).toBe(row_total_with_discount)
  expect(getters['basket/getTotalsByCouponCartForSelectedProducts'].at(-1)?.title).toBe('Итого')
  expect(getters['basket/isEqualSelectedProductsToCouponInfoProducts']).toBe(true)

  // The coupon was asked for one piece. With two it no longer counts, and the line shows twice the
  // plain price until the coupon is asked for again.
  await store.dispatch('basket/changeQty', { item_id, product_id, qty: 2 })
  expect(getters['basket/isEqualSelectedProductsToCouponInfoProducts']).toBe(false)
  expect(getters['basket/productsInCart'][0].row_total_with_discount).toBe(2 * row_total_with_discount)

  await store.dispatch('basket/applyCartCouponForSelectedProducts', {
    ...question,
    items_info: [{ item_id, qty: 2 }],
  })
  expect(getters['basket/isEqualSelectedProductsToCouponInfoProducts']).toBe(true)
  const { items: cart } = store.state.basket
  // Only the price changes here, by 500 a line, while the ids and quantities stay. That alone must
  // be enough to put the coupon out of force.
  const dearer = cart.items.map(line => ({ ...line, row_total_with_discount: line.row_total_with_discount + 500 }))
  await store.dispatch('basket/updateMonocart', { ...cart, items: dearer })
  expect(getters['basket/getTotalsByCouponCartForSelectedProducts']).toEqual([])
  expect(getters['basket/productsInCart']).toEqual(dearer)
  // A refused code must also remove the one applied before: 'DRESS10' was still stored, though out
  // of force.
  const wrong = { ...question, coupon_code: 'NOTHING' }
  await expect(store.dispatch('basket/applyCartCouponForSelectedProducts', wrong)).rejects.toThrow('промокода нет')
  expect(getters['basket/couponApplied']).toBe('')
})

test.for([
  ['one price for the size', [2700]],
  ['one for each line', [1800, 900]],
] as const)('lines of one size share what a coupon makes of it: %s', async ([, prices]) => {
  const { store } = await openFullCart()
  const [line] = store.getters['basket/productsInCart']
  // Two lines of one size, with 2 pieces for 2000 and 1 piece for 1000. A tenth off 3000 leaves
  // 2700, which the server may name as one sum or as 1800 and 900; either way the lines must get
  // 2/3 and 1/3 of it.
  const lines = [2, 1].map(qty => ({ ...line, item_id: qty, qty, row_total_with_discount: qty * 1000 }))
  store.commit('basket/saveItems', { ...store.state.basket.items, items: lines })
  // The covered lines are the very ones saved above, so the coupon counts as current and its
  // prices are used.
  store.commit('basket/updateCouponInfoBySelectedProducts', {
    couponCode: 'DRESS10',
    productsInfoForSelectedProducts: lines,
    totalsByCoupon: [],
    items: prices.map(price => ({ ...line, row_total_with_discount: price })),
  })
  expect(store.getters['basket/productsInCart'].map(line => line.row_total_with_discount)).toEqual([1800, 900])
})

test('an answer that comes late doesn’t undo a newer one', async () => {
  const { store, taskClient, readLines, first, second } = await openFullCart()
  const [{ item_id, product_id }] = store.getters['basket/productsInCart']
  let deliver = () => {}
  // The promise runs its function at once, so `deliver` is the real resolver before anything can
  // call it.
  const isDelivered = new Promise<void>(resolve => {
    deliver = resolve
  })
  // Kept before the spy takes its place, so that the mock can still ask the server; `apply` gives
  // the method its client back.
  const { get } = taskClient
  const asked = vi.fn()
  // Holds back one answer only. The requests that `changeQty` may send afterwards go straight
  // through.
  vi.spyOn(taskClient, 'get').mockImplementationOnce(async (...call) => {
    const answer = await get.apply(taskClient, call)
    asked()
    await isDelivered
    return answer as never
  })
  const late = store.dispatch('basket/fetchItems')
  // Waits until the server has answered with the old quantity. Without this the held request could
  // see the new one, and the test would prove nothing.
  await expect.poll(() => asked).toHaveBeenCalled()
  await store.dispatch('basket/changeQty', { item_id, product_id, qty: 2 })
  deliver()
  await late
  // The late answer still says 1 for the first line; the newer 2 must stay.
  expect(readLines()).toEqual([
    [first.childId, 2],
    [second.childId, 1],
  ])
})

test('of two additions at once both count, whichever the server makes first', async () => {
  const { store, taskClient, first, second } = await openFullCart()
  const { post } = taskClient
  const isDone = { first: false, second: false }
  // The mocks serve the calls in the order they are sent. The first request waits until the server
  // has made the second; the second's answer is then held until the first addition is over. So the
  // answer that comes last is the older one and knows nothing of the other piece.
  vi.spyOn(taskClient, 'post')
    .mockImplementationOnce(async (...call) => {
      await expect.poll(() => isDone.second).toBe(true)
      return post.apply(taskClient, call) as never
    })
    .mockImplementationOnce(async (...call) => {
      const answer = await post.apply(taskClient, call)
      isDone.second = true
      await expect.poll(() => isDone.first).toBe(true)
      return answer as never
    })
  const add = (product: typeof first) => store.dispatch('basket/addItem', { product })
  await Promise.all([add(first).then(() => Object.assign(isDone, { first: true })), add(second)])
  // Two pieces were in the cart and two were added; taking the last answer at its word would lose
  // one.
  expect(store.state.basket.productCount).toBe(4)
})

test('after a lost answer the app knows what has happened, and does nothing twice', async () => {
  const { store, storefront, readLines, first, second } = await openFullCart()
  const [{ item_id, product_id }] = store.getters['basket/productsInCart']
  // With 'lose' the server does the work but its answer never arrives; with 'fail' the work isn't
  // done. The app must find out which it was: the first ends well, the second is thrown.
  await storefront.addFault({ path: '/api/ext/bx-basket/items-qty', do: 'lose', times: 1 })
  await store.dispatch('basket/changeQty', { item_id, product_id, qty: 2 })
  expect(readLines()).toEqual([
    [first.childId, 2],
    [second.childId, 1],
  ])
  await storefront.addFault({ path: '/api/ext/bx-basket/items-qty', do: 'fail', times: 1 })
  await expect(store.dispatch('basket/changeQty', { item_id, product_id, qty: 3 })).rejects.toThrow()

  const add = () => store.dispatch('basket/addItem', { product: second })
  await storefront.addFault({ path: '/api/cart/add-item', do: 'lose', times: 1 })
  await add()
  // The cart held 2 + 1 pieces, and the addition whose answer was lost makes 4.
  expect(store.state.basket.productCount).toBe(4)
  await storefront.addFault({ path: '/api/cart/add-item', do: 'fail', times: 1 })
  await expect(add()).rejects.toThrow()

  // Neither the answer nor the cart has come: the next press finds the piece there.
  await storefront.addFault({ path: '/api/cart/add-item', do: 'lose', times: 1 })
  // Fails the request that would show whether the piece has arrived, so the app can't tell and has
  // to report an error.
  await storefront.addFault({ path: '/api/ext/bx-basket/get-short-cart-info', do: 'fail', status: 400, times: 1 })
  await expect(add()).rejects.toThrow()
  await add()
  expect(store.state.basket.productCount).toBe(5)
  // Two calls filled the cart, then came one lost, one failed and one lost again. The last press
  // sends none, since it finds its piece already there.
  expect(await storefront.getCalls('/api/cart/add-item')).toHaveLength(5)

  const gone = { item_id: 1, product_id, qty: 2 }
  await expect(store.dispatch('basket/changeQty', gone)).rejects.toThrow('Попробуйте повторить действие позже')

  const product = store.getters['basket/productsInCart'][0]
  // Runs twice. Removing a line that is already gone must neither fail nor touch the other line,
  // whose 3 pieces are the first one and the two with lost answers.
  for (const _ of 'ab') await store.dispatch('basket/removeItem', { product })
  expect(readLines()).toEqual([[second.childId, 3]])
})

test('a guest’s lines follow the customer from sign-in to sign-in', async () => {
  const { store, storefront } = await openFullCart()
  await store.dispatch('user/startSession')
  await storefront.signIn({ phone: '+7 900 123-45-67', password: 'secret' })
  const form = { username: '+7 900 123-45-67', password: 'secret', constantPassword: true } as const
  // The first round brings the guest's lines into the customer's cart. The second begins without a
  // guest cart, because signing out has removed the token, so the same 2 pieces must come from the
  // customer's own.
  for (const _ of 'ab') {
    await store.dispatch('user/loginByPhone', form)
    await expect.poll(() => store.state.basket.productCount).toBe(2)
    await expect.poll(() => localStorage.getItem(cartKey)).toMatch(/^\d+$/)
    // Lets the wishlist finish loading before the customer signs out.
    await expect.poll(() => store.state.wishlist.isLoading).toBe(false)
    await store.dispatch('user/logout')
    expect(store.getters['basket/cartIsEmpty']).toBe(true)
    expect(localStorage.getItem(cartKey)).toBeNull()
  }
})

test('a shop puts a size aside, or says why not', async () => {
  const { store, storefront, esTaskClient } = await openApp()
  const { items } = await esTaskClient.post<ProductListReply>('/elastic/product/load-products-for-catalog', {
    size: 20,
  })
  // Makes one entry for each pair of a size and a shop that can reserve it; the test needs just
  // the first.
  const found = items.flatMap(({ sku, configurable_children = [] }) =>
    configurable_children.flatMap(({ product_size, shopSourceCodesForReservation = [] }) =>
      shopSourceCodesForReservation.map(source_code => ({ sku, option_value: product_size, source_code })),
    ),
  )
  const request = { ...found[0], phone: '+7 900 123-45-67', productData: {} }
  await store.dispatch('basket/reserveProduct', request)
  // The size is already put aside, and the server's own words must reach the customer unchanged.
  await expect(store.dispatch('basket/reserveProduct', request)).rejects.toThrow('такого размера уже нет')
  await storefront.addFault({ path: '/api/cart/reserve', do: 'lose', times: 1 })
  // Here the reservation may have been made, so the message must not simply invite another try, as
  // the one for a plain failure below does.
  await expect(store.dispatch('basket/reserveProduct', request)).rejects.toThrow('Если бронь оформлена')
  await storefront.addFault({ path: '/api/cart/reserve', do: 'fail' })
  await expect(store.dispatch('basket/reserveProduct', request)).rejects.toThrow('Попробуйте позже')
})

test('a city’s delivery is asked for once', async () => {
  const { store, storefront } = await openApp()
  // The second round finds the city's rates in the state and returns before asking.
  for (const _ of 'ab') await store.dispatch('basket/getShippingRatesCart')
  expect(store.state.basket.deliveryList[store.state.geo.currentCity.title].length).toBeGreaterThan(0)
  expect(await storefront.getCalls('/api/ext/bx-product/shipping-rates')).toHaveLength(1)
})
