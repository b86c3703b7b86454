/*
 * Plays a customer's visits to the cart page and checks the page, the store and the route against
 * each other. `openCart` fills a guest's cart through the store and mounts the page; `openOwnCart`
 * adds a sign-in, and both return the app along with readers and clickers for the page.
 * `storefront` makes calls fail, sells sizes out or signs customers in, while `taskClient` and
 * `fillOwnCart` change a cart past the page's store. Expected sums come from the store's lines
 * through `priceOf`, not from fixed prices. Answers arrive later than clicks, so most results are
 * polled for; a plain `expect` marks what has to hold by then.
 */
import { findSize } from '@tests/fillCart'
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { readCheckoutCache } from '@/data/modules/vl-checkout/checkoutCache'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import type { Store } from '@/data/store'
import Cart from './Cart.vue'

/**
 * The value under this key tells whose cart it is: `openOwnCart` takes a value of digits alone as
 * the sign that the customer's own cart has replaced the guest's.
 */
const cartKey = 'shop/carts/current-cart-token'
const setProducts = '/api/ext/bx-checkout/set-products'
const reckonCoupon = '/api/ext/bx-basket/aply-coupon-for-selected-products'
const dress = findSize('zhenskaya-odezhda/platya')
const boots = findSize('zhenskaya-obuv/botinki')
const bag = findSize('zhenskaya-odezhda/yubki')

/** Opens a guest's cart page with these sizes in the cart. */
async function openCart(...sizes: (typeof dress)[]) {
  const app = await openApp({ path: '/cart' })
  const { store, mount } = app
  for (const product of sizes) await store.dispatch('basket/addItem', { product })
  const page = mount(Cart)
  // All of these are functions, so that each call reads the page as it is now; a value read once
  // would never change while `expect.poll` waits.
  const seen = {
    lines: () => page.findAll('.cart-product').length,
    ticks: () => page.findAll<HTMLInputElement>('[type=checkbox]').map(({ element }) => element.checked),
    /** The sum in the summary, and on the button. */
    sums: () =>
      ['grandTotal', 'goToCheckoutButton'].map(
        id =>
          page
            .get(`[data-testid=${id}]`)
            .text()
            .match(/[\d\u00a0]+ ₽/)?.[0],
      ),
    find: (testId: string) => page.find(`[data-testid=${testId}]`),
    // If there is no such button, this throws, so a press also checks that the button is there.
    press: (testId: string, index = 0) => page.findAll(`[data-testid=${testId}]`)[index].trigger('click'),
  }
  // Expects a line for each argument, so the sizes passed have to differ.
  await expect.poll(seen.lines).toBe(sizes.length)
  return { ...app, page, ...seen }
}
/** The same, for a customer who has signed in on that page. */
async function openOwnCart(...sizes: (typeof dress)[]) {
  const cart = await openCart(...sizes)
  const { store, storefront } = cart
  const form = { username: '+7 900 123-45-67', password: 'secret', constantPassword: true } as const
  await storefront.signIn({ phone: form.username, password: form.password })
  await store.dispatch('user/loginByPhone', form)
  // The sign-in swaps the guest's cart for the customer's. Without both waits, a test could still
  // press buttons on the guest's cart, or on one that is being loaded.
  await expect.poll(() => localStorage.getItem(cartKey)).toMatch(/^\d+$/)
  await expect.poll(() => store.state.basket.isLoading).toBe(false)
  return cart
}
/** Puts sizes into the customer's own cart, as an earlier visit did. */
async function fillOwnCart({ store }: { store: Store }, token: string, ...sizes: (typeof dress)[]) {
  // Uses `fetch` with its own headers, so that the cart and the customer are those given here and
  // the guest's cart on the open page stays as it is.
  const call = async (path: string, cart: string, body: object) => {
    const headers = { 'content-type': 'application/json', 'x-cart-id': cart, authorization: `Bearer ${token}` }
    const answer = await fetch(store.state.config.api.url + path, {
      method: 'POST',
      headers,
      body: JSON.stringify(body),
    })
    return (await answer.json()).result
  }
  // No cart exists yet, so its id is empty; the answer's `result` is the id that the calls below
  // need.
  const cart = await call('/api/cart/create', '', {})
  for (const { childId } of sizes) {
    await call('/api/cart/add-item', cart, { cartItem: { product_id: childId, qty: 1 } })
  }
}

type OpenCart = Awaited<ReturnType<typeof openCart>>

const priceOf = ({ store }: OpenCart, ...indexes: number[]) => {
  // Reads the store at the moment of the call, so call it after the change whose price is
  // expected. The non-breaking space with which ru-RU groups digits is the one that the pattern in
  // `sums` accepts.
  const lines = store.getters['basket/productsInCart']
  const sum = indexes.reduce((sum, index) => sum + lines[index].row_total_with_discount, 0)
  return `${sum.toLocaleString('ru-RU')} ₽`
}

test('all that is ticked is added up; a reload of the cart keeps what was left out', async () => {
  const cart = await openCart(dress, boots)
  const { page, store, sums, ticks, find, press } = cart
  expect(ticks()).toEqual([true, true])
  expect(sums()).toEqual([priceOf(cart, 0, 1), priceOf(cart, 0, 1)])
  expect(page.text()).toContain('Обувь едет с другого склада')

  await page.findAll('[type=checkbox]')[1].setValue(false)
  // The first such button belongs to the dress. Its new number has to show at once, while the
  // button's text is polled for.
  await press('increaseQty')
  expect(page.get('output').text()).toBe('2')
  await expect.poll(() => find('goToCheckoutButton').text()).toContain('2 товара')
  expect(sums()).toEqual([priceOf(cart, 0), priceOf(cart, 0)])

  await store.dispatch('basket/addItem', { product: bag })
  await store.dispatch('basket/fetchItems')
  // The bag is new to the cart, so it gets a tick; the boots were there and stay out. `keepTicks`
  // states the same rule.
  await expect.poll(ticks).toEqual([true, false, true])
})

test('the last piece leaves after a question; what sold out can’t be ordered', async () => {
  const { store, storefront, page, lines, ticks, find, press } = await openCart(dress, boots)
  // There is one piece, so one less would be none: the page has to ask before it removes the line.
  await press('decreaseQty')
  await expect.poll(() => find('submitRemoveButton').exists()).toBe(true)
  await press('cancelRemoveButton')
  expect(find('submitRemoveButton').exists()).toBe(false)
  await press('removeProduct')
  // One call gets lost, and the line has to leave all the same, with the notice that it was
  // removed.
  await storefront.addFault({ path: '/api/ext/bx-basket/items/', do: 'lose', times: 1 })
  await press('submitRemoveButton')
  await expect.poll(lines).toBe(1)
  await expect.poll(() => store.getters['notification/notifications'].at(-1)?.message).toContain('был удал')

  await storefront.sellOut(boots.childId)
  await store.dispatch('basket/fetchItems')
  // An empty list means that the line that sold out has no checkbox at all, not that its box is
  // unticked.
  await expect.poll(ticks).toEqual([])
  expect(store.getters['basket/selectedProductIds']).toEqual([])
  await expect.poll(() => page.text()).toContain('Этого размера больше нет в наличии')
  // Having nothing ticked normally means that all is ordered, as the next test shows. Here nothing
  // can be, so the button itself has to be disabled.
  expect(find('goToCheckoutButton').attributes('disabled')).toBeDefined()
})

test('a coupon counts only for what would be ordered; the way to the checkout reckons it anew', async () => {
  const cart = await openCart(dress, boots)
  const { store, page, sums, find, press } = cart
  const before = sums()[0]
  // Blanks and small letters are there on purpose: the code has to work as DRESS10 does elsewhere.
  await find('coupon-input').setValue(' dress10 ')
  await page.get('.coupon form').trigger('submit')
  await expect.poll(() => sums()[0]).not.toBe(before)
  const reduced = sums()[0]
  expect(sums()).toEqual([priceOf(cart, 0, 1), reduced])

  const [first, second] = page.findAll('[type=checkbox]')
  await second.setValue(false)
  // The coupon was reckoned for both lines. With one left out, the dress shows its whole price
  // again, until `.refresh` has the coupon reckoned for the dress alone.
  const whole = sums()[0]
  expect(sums()).toEqual([priceOf(cart, 0), whole])
  await page.get('.refresh').trigger('click')
  await expect.poll(() => sums()[0]).not.toBe(whole)
  expect(sums()[0]).toBe(priceOf(cart, 0))
  await first.setValue(false) // with nothing ticked, all is ordered
  expect(sums()).toEqual([before, before])
  // Both lines are to be ordered again, so the coupon is reckoned for both, and the button comes
  // back to the sum of the first time. The press ends there: a guest isn't asked to sign in before
  // the new sum has shown.
  await press('goToCheckoutButton')
  await expect.poll(() => sums()[1]).toBe(reduced)
  expect(store.state.ui.activeModalName, 'asked to sign in').toBe('')
  await second.setValue(true)
  await press('coupon-button')
  await expect.poll(() => find('coupon-button').text()).toBe('Применить')
  expect(sums()[0]).toBe(priceOf(cart, 1))
})

test('on the way to the checkout, a typed code is applied first; one that was taken back isn’t', async () => {
  const { store, sums, find, press } = await openCart(dress)
  const before = sums()[1]
  await find('coupon-input').setValue('DRESS10')
  // The code has been typed but not submitted. This press applies it and goes no further, so no
  // sign-in is asked for yet.
  await press('goToCheckoutButton')
  await expect.poll(() => find('coupon-button').text()).toBe('Отменить')
  expect(sums()[1]).not.toBe(before)
  expect(store.state.ui.activeModalName).toBe('')
  await press('coupon-button')
  await expect.poll(() => find('coupon-button').text()).toBe('Применить')
  // Pressed again until the cart is ready for it. With the code taken back, nothing is left to
  // apply, and the guest is asked to sign in.
  await expect.poll(() => press('goToCheckoutButton').then(() => store.state.ui.activeModalName)).toBe('login-modal')
  expect(sums()[1]).toBe(before)
})

test('a guest signs in on the way, and orders what was ticked', async () => {
  const cart = await openCart(dress, boots)
  const { store, storefront, router, page, find, press } = cart
  const phone = '+7 900 123-45-67'
  const { token } = await storefront.signIn({ phone, password: 'secret' })
  // Has to happen before the sign-in on the page. The dress is in both carts, the bag just in the
  // customer's own, the boots just in the guest's.
  await fillOwnCart(cart, token, dress, bag)
  await page.findAll('[type=checkbox]')[1].setValue(false)

  await press('goToCheckoutButton')
  await expect.poll(() => store.state.ui.activeModalName).toBe('login-modal')
  expect(store.state.basket.buttonsDisabled).toBe(true)
  // Closing the dialog without a sign-in gives up the way to the checkout, so the buttons have to
  // be released.
  await store.dispatch('ui/setActiveModalName', '')
  await expect.poll(() => store.state.basket.buttonsDisabled).toBe(false)

  await press('goToCheckoutButton')
  await expect.poll(() => store.state.ui.activeModalName).toBe('login-modal')
  await store.dispatch('user/loginByPhone', { username: phone, password: 'secret', constantPassword: true })
  await store.dispatch('ui/setActiveModalName', '')
  // This time the customer has signed in, so closing the dialog must not release the buttons: the
  // way to the checkout goes on by itself, and another click would disturb it.
  expect(store.state.basket.buttonsDisabled).toBe(true)
  expect(find('goToCheckoutButton').attributes('aria-busy')).toBe('true')
  await expect.poll(() => router.currentRoute.value.path).toBe('/checkout')

  const { chosenCart, totals } = checkoutOf(store.state)
  // Each of the two carts held one dress, and one is ordered, not two. The boots were left out
  // before the sign-in, and the bag was never ticked on this page; both stay among the three lines
  // of the cart.
  expect(chosenCart!.items.map(({ product_id, qty }) => [product_id, qty])).toEqual([[dress.childId, 1]])
  expect(store.state.basket.items.items).toHaveLength(3)
  expect(totals!.total_segments.at(-1)!.value).toBe(chosenCart!.items[0].row_total_with_discount)
})

test('a checkout that can’t be prepared leaves a cart that works', async () => {
  const { store, storefront, taskClient, router, find, press } = await openOwnCart(dress)
  await storefront.addFault({ path: setProducts, do: 'fail', times: 1 })
  await press('goToCheckoutButton')
  await expect.poll(() => store.getters['notification/notifications'].length).toBe(1)
  // A button that stayed disabled after the failure would leave the customer no second try.
  await expect.poll(() => find('goToCheckoutButton').attributes('disabled')).toBeUndefined()

  // Another tab changes the cart.
  const { item_id } = store.getters['basket/productsInCart'][0]
  await taskClient.post('/api/ext/bx-basket/items-qty', { cartItem: { item_id, qty: 3 } })
  await expect
    .poll(() => press('goToCheckoutButton').then(() => find('goToCheckoutButton').text()))
    .toContain('3 товара')
  await expect.poll(() => store.getters['notification/notifications'].at(-1)?.message).toContain('Корзина изменилась')
  // A changed number of pieces stops the way to the checkout, so that the customer sees the new
  // cart first.
  expect(router.currentRoute.value.path).toBe('/cart')
})

test('prices that have risen since the cart was loaded are told of on the way to the checkout', async () => {
  const { store, router, press } = await openOwnCart(dress)
  const { items: cart } = store.state.basket
  // Lowers the prices in the store, not on the server: a line that costs 4000 is remembered as
  // 3500, so the server's answer looks like a rise of 500. Unlike a changed number of pieces, this
  // doesn't hold up the checkout.
  const before = cart.items.map(line => ({ ...line, row_total_with_discount: line.row_total_with_discount - 500 }))
  store.commit('basket/saveItems', { ...cart, items: before })
  await press('goToCheckoutButton')
  await expect.poll(() => router.currentRoute.value.path).toBe('/checkout')
  expect(store.getters['notification/notifications'].at(-1)?.message).toContain('Цены в корзине выросли')
})

test('a coupon that has lapsed holds up the way to the checkout once, and says why', async () => {
  const { store, storefront, router, sums, find, press } = await openOwnCart(dress)
  const told = () => store.getters['notification/notifications'].at(-1)?.message
  const path = () => router.currentRoute.value.path
  const refuse = (times: number) =>
    storefront.addFault({ path: setProducts, do: 'fail', status: 400, body: { result: 'Срок истёк' }, times })
  const before = sums()[1]
  await find('coupon-input').setValue('DRESS10')
  await press('coupon-button')
  await expect.poll(() => find('coupon-button').text()).toBe('Отменить')
  const reduced = sums()[1]
  expect(reduced).not.toBe(before)

  await refuse(2) // also without the coupon, so it isn't the reason
  await expect.poll(() => press('goToCheckoutButton').then(told)).toBe('Срок истёк')
  await expect.poll(() => sums()[1]).toBe(reduced)

  // One refusal hits the call with the coupon; the next, without it, succeeds. So the coupon is
  // the reason: it is dropped and named in the notice, and the sum returns to the whole price.
  await refuse(1)
  await expect.poll(() => press('goToCheckoutButton').then(told)).toBe('Промокод не применён: Срок истёк')
  await expect.poll(() => sums()[1]).toBe(before)
  const isFree = () => find('goToCheckoutButton').attributes('disabled') === undefined
  await expect.poll(isFree).toBe(true)
  await press('goToCheckoutButton') // the second half of a double click
  // Checked without polling: a click that set off for the checkout would have disabled the button
  // by now. The customer has to get the chance to read why the price has changed.
  expect(isFree()).toBe(true)
  await expect.poll(() => press('goToCheckoutButton').then(path)).toBe('/checkout')
  expect((await storefront.getCalls(setProducts)).at(-1)?.body).toMatchObject({ coupon_code: '' })
})

test('the coupon of a checkout that was left applies in the cart, until it is taken back', async () => {
  const { store, storefront, page, mount, press } = await openOwnCart(dress)
  const openAgain = async () => {
    const again = mount(Cart)
    await expect.poll(() => again.find('[data-testid=coupon-button]').exists()).toBe(true)
    return again
  }
  await press('goToCheckoutButton')
  await expect.poll(() => store.state.route.path).toBe('/checkout')
  // The test has mounted the page itself, so the change of route doesn't remove it.
  page.unmount()
  const { cartId: quoteId } = checkoutOf(store.state)
  await store.dispatch('basket/applyCoupon', { quoteId, code: 'DRESS10' })

  // Lets the cart's own attempt to apply the checkout's coupon fail on opening. The code has to
  // stay in the field, so that the next press on the way to the checkout applies it.
  await storefront.addFault({ path: reckonCoupon, do: 'fail', times: 1 })
  const cart = await openAgain()
  const button = () => cart.get('[data-testid=coupon-button]')
  await expect.poll(() => store.getters['notification/notifications'].length).toBe(1)
  await expect.poll(() => button().text()).toBe('Применить')
  await cart.get('[data-testid=goToCheckoutButton]').trigger('click')
  await expect.poll(() => button().text()).toBe('Отменить')
  expect(store.getters['basket/couponApplied']).toBe('DRESS10')
  await button().trigger('click')
  await expect.poll(() => button().text()).toBe('Применить')
  const goOn = () => cart.get('[data-testid=goToCheckoutButton]').trigger('click')
  // What the device keeps would come back with a reload.
  await expect.poll(() => goOn().then(() => readCheckoutCache('coupon'))).toBe('')
  cart.unmount()
  expect((await openAgain()).get<HTMLInputElement>('[data-testid=coupon-input]').element.value).toBe('')
})

test('a cart that can’t be loaded is not an empty one', async () => {
  localStorage.setItem(cartKey, 'guest-1')
  // The key is set and the fault is passed before the start, since the cart may be loaded before a
  // test could add one.
  const { mount } = await openApp({
    path: '/cart',
    faults: [{ path: '/api/ext/bx-basket/items', do: 'fail', status: 400, times: 1 }],
  })
  const page = mount(Cart)
  await expect.poll(() => page.text()).toContain('Не удалось загрузить корзину')
  // Without a stored cart, the retry finds nothing to load, and now the cart may be called empty.
  localStorage.removeItem(cartKey)
  await page.get('[data-testid=loadFailure] button').trigger('click')
  await expect.poll(() => page.text()).toContain('Ваша корзина пустая')
})

test('what another tab has done with the cart shows when the customer comes back', async () => {
  const cart = await openCart(dress)
  const comeBack = () => document.dispatchEvent(new Event('visibilitychange'))
  await cart.taskClient.post('/api/cart/add-item', { cartItem: { product_id: boots.childId, qty: 1 } })
  comeBack()
  await expect.poll(cart.lines).toBe(2)
  // The line from the other tab is new here and so ticked: both the summary and the button count
  // it.
  expect(cart.sums()).toEqual(Array(2).fill(priceOf(cart, 0, 1)))

  // Stands for another tab that has put a different cart in place; the page has to follow the key
  // instead of showing its old lines.
  localStorage.setItem(cartKey, 'dropped')
  comeBack()
  await expect.poll(() => cart.find('emptyCartHeader').exists()).toBe(true)
})
