/*
 * Takes orders from the cart through sign-in or registration, delivery and payment, against a
 * storefront and a bank that the tests control. The helpers each cover one stage and end when the
 * page has reached the next, so they have to be called in that order: cart, then signing in or
 * registering, then delivery, then the order button. Beyond the smooth way, the tests refuse
 * payments, lose an answer, end a session and use "back", and check that this neither loses an
 * order nor makes it twice.
 */
import type { Locator, Page } from 'playwright-core'
import { expect } from 'vitest'
import { userTokenKey } from '@/data/storage/userKeys'
import { test, untilAlive } from './browserTest'
import { findSize } from './fillCart'
import { keepCart, makeCart } from './openCart'

const dress = findSize('zhenskaya-odezhda/platya')

/** Without this, the notice about cookies would cover the button. */
const cookies = { 'cookie-policy-viewed': 'true' }
const street = 'г Москва, ул Тверская, д 7'
/**
 * The same address as `street`, in parts. The two have to agree, as the tests look for the address
 * by its full text.
 */
const details = {
  city: 'Москва',
  city_with_type: 'г Москва',
  street_with_type: 'ул Тверская',
  house_type: 'д',
  house: '7',
}
/**
 * Carries the address twice, as text and as parts in JSON, since attributes hold strings.
 */
const address = {
  id: 71,
  firstname: 'Анна',
  lastname: 'Королёва',
  telephone: '79000000001',
  region: { region: 'г Москва', region_id: 77 },
  custom_attributes: [
    { attribute_code: 'string_address' as const, value: street },
    { attribute_code: 'dadata_details' as const, value: JSON.stringify(details) },
  ],
}
/**
 * Given to `storefront.signIn` before a test signs in, which makes this customer known with a
 * saved address as the default. A newcomer takes just the phone and the names from here.
 */
const customer = {
  phone: '+7 900 123-45-67',
  password: 'velvet-32',
  firstname: 'Анна',
  lastname: 'Королёва',
  addresses: [address],
  default_shipping: address.id,
}

/** Goes to the checkout with a guest's cart, and signs in on the way. */
async function goToCheckout(page: Page) {
  // The guest gets a dialog instead of the checkout, and `signIn` goes on from there.
  await page.getByTestId('goToCheckoutButton').click()
  await signIn(page)
}
async function signIn(page: Page) {
  const form = page.locator('dialog[open]')
  // Ten digits without the +7, which is part of the customer's phone above.
  await form.getByLabel('Введите номер телефона').fill('9001234567')
  await form.getByLabel('Пароль *').fill(customer.password)
  await page.keyboard.press('Enter')
  await page.waitForURL('**/checkout')
}

/** Goes to the checkout with a guest's cart, and registers on the way. */
async function registerOnTheWay(page: Page, storefront: { getCode(phone: string): Promise<string | undefined> }) {
  await page.getByTestId('goToCheckoutButton').click()
  const form = page.locator('dialog[open]')
  await form.getByText('Еще не зарегистрированы?').click()
  await form.getByLabel('Телефон').fill('9001234567')
  await page.keyboard.press('Enter')
  // The code has a field for each digit. Once the first is there the code has been asked for, and
  // typing goes to whichever field has the focus, as it would for a customer.
  await form.getByLabel('Цифра 1').waitFor()
  await page.keyboard.type((await storefront.getCode(customer.phone))!)
  await page.keyboard.press('Enter')
  await form.getByLabel('Имя').fill(customer.firstname)
  await form.getByLabel('Фамилия').fill(customer.lastname)
  await form.getByLabel('Эл. почта').fill('koroleva@example.com')
  await form.locator('#terms').check()
  await form.getByRole('button', { name: 'Зарегистрироваться' }).click()
  await page.waitForURL('**/checkout')
}

/** Fills in all that an order by courier needs, to be paid on receipt. */
async function chooseCourier(page: Page) {
  await page.getByRole('button', { name: 'Курьером' }).click()
  // Picks a saved address, so this needs a customer who has one. The exact name keeps out longer
  // texts that contain the address.
  await page.getByRole('button', { name: street, exact: true }).click()
  await page.getByTestId('chosenAddressBlock').getByText(street).waitFor()
  // Takes the first day and then the first time on offer, whatever they are, so the test doesn't
  // depend on the calendar.
  for (const list of ['Дата доставки', 'Время доставки']) {
    await page.getByRole('combobox', { name: list }).click()
    await page.getByRole('option').first().click()
  }
  await page.getByTestId('personalDetailAgreement').getByRole('checkbox').check()
  await page.getByTestId('payment-method-cashondelivery').click()
}

/**
 * The page can hold several buttons with this name, and the last is taken. The exact name keeps
 * "Оплатить" from matching "Оплатить заказ".
 */
const orderButton = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last()

test('a newcomer registers and orders; the bank refuses, and then the customer pays', async ({
  storefront,
  shop,
  openPage,
}) => {
  const cart = await makeCart(shop.url, [dress])
  const page = await openPage('/cart', { width: 390, cookies, prepare: page => keepCart(page, cart) })
  await registerOnTheWay(page, storefront)
  await page.getByRole('button', { name: 'Самовывоз' }).tap()
  await page.getByTestId('pickupAddress-0').tap()
  await page.getByTestId('buttonChosePoint').tap()
  await page.getByTestId('chosenAddressBlock').getByText('Тверская').waitFor()

  await page.getByTestId('payment-method-rbs').tap()
  const countButtons = () =>
    page.getByTestId('place-order').evaluateAll(buttons => {
      // A button counts when the whole of it is inside the window and it isn't hidden, be it by
      // `display` or by `visibility`. There may be several in the document, but a customer should
      // see one at a time.
      const isInSight = ({ top, bottom }: DOMRect) => top >= 0 && bottom <= innerHeight
      const isSeen = (button: Element) => button.checkVisibility({ visibilityProperty: true })
      return buttons.filter(button => isSeen(button) && isInSight(button.getBoundingClientRect())).length
    })
  // Three places at different heights of the page, so the button is looked for both where it has
  // its own place and where a bar has to show it.
  for (const place of ['payment-method-rbs', 'coupon-input', 'list-methods']) {
    await page.getByTestId(place).scrollIntoViewIfNeeded()
    await expect.poll(countButtons, { message: `the order button near ${place}` }).toBe(1)
  }
  const isCovered = () =>
    page.getByRole('button', { name: 'Из чего складывается скидка' }).evaluate(mark => {
      // Puts the mark 40 px above the lower edge of the window, where the bar lies. Its place is
      // then measured again, as the scrolling has changed it.
      scrollBy(0, mark.getBoundingClientRect().y - innerHeight + 40)
      const { x, y } = mark.getBoundingClientRect()
      // Asks the browser what a press 9 px inside the mark would hit. If that is neither the mark
      // nor a part of it, the bar is on top.
      return !mark.contains(document.elementFromPoint(x + 9, y + 9))
    })
  await expect.poll(isCovered, { message: 'the bar takes its own presses' }).toBe(true)
  await orderButton(page, 'Оплатить').tap()
  await page.getByText('Не выбрана почта для получения чека').waitFor()
  const consent = page.getByTestId('personalDetailAgreement').getByRole('checkbox')
  // Within a tenth of the window's height around the middle: in a window 800 px high, the top of
  // the box lies between 320 and 480.
  const isInMiddle = () => consent.evaluate(box => Math.abs(box.getBoundingClientRect().top / innerHeight - 0.5) < 0.1)
  await expect.poll(isInMiddle, { message: 'above the notice' }).toBe(true)
  // The consent is all that is added between the first press, which was turned down, and the
  // second, which leads to the bank.
  await consent.tap()
  await orderButton(page, 'Оплатить').tap()
  await page.waitForURL('**/media/bank/**')
  // Polled, because the log may get its line a little after the page has moved on.
  await expect.poll(() => shop.log.filter(line => line.includes('"order-created"'))).toHaveLength(1)
  await page.getByRole('button', { name: 'Отклонить платёж' }).tap()
  await page.waitForURL('**/checkout/payment/error')
  await untilAlive(page)
  await page.getByRole('link', { name: 'Перейти к оплате' }).tap()
  await page.getByRole('button', { name: 'Оплатить заказ' }).waitFor()
  // The dialog is counted just once, so it first gets the time in which it could still appear.
  await page.waitForLoadState('networkidle')
  expect(await page.locator('dialog[open]').count(), 'asked for a first password').toBe(0)
  // The first of two steps back, from the second attempt to pay towards the bank's page.
  await page.goBack()

  // After "back", the bank's page still takes the money. Then every page of the checkout shows that the order is paid.
  await page.goBack()
  await page.getByRole('button', { name: 'Оплатить' }).tap()
  await page.waitForURL('**/checkout/payment/success')
  await page.goto('/checkout')
  await page.waitForURL('**/checkout/payment/success')
  // One call for the whole story: the second attempt pays for the order that exists and doesn't
  // make another.
  expect(await storefront.getCalls('/api/ext/bx-checkout/place-order')).toHaveLength(1)
})

test('a courier brings the order on the chosen day; it is paid on receipt, and made once', async ({
  storefront,
  shop,
  openPage,
}) => {
  await storefront.signIn(customer)
  const cart = await makeCart(shop.url, [dress])
  const page = await openPage('/cart', { cookies, expected: /504/, prepare: page => keepCart(page, cart) })
  await goToCheckout(page)
  // Kept to compare with the length after leaving and returning. Going back to the cart and
  // forward again replaces the later entry, so the length is the same; a link to the cart would
  // have added entries.
  const steps = await page.evaluate(() => history.length)
  await page.goBack()
  // "Back" doesn't leave at once: the checkout asks first, and the customer has to confirm.
  await page.getByRole('button', { name: 'Покинуть' }).click()
  await page.waitForURL('**/cart')
  await page.getByTestId('goToCheckoutButton').click()
  await page.waitForURL('**/checkout')
  expect(await page.evaluate(() => history.length), 'the way back went back').toBe(steps)

  await chooseCourier(page)

  // The order is made, but its answer gets lost and the page sees a 504. It has to find out that
  // the order exists instead of sending it again.
  await storefront.addFault({ path: '/api/ext/bx-checkout/place-order', do: 'lose', status: 504 })
  // Two quick presses as well, which together with the lost answer must still come to one call.
  await orderButton(page, 'Оформить').dblclick()
  await page.getByText('Ваш заказ успешно создан').waitFor()
  expect(await storefront.getCalls('/api/ext/bx-checkout/place-order')).toHaveLength(1)
  await page.reload()
  await page.waitForURL('**/checkout/payment/success')
})

test('whose session ends in the checkout signs in again, and orders there', async ({ storefront, shop, openPage }) => {
  await storefront.signIn(customer)
  const cart = await makeCart(shop.url, [dress])
  const page = await openPage('/cart', { cookies, expected: /401/, prepare: page => keepCart(page, cart) })
  await goToCheckout(page)
  // Lets the checkout finish its requests while the session still holds, so that the 401 comes
  // after the reload.
  await page.waitForLoadState('networkidle')
  const token = await page.evaluate(key => localStorage.getItem(key), userTokenKey)
  // Ends the session on the server and past the page, which keeps its token and believes that the
  // customer is signed in. The reload is the first to find out.
  await page.request.post('/api/ext/bx-user/logout', { headers: { authorization: `Bearer ${token}` } })
  await page.reload()
  await page.getByRole('button', { name: 'Войти' }).click()
  // The address is already that of the checkout, so the wait at the end of `signIn` is over at
  // once, and the steps below wait for their own elements.
  await signIn(page)

  await chooseCourier(page)
  await orderButton(page, 'Оформить').click()
  await page.getByText('Ваш заказ успешно создан').waitFor()
})

test('two shipments are two orders: one is paid, the other refused and paid later', async ({
  storefront,
  shop,
  openPage,
}) => {
  await storefront.signIn(customer)
  // The two products go in separate shipments, and each of these becomes an order with a payment
  // of its own.
  const cart = await makeCart(shop.url, [dress, findSize('zhenskaya-obuv')])
  const page = await openPage('/cart', { width: 390, cookies, prepare: page => keepCart(page, cart) })
  await goToCheckout(page)
  await page.getByRole('button', { name: 'Самовывоз' }).tap()
  await page.getByTestId('pickupAddress-0').tap()
  await page.getByTestId('buttonChosePoint').tap()
  await page.getByTestId('payment-method-rbs').tap()
  await page.getByTestId('personalDetailAgreement').getByRole('checkbox').tap()
  await orderButton(page, 'Оплатить').tap()

  // Told apart by their place in the list, which is looked up at each use. They stay valid after
  // the trips to the bank, as long as the order of the list stays the same.
  const [first, second] = [0, 1].map(place => page.getByTestId('createdOrder').nth(place)) as [Locator, Locator]
  const pay = async (order: Locator, answer: string) => {
    await order.getByRole('button', { name: 'Оплатить' }).tap()
    await page.waitForURL('**/media/bank/**')
    await page.getByRole('button', { name: answer }).tap()
    // The pattern ends here, so it doesn't match the pages for success or error below this
    // address: with several orders, the bank leads back to their list.
    await page.waitForURL('**/checkout/payment')
  }
  await pay(first, 'Отклонить платёж')
  // The refusal shows on the order it belongs to, and the second can still be paid.
  await first.getByText('Оплата не прошла, попробуйте ещё раз').waitFor()
  await pay(second, 'Оплатить')
  await second.getByText('Оплачено').waitFor()

  // Later on, the checkout still knows which orders have to be paid.
  await page.goto('/checkout')
  await page.waitForURL('**/checkout/payment')
  // Pays the order that was refused before. With both paid, the page says so for the whole
  // purchase.
  await pay(first, 'Оплатить')
  await page.getByRole('heading', { name: 'Ваш заказ полностью оплачен' }).waitFor()
  await page.getByRole('button', { name: 'Продолжить покупки' }).tap()
  await page.waitForURL('**/catalog')
})
