/*
 * Drives the store against a storefront that can be told to answer late or fail, and checks
 * prices, personal discounts, delivery rates and the sign-up for a size. `openProduct` does the
 * shared part in a fixed order: sign in the customer, if one is given, then load the product, then
 * choose its first size. The tests go on by dispatching actions, and read the outcome from state,
 * getters and the calls that the storefront recorded.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { caseProduct, type ProductCase } from '../../../../sample/assortment/cases'

const level7 = { loyalty_program: { status: 1, current_level: { percent_discount: 7 } } }

/** The app with a product as its page loads it. */
async function openProduct(name: ProductCase, customer?: object) {
  const app = await openApp()
  const { store, storefront } = app
  if (customer) {
    localStorage.setItem('shop/user/current-token', (await storefront.signIn(customer)).token)
    await store.dispatch('user/startSession')
    // The level's discount enters the price, so the test waits until the customer's loyalty
    // program has reached the store.
    await expect.poll(() => store.state.user.current?.loyalty_program).toMatchObject({ status: 1 })
  }
  const { record, sizes } = caseProduct(name)
  await store.dispatch('product/fetchOriginalProduct', { url_key: record.url_key })
  const choose = (index: number) => store.dispatch('product/setupProduct', { selectSize: sizes[index].value })
  await choose(0)
  const price = () => store.getters['product/price'].shownPrice
  // `product` is the live state object, so later mutations show through it, while `price` is a
  // function because the getter has to be read anew after each step.
  return { ...app, product: store.state.product, sizes, choose, price }
}

test('a size brings its own price, stock and measurements, and only the last one chosen counts', async () => {
  const { store, storefront, product, sizes, choose, price } = await openProduct('priceBySize')
  expect(product.currentProductSizes.map(({ labelSize }) => labelSize)).toEqual(sizes.map(({ label }) => label))
  expect(price()).toBe(4990)
  const smallest = product.current!.measurement

  await storefront.addFault({ path: '/elastic/product/load-product-dynamic-info', do: 'delay', ms: 50, times: 1 })
  // Only the first request is held back for 50 ms, so the answer for size 1 comes after the one
  // for size 2 and must not overwrite it.
  await Promise.all([choose(1), choose(2)])
  expect(store.getters['product/chosenSize']?.labelSize).toBe(sizes[2].label)
  expect(price()).toBe(5190)
  expect(product.current!.measurement).toBe(product.originalProduct!.configurable_children![2].measurement)
  expect(product.current!.measurement).not.toBe(smallest)

  // The size is still being set up when the product is reset; its answer must not bring the
  // product back.
  const late = choose(1)
  await store.dispatch('product/resetCurrentProduct')
  await late
  expect(product.current).toBeNull()
})

test('a customer pays the price of level and segment, less the bonuses; each counts for its size alone', async () => {
  const bonusCard = [{ attribute_code: 'bpm_contact_id', value: 'c-1' }]
  const customer = { ...level7, need_check_customer_segment: true, custom_attributes: bonusCard, bonuses: 1500 }
  const { store, storefront, choose, price } = await openProduct('plain', customer)
  // The 7% of the level is already in here: 4990 less 7% is 4640.7, rounded to 4641.
  expect(price()).toBe(4641)

  const ask = async () => {
    await store.dispatch('product/getPersonalDiscountSegment', { productId: store.state.product.current!.childId! })
    await store.dispatch('product/fetchPriceToPayForCurrentProduct')
  }
  await ask()
  await ask()
  expect(price()).toBe(3969) // 4641 - 5% = 4409, a tenth of it in bonuses
  // The second `ask` finds an answer stored for the same model and the same 4409, so it sends no
  // request.
  expect(await storefront.getCalls('/api/ext/bx-bonuses/get-pay-calc-by-product')).toHaveLength(1)

  await choose(1)
  expect(price()).toBe(4641)
  // Without this reset the stored answer would still match model and price, and `ask` would not
  // calculate anew with bonuses switched off.
  await store.dispatch('product/resetPriceToPayForCurrentProduct')
  store.commit('bonuses/SET_AVAILABILITY_BONUSES_FOR_USE', false)
  await ask()
  expect(price()).toBe(4409)
  await storefront.addFault({ path: '/api/ext/bx-segment', do: 'fail' })
  await expect(ask()).rejects.toThrow()
  // The failed request removed the segment's 5%, so only the level's discount is left.
  expect(price()).toBe(4641)

  const { idmfc } = store.state.product.calculatedFinallyPriceProductByBonuses!
  await store.dispatch('bonuses/loadBonusInfoByProduct', { idmfc, price: 1999.9 })
  expect(store.state.bonuses!.productInfo).toEqual({ idmfc, amount: 99 })
  const [call] = await storefront.getCalls('/api/ext/bx-bonuses/product')
  // The price travels as a string in hundredths: 1999.9 becomes "199990". The client id is the
  // customer's `bpm_contact_id`.
  expect(call.body).toMatchObject({ productInfo: { price: '199990' }, clientId: 'c-1' })
})

test('delivery is asked for once in each city, and stays unknown after a failure', async () => {
  const { store, storefront } = await openApp()
  const rates = () => store.dispatch('product/fetchProductShippingRates')
  await storefront.addFault({ path: '/api/ext/bx-product/shipping-rates', do: 'fail', times: 1 })
  expect(await rates()).toEqual([])
  expect(store.state.product.deliveryList).toEqual({})

  await rates()
  await rates()
  expect(store.state.product.deliveryList).toMatchObject({ Москва: { minDeviveryDay: 1 } })
  // Three dispatches make two calls: the failed one and the one after it. The third is answered
  // from `deliveryList`.
  expect(await storefront.getCalls('/api/ext/bx-product/shipping-rates')).toHaveLength(2)
})

test('a second wish for the same size is refused, and says so', async () => {
  const { store } = await openApp()
  const { record, sizes } = caseProduct('backInStock')
  const wish = { sku: sizes[0].sku, idfmc: record.product_idfmc, email: 'anna@example.com' }
  await store.dispatch('product/subscribeToProduct', wish)
  expect(store.state.product.admissionData.success).toBe(true)
  // This dispatch resolves, so the refusal is an ordinary answer with a false `success`; a failed
  // request would have been rethrown.
  await store.dispatch('product/subscribeToProduct', wish)
  expect(store.state.product.admissionData).toMatchObject({ success: false, message: /уже подписаны/ })
})
