/*
 * Walks through the product page in a browser, with much weight on the time before it is alive.
 * Several tests hold back scripts, slow an answer or press at once, then check on the screen or in
 * the storefront's record of calls that the press took effect. Others measure what a customer
 * would see move or vanish: the gallery's place, shifts when a member's price comes, the frames
 * between a tile and its product. Faults are set before the action that they should meet.
 */
import { devices } from 'playwright-core'
import { expect } from 'vitest'
import { caseProduct } from '../sample/assortment/cases'
import type { controls } from '../sample/controls'
import { makeOld, test } from './browserTest'
import { findShifts } from './findShifts'
import { tokenOfFirst } from './signInFirst'

const { record, sizes } = caseProduct('catalogRule')
const address = `/product/${record.url_key}`

test.for([390, 1440])('a product can be read without scripts, %i px wide', async (width, { openPage }) => {
  // Without scripts, what is read here must be in the page that the server sends.
  const page = await openPage(address, { width, javaScriptEnabled: false })
  expect(await page.title()).toContain(record.name)
  const text = await page.locator('main').innerText()
  // The thousands are set off by a no-break space, written as an escape because it looks like a
  // plain one but would not match it.
  for (const part of [record.name, '3\u00a0990 ₽', '4\u00a0990 ₽', sizes[0].label, record.short_description!]) {
    expect(text).toContain(part)
  }
})

test('blocks below the first screen sleep until the customer comes near', async ({ openPage }) => {
  const page = await openPage(address, devices['Pixel 7'])
  // Gives the block time to wake by mistake; asked at once, `false` would prove nothing.
  await page.waitForTimeout(1000)
  const button = page.getByTestId('openCompleteLook')
  /** When a part is awake, its elements have a symbol under which Vue keeps their listeners. */
  const isAwake = () => button.evaluate(element => Object.getOwnPropertySymbols(element).length > 0)
  expect(await isAwake()).toBe(false)
  await page.getByText('Заверши свой образ').scrollIntoViewIfNeeded()
  await expect.poll(isAwake).toBe(true)
  // At the top of the page, the tab bar hides. Further down it shows again.
  await expect.poll(() => page.locator('nav.tabs').isVisible()).toBe(true)
})

test('a picture comes closer, and the gallery then stands where the customer left off', async ({ openPage }) => {
  const page = await openPage(address, { prepare: makeOld })
  await page.getByRole('button', { name: 'Увеличить фото 1 из 3' }).press('Enter')
  const overlay = page.getByTestId('galleryOverlay')
  await overlay.press('ArrowRight')
  await expect.poll(() => overlay.getByRole('status').innerText()).toBe('Фото 2 из 3')

  const picture = overlay.getByRole('img').nth(1)
  await expect.poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0)
  await expect.poll(async () => (await picture.boundingBox())!.x).toBeGreaterThan(0)
  // Measured when the picture has loaded and before any zooming: all later values of `zoom` are
  // relative to this width.
  const { width } = (await picture.boundingBox())!
  const zoom = async () => Math.round(((await picture.boundingBox())!.width / width) * 10) / 10
  await overlay.press('+')
  await expect.poll(zoom).toBeGreaterThan(1.2)
  await overlay.press('-')
  await expect.poll(zoom).toBe(1)
  await picture.click()
  await expect.poll(zoom).toBeGreaterThan(2)

  await page.keyboard.press('Escape')
  const shown = page.getByRole('button', { name: 'Увеличить фото 2 из 3' })
  const { x: left } = (await page.locator('.product-gallery').boundingBox())!
  // Photo 2 was the last one in the overlay, so its left edge must meet that of the gallery.
  // Rounding forgives a fraction of a pixel.
  await expect.poll(async () => Math.round((await shown.boundingBox())!.x)).toBe(Math.round(left))
})

test('without a look of its own, a product brings others of its category as soon as the customer gets there', async ({
  openPage,
  storefront,
}) => {
  const page = await openPage(`/product/${caseProduct('noRelated').record.url_key}`, devices['Pixel 7'])
  const path = '/elastic/product/load-related-products'
  expect(await storefront.getCalls(path)).toEqual([])
  const row = page.locator('section.related-products')
  const heading = row.getByRole('heading', { name: 'Вас может заинтересовать' })
  // Blocks above may wake and move it out of view again.
  await expect
    .poll(async () => {
      await page.locator('.related-products').scrollIntoViewIfNeeded()
      return heading.count()
    })
    .toBe(1)
  expect(await row.getByRole('article').count()).toBeGreaterThan(1)
  expect(await row.getByText('или от').count(), 'the price by instalments').toBeGreaterThan(0)
  expect(await storefront.getCalls(path)).toHaveLength(1)
})

/** The sizes of the plain product that the app has put into the cart. */
async function addedSizes(storefront: ReturnType<typeof controls>) {
  // Each call gives one entry, in order, so a press that is taken twice shows as two sizes. An id
  // that is not of the plain product becomes undefined.
  const calls = await storefront.getCalls('/api/cart/add-item')
  const ids = calls.map(({ body }) => (body as { cartItem: { product_id: number } }).cartItem.product_id)
  return ids.map(id => caseProduct('plain').sizes.find(size => size.id === id)?.label)
}

test('what is pressed before the page has come alive counts, also while the cart is still to come', async ({
  storefront,
  openPage,
}) => {
  const { token } = await storefront.signIn({ phone: '+7 900 123-45-67' })
  // A guest first, then a signed-in customer. Both use the same storefront, so their calls add up
  // to the two sizes expected at the end.
  for (const customer of [{}, { token }]) {
    let press: Promise<unknown> | undefined
    const page = await openPage('/product/sample-plain', {
      ...customer,
      ...devices['Pixel 7'],
      async prepare(page) {
        await page.route('**/*.js', async route => {
          // Scripts wait for the whole press, so none of those files can run before it is done.
          // `press` is set below, before the page asks for its first script.
          await press
          await route.continue()
        })
        // Started but not awaited: the clicks wait for elements that appear once the page is
        // opened. The last step waits until the button bears `data-waits`, which it must get while
        // the script files are still held.
        press = page
          .getByTestId('productSizes')
          .getByRole('button', { name: '48' })
          .click()
          .then(() => page.getByTestId('addToCart').click())
          .then(() => page.locator('[data-testid=addToCart][data-waits]').waitFor())
      },
    })
    await page.getByRole('heading', { name: 'Товар успешно добавлен в корзину' }).waitFor()
  }
  expect(await addedSizes(storefront)).toEqual(['48', '48'])
})

test('what is pressed while only the frame around the page is alive counts once', async ({ storefront, openPage }) => {
  // Runs in the page before its own scripts, so it can use nothing from outside itself. Vue sets
  // `__vue_app__` on the element where it mounts an app; the setter turns that moment into a
  // signal.
  const pressAtOnce = () =>
    Object.defineProperty(Element.prototype, '__vue_app__', {
      async set() {
        await null // the frame of the page has just been mounted
        const [size] = [...document.querySelectorAll<HTMLElement>('[data-testid=productSizes] button')].filter(
          button => button.textContent.trim() === '48',
        )
        size!.click()
        document.querySelector<HTMLElement>('[data-testid=addToCart]')!.click()
      },
    })
  const page = await openPage('/product/sample-plain', {
    ...devices['Pixel 7'],
    prepare: page => page.addInitScript(pressAtOnce),
  })
  await page.getByRole('heading', { name: 'Товар успешно добавлен в корзину' }).waitFor()
  expect(await addedSizes(storefront)).toEqual(['48'])
})

test.for([390, 1440])(
  'the heart and the cart take the size pressed just before, %i px',
  async (width, { openPage, storefront }) => {
    const page = await openPage('/product/sample-plain', { width, savesData: true })
    async function pressAll() {
      await page.getByTestId('productSizes').getByRole('button', { name: '48' }).click()
      await page.getByTestId('addToWishlistInProduct').click()
      await page.getByTestId('addToCart').click()
    }
    let presses: Promise<void> | undefined
    // Set after the page has opened, so it holds scripts requested from here on until all three
    // presses are made. `presses` is read when a request comes; before it is assigned, there is
    // nothing to wait for.
    await page.route('**/*.js', async route => {
      await presses
      await route.continue()
    })
    presses = pressAll()
    await expect.poll(() => addedSizes(storefront)).toEqual(['48'])
    await page.getByTestId('wishlistIcon').first().dispatchEvent('click')
    await page.getByText('Размер: 48').waitFor()
  },
)

test('a reservation goes on with its shop when the phone is turned', async ({ openPage }) => {
  const page = await openPage('/product/sample-plain', devices['Pixel 7'])
  await page.getByTestId('openReservation').tap()
  const chosen = page.getByTestId('deliveryAddressList').locator('[aria-pressed=true]')
  await page.getByTestId('deliveryAddressList').getByRole('button', { name: 'Пятницкий' }).tap()
  // The sides of the phone's window change places. This wide, the page uses another layout, and
  // the choice must outlive the mobile one.
  await page.setViewportSize({ width: 839, height: 412 })
  await page.locator('.mobile-product').waitFor({ state: 'detached' })
  await expect.poll(() => chosen.allInnerTexts()).toEqual([expect.stringContaining('Пятницкий')])
})

test('the first click on the page counts, though its script is not there yet', async ({ openPage }) => {
  // On a fast machine, the thumbnails wake before the clock has moved on. Here it moves more slowly.
  const slowClock = () => {
    const { now } = Date
    // Time moves in steps of 4 ms: 1007 becomes 1004. Vue compares such times to tell whether a
    // listener was there before the event, so an event and a listener within one step look
    // simultaneous.
    Date.now = () => now() - (now() % 4)
  }
  const page = await openPage(address, { width: 1440, prepare: page => page.addInitScript(slowClock) })
  const thumbnail = page.getByRole('button', { name: 'Показать фото 3' })
  await thumbnail.click()
  await expect.poll(() => thumbnail.getAttribute('aria-current')).toBe('true')
})

test('the bar with the button shows exactly while the page’s own lies above the window', async ({ openPage }) => {
  const page = await openPage(address, { width: 768 })
  const jump = (top: number) => page.evaluate(top => scrollTo({ top, behavior: 'instant' }), top)
  const bar = page.locator('.header-add-to-cart')
  await jump(1e5)
  await bar.waitFor()
  await jump(0)
  await bar.waitFor({ state: 'detached' })
})

test('on phones the notice about cookies hides no refusal', async ({ openPage, storefront }) => {
  await storefront.addFault({ path: '/api/cart/add-item', do: 'fail', times: 1 })
  const page = await openPage(address, { width: 390, expected: /500/ })
  await page.getByText('Использование файлов Cookie').waitFor()
  await page.getByTestId('addToCart').tap()
  // A trial does everything but click: it fails if the notice still covers the message.
  await page.getByTestId('addToCartError').click({ trial: true })
})

test('a button that wakes late leads to the cart, if the product is in it', async ({ openPage }) => {
  const page = await openPage(address, { width: 768 })
  const button = page.getByTestId('addToCart')
  await button.click()
  await page.getByRole('heading', { name: 'Товар успешно добавлен в корзину' }).waitFor()
  await page.reload()
  await page.mouse.move(300, 300)
  // Waits until the cart is known again after the reload, so that the button finds the product in
  // it when it wakes.
  await page.getByTestId('openMicrocart').getByText('1').waitFor()
  await button.scrollIntoViewIfNeeded()
  await expect.poll(() => button.innerText()).toBe('Перейти в корзину')
})

test('a reload keeps the chosen size, also for who presses before the page is alive', async ({ openPage, shop }) => {
  const page = await openPage('/product/sample-price-by-size')
  const sizes = page.getByTestId('productSizes')
  const last = sizes.locator('button[aria-pressed]').last()
  const label = await last.innerText()
  await last.click()
  // The browser keeps `history.state` over a reload, so the size stored there is still at hand
  // afterwards.
  await expect.poll(() => page.evaluate(() => history.state.productSize)).toBe(label)
  // Goes on as soon as the answer begins to arrive, so that the press can come before the scripts
  // have run.
  await page.reload({ waitUntil: 'commit' })
  await page.getByTestId('addToCart').click()
  await page.getByRole('heading', { name: 'Товар успешно добавлен в корзину' }).waitFor()
  await page.getByText(`Размер ${label}`).waitFor()
  await page.goto(`${shop.url}/cart`)
  await page.getByTestId('available-products').getByText(label).first().waitFor()
})

test('a customer’s own price takes the place of the one that the server drew', async ({ openPage, shop }) => {
  const page = await openPage('/product/sample-plain', { width: 1440, token: await tokenOfFirst(shop.url) })
  // The dot stands for whatever kind of space separates the thousands.
  await page
    .getByText(/^4.491 ₽$/)
    .first()
    .waitFor()
})

test.for([
  ['plain', 'a phone', devices['Pixel 7']],
  ['plain', 'a computer', { width: 1440 }],
  // This product also shows guests how its discount is made up.
  ['catalog-rule', 'a computer', { width: 1440 }],
] as const)(
  'nothing moves when a member’s own price and bonuses come: %s on %s',
  async ([name, , device], { openPage, storefront }) => {
    const { token } = await storefront.signIn({
      loyalty_program: { status: 1, current_level: { percent_discount: 10 }, next_level: null },
      custom_attributes: [{ attribute_code: 'bpm_contact_id', value: 'c-1' }],
      bonuses: 900,
    })
    const page = await openPage(`/product/sample-${name}`, { ...device, token })
    await page.getByText('Бонусные баллы', { exact: true }).waitFor()
    // Asked when the bonuses are on the page; earlier, an empty list would say nothing about their
    // coming.
    expect(await findShifts(page)).toEqual([])
    const line = page.getByText('Скидка бонусными рублями')
    // `isVisible` answers at once and is also false for a line that does not exist, so the wait
    // after the click is what shows that it can appear.
    expect(await line.isVisible()).toBe(false)
    await page.getByRole('button', { name: 'Из чего складывается скидка' }).click()
    await line.waitFor()
  },
)

test('from a tile to its product, title and picture are there in every frame', async ({ openPage, storefront }) => {
  const page = await openPage('/catalog/zhenskaya-odezhda/palto', { ...devices['Pixel 7'] })
  const tile = page.getByTestId('product-tile-2')
  await tile.scrollIntoViewIfNeeded()
  await tile.locator('.slide img').nth(1).waitFor({ state: 'attached' }) // it is awake, and hands over its picture
  const name = await tile.getByTestId('productName').innerText()
  // Stretches the time in which the product's data are missing, so that a gap would last several
  // frames and be seen.
  await storefront.addFault({ path: '/elastic/product', do: 'delay', ms: 300 })
  await page.evaluate(name => {
    const frames: string[] = []
    Object.assign(window, { frames })
    const isShown = (element?: Element | null) => !!element?.checkVisibility({ opacityProperty: true })
    const look = () => {
      const picture = document.querySelector<HTMLImageElement>('.product-gallery img')
      const isProduct =
        document.querySelector('h1')?.textContent === name && isShown(picture) && picture!.complete && scrollY === 0
      const now = isShown(document.querySelector('[data-testid=product-tile-2]'))
        ? 'listing'
        : isProduct
          ? 'product'
          : 'neither'
      // Keeps changes, not frames. One empty frame between would give listing, neither, product,
      // and a flicker back would also lengthen the list.
      if (frames.at(-1) !== now) frames.push(now)
      requestAnimationFrame(look)
    }
    look()
  }, name)
  await tile.getByTestId('productLink').tap()
  await page.getByTestId('addToCart').first().waitFor()
  // Goes on watching for a while, to catch a title or picture that vanishes again after the
  // product has come.
  await page.waitForTimeout(300)
  expect(await page.evaluate(() => Reflect.get(window, 'frames'))).toEqual(['listing', 'product'])
})

test('a product opens in the size that its listing is filtered by; one chosen since is there after "back"', async ({
  openPage,
}) => {
  const page = await openPage('/catalog/zhenskaya-odezhda/platya/razmer-46')
  const tile = page.getByTestId('productListing').getByTestId('productName').first()
  const chosen = () => page.getByTestId('productSizes').locator('[aria-pressed=true]').innerText()
  await tile.click()
  await expect.poll(chosen).toBe('46')

  const other = page.getByTestId('productSizes').locator('[aria-pressed=false]:not(.gone)').last()
  const label = await other.innerText()
  await other.click()
  await page.getByTestId('openMicrocart').first().click()
  await page.getByTestId('emptyCartHeader').waitFor()
  await page.goBack()
  await expect.poll(chosen).toBe(label)

  // Back to the listing. Opening the tile again is a new visit, so the filter decides once more,
  // not the size chosen before.
  await page.goBack()
  await tile.click()
  await expect.poll(chosen).toBe('46')
  await page.locator('.models a:not(.active)').first().click()
  // The address of the other model carries no size, and yet the choice of 46 goes along.
  await expect.poll(() => page.url()).not.toContain('size')
  await expect.poll(chosen).toBe('46')
})
