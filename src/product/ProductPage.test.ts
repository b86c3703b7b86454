/*
 * Mounts the whole app at an address and uses it as a customer would, against a storefront whose
 * requests can be made to fail, lag or answer rubbish. The tests start from openPage, some by way
 * of openAsMember, and get the app together with readers for the heading and the price. What takes
 * time is awaited with expect.poll. Where a late answer could spoil the page, the test first waits
 * longer than the delay it has set and then checks once more, without polling.
 */
import { openApp } from '@tests/openApp'
import { expect, onTestFinished, test, vi } from 'vitest'
import { listen } from '@/analytics/tell'
import RootComponent from '@/app/RootComponent.vue'
import { userTokenKey } from '@/data/storage/userKeys'
import { caseProduct, type ProductCase } from '../../sample/assortment/cases'
import type { Fault } from '../../sample/Shop'

const address = (name: ProductCase) => `/product/${caseProduct(name).record.url_key}`
const nameOf = (name: ProductCase) => caseProduct(name).record.name

async function openPage(path: string, ...faults: Fault[]) {
  const app = await openApp({ path, faults })
  const page = app.mount(RootComponent)
  app.store.commit('basket/setIsLoading', false) // as if the start of the session had loaded the cart
  // A function, so that each poll reads the page anew. While the element is missing, text()
  // throws, and expect.poll then simply tries again.
  const heading = () => page.find('h1').text()
  return { ...app, page, heading, price: () => page.find('[data-testid=finalPrice]').text() }
}

test('a link opens the size that it names', async () => {
  const [, , size] = caseProduct('priceBySize').sizes
  const { page, heading, price } = await openPage(`${address('priceBySize')}?size=${size.label}`)
  await expect.poll(heading).toBe(nameOf('priceBySize'))
  await expect.poll(() => page.find('[aria-pressed=true]').exists()).toBe(true)
  // The price proves that the size was taken from the link: without one, this product shows 4 990
  // ₽. Thousands are set off by a no-break space, which a plain space would not match.
  expect(price()).toBe('5\u00a0190 ₽')
  expect(page.find('[aria-pressed=true]').text()).toBe(size.label)
  await expect.poll(() => document.title).toContain(nameOf('priceBySize'))
})

test('the page does without what stands beside the product', async () => {
  const faults = [
    '/elastic/product/load-product-breadcrumbs',
    '/api/ext/bx-review',
    '/elastic/attribute',
    '/es/configs',
  ]
  // Four of the side requests fail outright and a fifth gets an unusable answer, so both ways of
  // going wrong are covered at once.
  const { heading } = await openPage(address('plain'), ...faults.map((path): Fault => ({ path, do: 'fail' })), {
    path: '/elastic/product/load-related-products',
    do: 'rubbish',
  })
  await expect.poll(heading).toBe(nameOf('plain'))
})

test('a product that is not there, or does not load, never shows the one before', async () => {
  const { router, store, page, heading, storefront } = await openPage(address('plain'))
  await expect.poll(heading).toBe(nameOf('plain'))
  await router.push('/product/no/such/thing')
  await expect.poll(() => store.state.ui.errorStatus).toBe(404)

  const prices = '/elastic/product/load-product-dynamic-info'
  // The fault below is good for one request only. The first product's price request has to be out
  // before it is set, or that request could use it up and the next product would load normally.
  await expect.poll(() => storefront.getCalls(prices)).toHaveLength(1)
  await storefront.addFault({ path: prices, do: 'fail', times: 1 })
  await router.push(address('catalogRule'))
  await expect.poll(() => page.find('[data-testid=loadFailure]').exists()).toBe(true)
  // The failure must take the place of the old product, not appear next to it.
  expect(page.text()).not.toContain(nameOf('plain'))
})

test('of two products tapped one after the other, the last one opens', async () => {
  const { router, heading, storefront, store } = await openPage(address('plain'))
  await expect.poll(heading).toBe(nameOf('plain'))
  // Only the first page request is slow, so its answer comes after the later products have been
  // asked for.
  await storefront.addFault({ path: '/elastic/product/load-product-page', do: 'delay', ms: 100, times: 1 })
  // The next press may come while the product before still opens or loads.
  await Promise.all([router.push(address('catalogRule')), router.push(address('longName'))])
  await router.push(address('specialPrice'))
  await expect.poll(heading).toBe(nameOf('specialPrice'))
  // 150 ms outlast the delay of 100 ms: by now the late answer is in, and it must not have
  // replaced the last product.
  await new Promise(resolve => setTimeout(resolve, 150))
  expect(heading()).toBe(nameOf('specialPrice'))
  // Loads that were overtaken must not leave the loading state switched on.
  await expect.poll(() => store.state.ui.productLoading).toBe(false)
})

test('who comes back from the cart finds the product as they left it, also without a connection', async () => {
  const { router, page, heading, price, storefront } = await openPage(`${address('priceBySize')}?size=46`)
  await expect.poll(() => page.find('[data-testid=finalPrice]').exists()).toBe(true)
  await router.push('/cart')
  await storefront.addFault({ path: '/elastic/product', do: 'fail' })
  await router.push(address('priceBySize'))
  // Read at once, without polling: the product and the price of size 46 have to be there as soon
  // as the navigation ends, although this address names no size. The second reading, 100 ms later,
  // shows that the failing requests don't take them away.
  expect([heading(), price()]).toEqual([nameOf('priceBySize'), '5\u00a0290 ₽'])
  await new Promise(resolve => setTimeout(resolve, 100))
  expect([heading(), price()]).toEqual([nameOf('priceBySize'), '5\u00a0290 ₽'])
})

test('the chosen size goes into the cart, and the button then leads there', async () => {
  const { page, storefront, store, router } = await openPage(`${address('priceBySize')}?size=44`)
  const button = () => page.find('[data-testid=addToCart]')
  await expect.poll(() => button().exists()).toBe(true)
  const { element } = button()
  // click() on the element runs its handlers immediately, so both taps fall before Vue can render
  // the button anew. The second one must not send another request, which the empty list of others
  // checks at the end.
  for (let taps = 0; taps < 2; taps++) (element as HTMLElement).click()
  // Gives false while the button is gone, and its text once it is back.
  await expect.poll(() => button().exists() && button().text()).toBe('Перейти в корзину')
  expect(store.getters['notification/notifications'].at(-1)?.message).toContain('успешно добавлен в корзину')
  await button().trigger('click')
  await expect.poll(() => router.currentRoute.value.path).toBe('/cart')
  const [addition, ...others] = await storefront.getCalls('/api/cart/add-item')
  // The cart is sent the id of the size, so it is looked up by the label from the address.
  const { id } = caseProduct('priceBySize').sizes.find(({ label }) => label === '44')!
  expect(addition!.body).toMatchObject({ cartItem: { product_id: id, qty: 1 } })
  expect(others).toEqual([])
})

test('what could not be added says why, and the next press tries again', async () => {
  const fault: Fault = { path: '/api/cart/add-item', do: 'fail', times: 1 }
  const { page } = await openPage(address('plain'), fault)
  const button = () => page.find('[data-testid=addToCart]')
  await expect.poll(() => button().exists()).toBe(true)
  await button().trigger('click')
  await expect.poll(() => page.find('[data-testid=addToCartError]').exists()).toBe(true)
  await expect.poll(() => button().exists()).toBe(true)
  await button().trigger('click')
  // useAddToCart clears the message before it sends the request, so one render after the press it
  // is gone and no polling is needed.
  expect(page.find('[data-testid=addToCartError]').exists()).toBe(false)
  await expect.poll(() => button().exists() && button().text()).toBe('Перейти в корзину')
})

test('whose session has ended can add the product right after signing in', async () => {
  const { page, storefront, store } = await openPage(address('plain'))
  // Signs in at the storefront and hands the new token to the store. It is used twice: before the
  // session ends and after.
  const signIn = async () => store.dispatch('user/authorization', (await storefront.signIn()).token)
  await signIn()
  await store.dispatch('user/startSession')
  const button = () => page.find('[data-testid=addToCart]')
  await expect.poll(() => button().exists()).toBe(true)
  const body = { result: { error: 'Ваша сессия устарела' } }
  // The end of a session arrives with status 200, so only the text in the body gives it away. The
  // app answers by emptying the token.
  await storefront.addFault({ path: '/api/cart/add-item', do: 'fail', status: 200, body, times: 1 })
  await button().trigger('click')
  await expect.poll(() => store.state.user.token).toBe('')
  await signIn()
  // An ended session leaves no error under the button, because useAddToCart returns before it sets
  // one.
  expect(page.find('[data-testid=addToCartError]').exists()).toBe(false)
  await expect.poll(() => button().exists()).toBe(true)
  await button().trigger('click')
  await expect.poll(() => button().exists() && button().text()).toBe('Перейти в корзину')
})

test('a piece that went into the cart while the answer was lost is there', async () => {
  // Here a failed answer doesn't mean a failed addition: the piece is in the cart despite the 502,
  // so the page has to report success and show no error.
  const fault: Fault = { path: '/api/cart/add-item', do: 'lose', status: 502 }
  const { page, store } = await openPage(address('plain'), fault)
  const button = () => page.find('[data-testid=addToCart]')
  await expect.poll(() => button().exists()).toBe(true)
  await button().trigger('click')
  await expect.poll(() => button().exists() && button().text()).toBe('Перейти в корзину')
  expect(page.find('[data-testid=addToCartError]').exists()).toBe(false)
  expect(store.getters['notification/notifications'].at(-1)?.message).toContain('успешно добавлен в корзину')
})

test('a tap on a size lays it over the product; of quick taps the last one counts', async () => {
  const { page, price, storefront } = await openPage(address('priceBySize'))
  await expect.poll(() => page.findAll('[data-testid=productSizes] [aria-pressed]').length).toBe(8)
  const tap = (label: string) => {
    const tile = page.findAll('[data-testid=productSizes] [aria-pressed]').find(tile => tile.text() === label)
    return tile!.trigger('click')
  }
  // Delays the request for 42 alone, so that its answer comes after the one for 46. Applied in the
  // order of arrival, the answers would leave the price of the wrong size.
  await storefront.addFault({ path: '/elastic/product/load-product-dynamic-info', do: 'delay', ms: 100, times: 1 })
  await tap('42')
  await tap('46')
  await expect.poll(price).toBe('5\u00a0290 ₽')
  await new Promise(resolve => setTimeout(resolve, 150))
  expect(price()).toBe('5\u00a0290 ₽')
  expect(page.find('[data-testid=productSizes] [aria-pressed=true]').text()).toBe('46')
})

test('a size shows as chosen at once, and is bought once it is there; one that does not come takes that back', async () => {
  const { page, price, storefront, store } = await openPage(address('priceBySize'))
  const tap = (label: string) =>
    page
      .findAll('[data-testid=productSizes] [aria-pressed]')
      .find(tile => tile.text() === label)!
      .trigger('click')
  const buy = () => page.find('.add-to-cart button').trigger('click')
  const chosen = () => page.find('[data-testid=productSizes] [aria-pressed=true]').text()
  await expect.poll(() => page.find('[data-testid=addToCart]').exists()).toBe(true)

  const path = '/elastic/product/load-product-dynamic-info'
  await storefront.addFault({ path, do: 'delay', ms: 100, times: 1 })
  await tap('46')
  // The tile changes at once, while the price stays that of the size before until the answer is
  // in.
  expect([chosen(), price()]).toEqual(['46', '4\u00a0990 ₽'])
  // Pressed while size 46 is still loading. The addition has to wait for it and then carry the id
  // of 46, not that of the size whose price still shows.
  await buy()
  await expect.poll(() => storefront.getCalls('/api/cart/add-item')).toHaveLength(1)
  const [addition] = await storefront.getCalls('/api/cart/add-item')
  const { id } = caseProduct('priceBySize').sizes.find(({ label }) => label === '46')!
  expect(addition!.body).toMatchObject({ cartItem: { product_id: id, qty: 1 } })
  expect(price()).toBe('5\u00a0290 ₽')

  // Back to the size whose price still shows.
  await storefront.addFault({ path, do: 'delay', ms: 100, times: 1 })
  await tap('42')
  await tap('46')
  // Long enough for the delayed answer to come in; it must not disturb the return to 46.
  await new Promise(resolve => setTimeout(resolve, 200))
  expect(price()).toBe('5\u00a0290 ₽')

  await storefront.addFault({ path, do: 'fail' })
  // Keeps the errors that this step provokes out of the test's output.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  await tap('42')
  expect(chosen()).toBe('42')
  await buy()
  await expect
    .poll(() => store.getters['notification/notifications'].at(-1)?.message)
    .toContain('Не удалось выбрать размер')
  // The choice falls back to 46, the last size that did load, and its price stays with it.
  expect([chosen(), price()]).toEqual(['46', '5\u00a0290 ₽'])
  // The one call is the earlier purchase of 46, so the press on a size that never came has sent
  // nothing.
  expect(await storefront.getCalls('/api/cart/add-item')).toHaveLength(1)
})

// text() joins neighbouring elements without a space, hence "сэкономите1". The last text stops
// before the time left, which changes from run to run.
test.for<[ProductCase, string]>([
  ['catalogRule', 'Вы сэкономите1\u00a0000 ₽'],
  ['stripWithRules', 'Скидка за вторую вещь'],
  ['stripWithTimer', 'Неделя женской моды: −20% ещё '],
])('the page tells what a discount is made of: %s', async ([kind, told]) => {
  const { page, heading } = await openPage(address(kind))
  await expect.poll(heading).toBe(nameOf(kind))
  await expect.poll(() => page.find('.price-block').text()).toContain(told)
})

test('a promotion that ends while the page is open takes its price along', async () => {
  // Fakes only intervals, so the test can move the page's ticking forward while timeouts run on in
  // real time.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  onTestFinished(() => void vi.useRealTimers())
  const { price, storefront, taskClient } = await openPage(address('stripWithoutTimer'))
  await expect.poll(price).toBe('3\u00a0992 ₽')
  // Four days, or 5760 minutes, take the storefront's clock past the end of the promotion. The app
  // learns of it from the next answer and acts on it at a later tick: 3 992 ₽, which is 4 990 ₽
  // less 20 percent, goes back to 4 990 ₽.
  await storefront.passMinutes(4 * 24 * 60)
  await taskClient.post('/api/cart/create') // any answer tells the storefront's time
  await vi.advanceTimersByTimeAsync(5000)
  await expect.poll(price).toBe('4\u00a0990 ₽')
})

test('who comes back to the tab finds what has sold out meanwhile', async () => {
  const { page, storefront } = await openPage(address('oneSize'))
  const button = () => page.find('[data-testid=addToCart]').exists()
  await expect.poll(button).toBe(true)
  await storefront.sellOut(caseProduct('oneSize').sizes[0].id)
  // Nothing else tells the page about the sale, so this event has to make it ask for the stock
  // again.
  document.dispatchEvent(new Event('visibilitychange'))
  await expect.poll(button).toBe(false)
})

test('a size that is left in shops only stays chosen after "back"', async () => {
  const { page, router, store } = await openPage(address('someSizesGone'))
  const chosen = () => page.find('[data-testid=productSizes] [aria-pressed=true]').text()
  const { label } = caseProduct('someSizesGone').sizes[2]
  await expect.poll(() => page.find('[data-testid=productSizes]').exists()).toBe(true)
  const tiles = page.findAll('[data-testid=productSizes] [aria-pressed]')
  await tiles.find(tile => tile.text() === label)!.trigger('click')
  // The choice has to have reached the store before the page is left, or there would be nothing to
  // come back to.
  await expect.poll(() => store.getters['product/chosenSize']?.labelSize).toBe(label)

  await router.push(address('plain'))
  await expect.poll(() => page.find('h1').text()).toBe(nameOf('plain'))
  router.back()
  await expect.poll(() => page.find('h1').text()).toBe(nameOf('someSizesGone'))
  // Checked only after loading has ended, because the fresh answer could still undo the choice.
  await expect.poll(() => store.state.ui.productLoading).toBe(false)
  expect(chosen()).toBe(label)
})

/** The shop with a customer of level 7, who gets another 5 percent off. */
async function openAsMember() {
  // Starts at the cart, so that no product is opened before the customer is signed in.
  const app = await openPage('/cart')
  const { token } = await app.storefront.signIn({
    loyalty_program: { status: 1, current_level: { percent_discount: 7 } },
    need_check_customer_segment: true,
    custom_attributes: [{ attribute_code: 'bpm_contact_id', value: 'c-1' }],
  })
  localStorage.setItem(userTokenKey, token)
  await app.store.dispatch('user/startSession')
  app.store.commit('user/UPD_USER_SESSION_STATUS', true)
  return app
}

test('bonuses are promised for what the customer pays, not for the price before the promotion', async () => {
  const { router, price, storefront } = await openAsMember()
  await router.push(address('stripAsOwnPrice'))
  const calls = () => storefront.getCalls('/api/ext/bx-bonuses/product')
  // The request carries hundredths of a rouble: 399200 is 3 992 ₽, or 4 990 ₽ less 20 percent.
  await expect.poll(calls).toMatchObject([{ body: { productInfo: { price: '399200' } } }])
  expect(price()).toBe('4\u00a0990 ₽')
})

test('trackers hear what a member pays, for each product of a visit', async () => {
  const told: unknown[] = []
  // The content comes as JSON text; only the price of each viewed product is kept.
  listen((name, content) => name === 'trackProductViewed' && told.push(JSON.parse(content!).price))
  told.length = 0 // of the tests before
  const { router, storefront } = await openAsMember()
  // The customer's segment comes late, so a report that didn't wait for it would carry a price
  // that is too high.
  await storefront.addFault({ path: '/api/ext/bx-segment', do: 'delay', ms: 100 })
  for (const name of ['plain', 'priceBySize'] as const) {
    await router.push(address(name))
    await expect.poll(() => told.length).toBe(name === 'plain' ? 1 : 2)
  }
  // 4 990 less 7 percent is 4 640.70, and another 5 percent off that gives 4 408.67, told as 4
  // 409. Exactly two entries also mean that neither product was reported twice.
  expect(told).toEqual([4409, 4409])
})
