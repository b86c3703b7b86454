/*
 * Checks the request that a registration sends, and then walks through the registration in the
 * whole app against a sample storefront. `openRegistration` gives the steps: `confirmPhone` enters
 * the number and its code, `fillForm` the personal data, and `submit` sends whichever form is
 * shown. The order matters, as the personal data can be typed only after the phone is confirmed.
 * The later tests break this path with a taken number, a lost answer and a lapsed confirmation.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import RootComponent from '@/app/RootComponent.vue'
import { emptyRegistration, loyaltyRequest, registrationRequest } from './registrationRequest'

const phone = '+7 (900) 123-45-67'

test('the storefront gets the names as they show, and consents as they were given', () => {
  const values = { ...emptyRegistration(), name: 'пётр', surname: 'БЕЛОВ', email: 'Petr@example.com', phone }
  expect(registrationRequest(values, 'proof', false)).toEqual({
    phone,
    customer: {
      firstname: 'Пётр',
      lastname: 'Белов',
      email: 'petr@example.com',
      gender: 0,
      dob: '',
      extension_attributes: { confirm_phone_token: 'proof' },
      custom_attributes: { electronic_checks_allowed: '0', not_use_email: '0', not_use_sms: '0' },
    },
  })
  // The SMS consent given here comes out as '0', and the e-mail consent, left as it was, as '1'.
  // With `false` as the last argument above, both came out as '0'.
  const agreed = { ...values, termsNewsletterSmsConditions: true, sendCheckToEmail: true }
  expect(registrationRequest(agreed, 'proof', true).customer.custom_attributes).toEqual({
    electronic_checks_allowed: '1',
    not_use_email: '1',
    not_use_sms: '0',
  })
  // A birthday alone makes no loyalty request. With a gender there is one, and the gender is sent
  // as a number.
  expect(loyaltyRequest({ ...values, dob: '1991-03-05' })).toBeUndefined()
  expect(loyaltyRequest({ ...values, dob: '1991-03-05', chosenGender: 'Female' })).toMatchObject({ gender: 2 })
})

async function openRegistration() {
  const app = await openApp({ path: '/registration' })
  const page = app.mount(RootComponent)
  const untilThere = (selector: string) => expect.poll(() => page.find(selector).exists()).toBe(true)
  const submit = () => page.get('#authorization form').trigger('submit')
  const notices = () => app.store.state.notification.notifications.map(({ message }) => message)
  async function confirmPhone() {
    await untilThere('input[name=telephone]')
    await page.get('input[name=telephone]').setValue(phone)
    await submit()
    await untilThere('[data-testid=sms-code-input-1]')
    // Read after the code's fields have appeared, when the code has been sent.
    const code = (await app.storefront.getCode(phone))!
    // Each digit has a field of its own, counted from 1: the digit at index 0 goes into
    // `sms-code-input-1`.
    for (const [index, digit] of [...code].entries()) {
      await page.get(`[data-testid=sms-code-input-${index + 1}]`).setValue(digit)
    }
    await submit()
  }
  async function fillForm() {
    await untilThere('input[name=name-text]')
    await untilThere('#send-check-to-email') // this shop sends receipts by e-mail
    await page.get('input[name=name-text]').setValue('алёна')
    await page.get('input[name=surname-text]').setValue('Римская-Корсакова')
    await page.get('input[name=email-text]').setValue('alyona@example.com')
    await page.get('#terms').setValue(true)
  }
  return { ...app, page, untilThere, submit, notices, confirmPhone, fillForm }
}

test('a phone that is taken leads to the sign-in', async () => {
  const { storefront, confirmPhone, notices, router } = await openRegistration()
  // Signing in makes the storefront know a customer with this number, so the registration below
  // finds it taken.
  await storefront.signIn({ phone })
  await confirmPhone()
  await expect.poll(() => router.currentRoute.value.name).toBe('login')
  expect(notices()).toEqual(['Этот номер уже зарегистрирован. Войдите в личный кабинет'])
})

test('after a lost answer nobody registers twice; the phone is confirmed anew, and leads to a first password', async () => {
  const { storefront, confirmPhone, fillForm, untilThere, page, submit, notices, router } = await openRegistration()
  // The storefront carries the registration out, but its answer doesn't arrive. The account
  // exists, and the page can't know.
  await storefront.addFault({ path: '/api/ext/bx-user/registration', do: 'lose', times: 1 })
  await confirmPhone()
  await fillForm()
  await submit()
  // The first attempt has to end before the second press, or the two calls counted below wouldn't
  // be one after the other.
  await expect.poll(notices).toHaveLength(1)
  await submit()
  await untilThere('[data-testid=getConfirmCodeButton]')
  expect(notices()[1]).toContain('Подтвердите номер телефона')
  expect(await storefront.getCalls('/api/ext/bx-user/registration')).toHaveLength(2)

  // The number now belongs to the account from the first attempt, so confirming it leads to the
  // sign-in with the phone filled in.
  await confirmPhone()
  await expect.poll(() => router.currentRoute.value.name).toBe('login')
  await expect.poll(() => page.text()).toContain('«Напомнить пароль»')
  expect(page.get<HTMLInputElement>('input[name=login-input]').element.value).toBe(phone)
})

test('who is refused because the confirmation has lapsed confirms the number again, and types nothing else anew', async () => {
  const { storefront, confirmPhone, fillForm, page, submit, store } = await openRegistration()
  const body = { result: { error: 'Номер телефона не подтверждён' } }
  await storefront.addFault({ path: '/api/ext/bx-user/registration', do: 'fail', status: 400, body, times: 1 })
  await confirmPhone()
  await fillForm()
  await submit()
  // Looks the button up at each call, because the page is drawn anew between the steps.
  const again = () => page.findAll('button').find(button => button.text() === 'Подтвердить номер ещё раз')
  await expect.poll(again).toBeDefined()
  await again()!.trigger('click')
  await confirmPhone()
  await expect.poll(() => page.find('[data-testid=sms-code-input-1]').exists()).toBe(false)
  expect(again()).toBeUndefined()
  // Sent without a second `fillForm`: the e-mail checked below is the one typed before the
  // refusal.
  await submit()
  await expect.poll(() => store.state.user.current?.email).toBe('alyona@example.com')
})
