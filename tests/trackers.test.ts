/*
 * Follows what trackers are told while a customer looks around, resets a password or buys
 * something. Pages run the sample's tracker scripts, whose notes the tests read back with
 * `storefront.getTracked`. Notes arrive some time after the action, so most checks poll. Before a
 * click that should be reported, the tests let the customer act once with `use` and wait with
 * `untilListening`, or the click could come before the app handles it. Other tests replace the
 * scripts or drop an answer, to see that the shop goes on and tells nothing twice.
 */
import type { Page, Route } from 'playwright-core'
import { expect } from 'vitest'
import type { controls } from '../sample/controls'
import { test as base } from './browserTest'

/** A shop with all trackers. The sample's stand-ins for them note what they are told. */
const test = base.extend('settings', { TRACKERS: 'sample' })

/**
 * Counts as the customer's first action, which the tests perform before they expect any record.
 */
const use = (page: Page) => page.mouse.move(300, 300)
/** Waits until the tiles are awake: then their links have a symbol under which Vue keeps listeners. */
const untilListening = (page: Page) =>
  page.waitForFunction(() => {
    // No link gives null and no listener gives 0. Both are falsy, so the wait goes on.
    const link = document.querySelector('a[href*="/product/"]')
    return link && Object.getOwnPropertySymbols(link).length
  })
/**
 * Page views have a `content-name`, and steps of a sale have `ecommerce`. The checks below sort
 * the records by these fields.
 */
type Records = { event?: string; eventLabel?: string; ecommerce?: object; 'content-name'?: string }[]
const recordsOf = async ({ getTracked }: ReturnType<typeof controls>) =>
  (await getTracked('gtm')).map(({ record }) => record) as Records

test('the tag manager hears of everything, in order, also of what happened before it was there', async ({
  storefront,
  openPage,
}) => {
  const page = await openPage('/catalog/zhenskaya-odezhda/platya')
  await use(page)
  await untilListening(page)
  await page.locator('a[href*="/product/"]').first().click()
  await page.waitForURL('**/product/**')
  // One such record comes from the listing and one from the product, hence the two expected below.
  const trails = async () => (await recordsOf(storefront)).filter(({ event }) => event === 'ecommerceCatalog')
  await expect
    .poll(async () => (await recordsOf(storefront)).some(({ event }) => event === 'ecommerceDetail'))
    .toBe(true)
  await expect.poll(trails).toHaveLength(2)

  // Taken once, after both waits, so that the checks below see the same complete list.
  const records = await recordsOf(storefront)
  const product = new URL(page.url()).pathname
  // Records without a name become empty lists and vanish, which leaves the page views in their
  // order.
  expect(records.flatMap(record => record['content-name'] ?? [])).toEqual([
    '/catalog/zhenskaya-odezhda/platya',
    product,
  ])
  expect((await trails()).map(({ eventLabel }) => eventLabel)).toEqual([
    expect.stringMatching(/Женщины\/Платья\/Платья$/),
    expect.stringMatching(/Женщины\/Платья\/.*Velmora/),
  ])
  const sales = records.filter(({ ecommerce }) => ecommerce)
  // The click belongs to the listing and has to be told before the product's page reports itself.
  expect(sales.map(({ event }) => event)).toEqual(['ecommerceProduct_Clicks', 'ecommerceDetail'])
  expect(sales[0].ecommerce).toMatchObject({
    click: { actionField: { list: 'catalog' }, products: [{ id: expect.any(Number), quantity: 1, brand: 'Velmora' }] },
  })
})

test('no tracker learns what a letter’s link carries', async ({ storefront, openPage }) => {
  const email = 'anna.k@example.com'
  await storefront.signIn({ phone: '+7 900 123-45-67', email })
  const asking = await openPage('/customer/account/reset-password')
  await asking.getByLabel('Введите электронную почту или телефон').fill(email)
  await asking.keyboard.press('Enter')
  // The token is read only after this message, when the storefront has handled the request.
  await asking.getByText('вы получите письмо').waitFor()

  const token = (await storefront.getPasswordToken(email))!
  // Both secrets of the letter, the address and the token, are in the query of this link.
  const page = await openPage(`/customer/account/createpassword?id=${email}&token=${token}`)
  await use(page)
  await page.getByLabel('Новый пароль', { exact: true }).fill('velvet-32')
  const isTold = async () =>
    (await recordsOf(storefront)).some(record => record['content-name']?.endsWith('/createpassword'))
  // Waits for the view to be told. Without it, the checks below would also pass if no tracker had
  // heard anything yet.
  await expect.poll(isTold).toBe(true)
  const views = (await recordsOf(storefront)).flatMap(record => record['content-name'] ?? [])
  // `includes` also finds a path with its query, so a second view that carries the secrets would
  // count here.
  expect(views.filter(path => path.includes('/createpassword'))).toHaveLength(1)
  // Without a name, this covers the records of all trackers, not just the tag manager's.
  const told = JSON.stringify(await storefront.getTracked())
  expect(told).not.toContain(token)
  expect(told).not.toContain(email)
})

/** A tracker's script whose functions all fail. */
const broken = `{
  const fail = () => { throw new Error('broken tracker') }
  const lists = ['dataLayer', 'dataLayerYa', 'customerEvents', '_tmr', 'rrApiOnReady']
  for (const name of lists) if (window[name]) window[name].push = fail
  window.ym = fail
  window.VK = { Retargeting: { Init: fail, ProductEvent: fail } }
}`

// Three ways to fail: the request is blocked, it stays open for ever, or the script loads and then
// throws at every call.
test.for([
  ['refused', route => route.abort('blockedbyclient')],
  ['never answered', () => {}],
  ['broken', route => route.fulfill({ contentType: 'text/javascript', body: broken })],
] as [string, (route: Route) => unknown][])(
  'a tracker whose script is %s changes nothing for the customer',
  async ([, answer], { storefront, openPage }) => {
    // The wait has to begin before the page opens; it wouldn't notice a request that was made
    // earlier.
    let asked: Promise<unknown> | undefined
    const page = await openPage('/product/sample-plain', {
      expected: /trackers/,
      async prepare(page) {
        await page.route(/trackers\/\w+\.js/, answer)
        asked = page.waitForRequest(/trackers\/gtm\.js/)
      },
    })
    await use(page)
    await asked
    await page.getByRole('banner').getByRole('link', { name: 'Вельмора' }).first().click()
    // Waits just for the new address. A script that is never answered can hold back the load
    // event.
    await page.waitForURL(/:\d+\/$/, { waitUntil: 'commit' })
    await page.getByTestId('openMicrocart').click()
    await page.waitForURL('**/cart', { waitUntil: 'commit' })
    // In none of the cases does the sample's own script run, so nothing may be noted.
    expect(await storefront.getTracked('gtm')).toEqual([])
  },
)

/** Expects these records in any order, since a picture's request and a script's may overtake each other. */
const anyOrder = (...records: object[]) =>
  expect.arrayContaining(records.map(record => expect.objectContaining(record)))

test('each other tracker hears in its own words of a visit and an addition to the cart', async ({
  storefront,
  openPage,
}) => {
  // On a phone's width, little of the page is in view, so few things are reported.
  const page = await openPage('/product/sample-plain', { width: 390 })
  await use(page)
  await page.getByTestId('addToCart').first().click()

  // Returns a poll, which needs a matcher and an `await`: it reads the records again until they
  // match.
  const told = (tracker: string) =>
    expect.poll(async () => (await storefront.getTracked(tracker)).map(({ record }) => record))
  // Compares length and order, but of each record only the fields given here.
  await told('yandex').toMatchObject([
    { command: 'init', values: [{ ecommerce: 'dataLayerYa' }] },
    { ecommerce: { detail: { products: [{ position: 1 }] } } },
    { ecommerce: { add: { products: [{ position: 1 }] } } },
  ])
  await told('rrocket').toMatchObject([{ name: 'groupView' }, { name: 'addToBasket' }])
  await told('vk').toEqual(
    anyOrder({ pixel_id: 'VK-SAMPLE' }, { name: 'Init' }, { name: 'ProductEvent' }, { name: 'ProductEvent' }),
  )
  await told('topMail').toMatchObject([{ type: 'pageView', pid: 'USER_ID' }])
  await told('adriver').toEqual(anyOrder({ bt: '62' }, { sz: 'knopka_korzina' }))
  await page.goto('/shops')
  await told('adriverShops').toEqual(['loaded'])
})

test('every look at a listing or a product is told once, also on the way back', async ({ storefront, openPage }) => {
  const page = await openPage('/catalog/zhenskaya-odezhda/platya', { cookies: { 'cookie-policy-viewed': 'true' } })
  const told = async () =>
    (await storefront.getTracked('rrocket')).map(({ record }) => (record as { name: string }).name)
  await use(page)
  await untilListening(page)
  await page.locator('a[href*="/product/"]').first().click()
  const looks = ['categoryView', 'groupView']
  await expect.poll(told).toEqual(looks)
  // Each step returns to the page before the last, so its look is the last but one: category,
  // group, then category, group, category. That makes five in all.
  for (const lead of [() => page.goBack(), () => page.goForward(), () => page.goBack()]) {
    await lead()
    looks.push(looks.at(-2)!)
    await expect.poll(told).toEqual(looks)
  }
  expect(await page.title()).toContain('Платья женские')

  const trails = async () => (await recordsOf(storefront)).filter(({ event }) => event === 'ecommerceCatalog')
  await expect.poll(trails).toHaveLength(looks.length)
  // Splitting gives one part more than there are matches. Three of the five looks are at the
  // listing.
  const lists = async () => JSON.stringify(await storefront.getTracked('vk')).split('view_category').length - 1
  await expect.poll(lists).toBe(3)
  // The way to another listing is given up.
  await page.route('**/load-products-for-catalog', () => {})
  const [other, same] = ['palto', 'platya'].map(name => page.locator(`main nav a[href$="/${name}"]`).first())
  // This request stays unanswered because of the route above, so the listing remains in its
  // reloading state until the customer chooses the current one again.
  await other.dispatchEvent('click')
  await page.locator('.reloading').waitFor()
  await same.dispatchEvent('click')
  await page.locator('.reloading').waitFor({ state: 'detached' })
  // Nothing should happen, so there is no event to wait for. A wrong record gets this time to
  // arrive.
  await page.waitForTimeout(300)
  expect(await lists()).toBe(3)
})

const address = {
  id: 71,
  firstname: 'Анна',
  lastname: 'Королёва',
  telephone: '79001234567',
  region: { region: 'г Москва', region_id: 77 },
}

test('from the start page to the bank each step of a sale is told once and in order', async ({
  storefront,
  openPage,
}) => {
  const customer = { phone: '+7 900 123-45-67', firstname: 'Анна', lastname: 'Королёва', email: 'anna.k@example.com' }
  // The customer exists with an address before the page opens, and the token makes the page start
  // signed in.
  const { token } = await storefront.signIn({ ...customer, addresses: [address], default_shipping: address.id })
  const page = await openPage('/', { cookies: { 'cookie-policy-viewed': 'true' }, token })
  await use(page)
  await page.locator('#app a[href*="/catalog/"]:visible').first().click()
  await page.waitForURL('**/catalog/**')
  await untilListening(page)
  await page.locator('a[href*="/product/"]:visible').first().click()
  await page.waitForURL('**/product/**')
  await page.getByTestId('addToCart').first().click()
  await page.locator('dialog[open]').waitFor()
  // The dialog that follows an addition would cover the button of the cart.
  await page.keyboard.press('Escape')
  await page.getByTestId('openMicrocart').click()
  await page.getByTestId('goToCheckoutButton').click()
  await page.getByRole('button', { name: 'Самовывоз' }).click()
  await page.getByTestId('pickupAddress-0').click()
  await page.getByRole('button', { name: 'Забрать в этом пункте' }).click()
  await page.getByTestId('payment-method-rbs').click()
  await page.getByTestId('personalDetailAgreement').getByRole('checkbox').check()
  // This tab has to reach the checkout while the cart is still full. It is used again after the
  // payment, when its state is out of date.
  const otherTab = await page.context().newPage()
  await otherTab.goto('/checkout')
  await otherTab.getByRole('button', { name: 'Самовывоз' }).waitFor()
  // On a slow phone, the bank's page may open before the trackers have got their calls.
  const devTools = await page.context().newCDPSession(page)
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 10 })
  await page.getByRole('button', { name: 'Оплатить', exact: true }).last().click()
  await page.waitForURL('**/media/bank/**')

  const sales = async () => (await recordsOf(storefront)).filter(({ ecommerce }) => ecommerce).map(({ event }) => event)
  // If there is time, the other tab reports its checkout, too. That record counts once.
  const isOwn = (event: unknown, index: number, all: unknown[]) =>
    event !== 'ecommerceCheckout1' || all.indexOf(event) === index
  // If `ecommerceCheckout1` is there twice, `indexOf` finds the first, so only the second is
  // dropped. Any other step that is told twice still fails the comparison.
  await expect
    .poll(async () => (await sales()).filter(isOwn))
    .toEqual([
      'ecommerceProduct_Clicks',
      'ecommerceDetail',
      'ecommerceAdd',
      'ecommerceCart',
      'ecommerceCheckout1',
      'ecommerceCheckout2',
      'ecommercePurchase_test',
    ])
  // The keys name the action: a record with `currencyCode` and `add` gives `add`. Records without
  // `ecommerce`, such as the first command, give nothing.
  const counted = (await storefront.getTracked('yandex')).flatMap(({ record }) =>
    Object.keys((record as { ecommerce?: object }).ecommerce ?? {}).filter(name => name !== 'currencyCode'),
  )
  expect(counted).toEqual(['click', 'detail', 'add', 'purchase'])

  await otherTab.getByRole('button', { name: 'Самовывоз' }).click()
  await otherTab.waitForURL('**/customer/order-view/**') // the tab has noticed the order, and leads to it
  // The outdated tab has led to the existing order without a second purchase being told.
  expect((await sales()).filter(event => event === 'ecommercePurchase_test')).toHaveLength(1)
})
