/*
 * Drives the sign-in page against a pretend storefront and checks what the customer sees, where
 * the router ends up and which requests were sent. Each test opens its own app with openPage, then
 * types, presses and polls through the helpers it returns, since answers and navigation arrive
 * later. Beside the sign-in by password, the tests follow usePasswordReset through its steps,
 * including refused, lost and late answers.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import RootComponent from '@/app/RootComponent.vue'
import type { Fault } from '../../../sample/Shop'

/**
 * Written the way the login field shows a number, so that the tests can compare it with the
 * field's value.
 */
const phone = '+7 (900) 123-45-67'
const password = 'velvet-32'
const codeRequests = '/api/ext/bx-user/generate-confirmation-code'

/** Opens the sign-in page. There is an account with this phone number. */
async function openPage(path = '/customer/account/login', faults: Fault[] = []) {
  const app = await openApp({ path, faults })
  await app.storefront.signIn({ phone, password, email: 'anna@velmora.example' })
  const page = app.mount(RootComponent)
  const field = (name: string) => page.get<HTMLInputElement>(`#authorization input[name="${name}"]`)
  const button = (id: string) => page.get<HTMLButtonElement>(`[data-testid=${id}]`)
  const untilThere = (selector: string) => expect.poll(() => page.find(selector).exists()).toBe(true)
  await untilThere('#authorization form')

  return {
    ...app,
    page,
    untilThere,
    /** What the customer was told so far. */
    notices: () => app.store.state.notification.notifications.map(({ message }) => message),
    fill: (name: string, text: string) => field(name).setValue(text),
    field,
    // A submit button gets the form's own event, which bubbles from it to the form; other buttons
    // get a click.
    press: (id: string) => button(id).trigger(button(id).element.type === 'submit' ? 'submit' : 'click'),
    remind: () => page.get('[data-testid=resetPasswordButton] button').trigger('click'),
    async typeCode(code = '') {
      for (const [index, digit] of [...code].entries()) {
        await page.get(`[data-testid=sms-code-input-${index + 1}]`).setValue(digit)
      }
    },
  }
}

test.for([
  ['', '/customer/account'],
  ['?back=cart', '/cart'],
])('a sign-in at "%s" leads to %s; a wrong password keeps what was typed', async ([query, target]) => {
  const { fill, field, press, notices, router, store } = await openPage(`/customer/account/login${query}`)
  await fill('login-input', '8 900 123-45-67')
  await fill('login-password-input', 'wrong-password')
  await press('loginEmailPhoneSubmit')
  await expect.poll(notices).toEqual(['Неправильный логин или пароль'])
  // The typed 8 900 123-45-67 now stands there as +7 (900) 123-45-67, and the refusal hasn't
  // cleared it.
  expect([field('login-input').element.value, store.getters['user/isLoggedIn']]).toEqual([phone, false])

  await fill('login-password-input', password)
  await press('loginEmailPhoneSubmit')
  await expect.poll(notices).toContain('Вы авторизовались!')
  await expect.poll(() => router.currentRoute.value.path).toBe(target)
  // The page that is left now has no "back" query, so passSignIn gives /customer/account, even
  // after /cart.
  await router.push('/registration')
  expect(router.currentRoute.value.path).toBe('/customer/account')
})

test('a form that is not ready says so at Enter, and sends nothing', async () => {
  const { fill, field, notices, storefront } = await openPage()
  await fill('login-input', phone)
  await fill('login-password-input', 'short')
  // With 5 characters, the password is under the minimum of 8. Enter is pressed in the field
  // itself, without the button.
  await field('login-password-input').trigger('keydown', { key: 'Enter' })
  expect(notices()).toEqual(['Пожалуйста исправьте валидационные ошибки'])
  expect(await storefront.getCalls('/api/ext/bx-user/login')).toEqual([])
})

// Only the first number has an account. For the second, setPassword gets a string as the answer
// and returns it as the token instead of signing in.
test.for([
  ['sets a new password', phone, '/customer/account'],
  ['without an account goes on with the registration', '+7 (911) 765-43-21', '/registration'],
] as const)('who has a code by phone %s', async ([, phone, target]) => {
  const { fill, remind, typeCode, untilThere, press, storefront, router, field } = await openPage()
  await fill('login-input', phone)
  await remind()
  await untilThere('[data-testid=sms-code-input-1]')
  await typeCode(await storefront.getCode(phone))
  await fill('new-password', 'velvet-33')
  await press('loginEmailPhoneSubmit')
  await expect.poll(() => router.currentRoute.value.path).toBe(target)
  if (target === '/registration') {
    await untilThere('input[name=name-text]')
    expect(field('telephone').element.value).toBe(phone)
  }
  // The registration goes on with the proof from the first code and asks for no second one.
  expect(await storefront.getCalls(codeRequests)).toHaveLength(1)
})

test('a phone can be asked for on the way; another phone needs another code', async () => {
  const { fill, remind, untilThere, router, storefront } = await openPage()
  // The login is still empty, so this only moves to the step that asks for a number.
  await remind()
  await expect.poll(() => router.currentRoute.value.name).toBe('reset-password')
  await untilThere('[type=text][name=login-input]')
  await fill('login-input', '89001234567')
  await remind()
  await untilThere('[data-testid=sms-code-input-1]')
  expect(router.currentRoute.value.name).toBe('login')
  expect(await storefront.getCalls(codeRequests)).toMatchObject([{ body: { phone: '+79001234567', type: 2 } }])

  // One digit less leaves 10 digits that start with 7. toTelephone gives "" for them, which
  // differs from the number the code went to, so the sent code is dropped.
  await fill('login-input', '+7 (900) 123-45-6')
  await expect.poll(() => router.currentRoute.value.name).toBe('reset-password')
})

test('an e-mail address gets a letter, and "back" leads to the sign-in', async () => {
  const { fill, field, remind, page, router, untilThere } = await openPage()
  await remind()
  await expect.poll(() => router.currentRoute.value.name).toBe('reset-password')
  expect(page.get('h1').text()).toBe('Восстановление пароля')
  await fill('login-input', 'anna@velmora.example')
  await remind()
  await expect.poll(() => page.get('#authorization').text()).toContain('с адресом anna@velmora.example вы получите')
  router.back()
  await untilThere('input[name=login-password-input]')
  expect(field('login-input').element.value).toBe('')
})

test('two quick presses send one letter; who goes back before its answer can sign in', async () => {
  const path = '/api/user/reset-password'
  const { fill, remind, page, router, untilThere, storefront } = await openPage(undefined, [
    { path, do: 'delay', ms: 300 },
  ])
  await remind()
  await untilThere('[type=text][name=login-input]')
  await fill('login-input', 'anna@velmora.example')
  // Both presses start before either is awaited, so the second meets a request that is still under
  // way.
  await Promise.all([remind(), remind()])
  router.back()
  await untilThere('input[name=login-password-input]')
  await expect.poll(() => storefront.getCalls(path)).toHaveLength(1)
  // Outlasts the delay of 300 ms. The late answer must not set `sent`, or the letter's message
  // would replace the sign-in form.
  await new Promise(resolve => setTimeout(resolve, 500))
  expect(page.find('input[name=login-password-input]').exists()).toBe(true)
})

test.for([
  ['refused, another can be asked for at once', { do: 'fail', body: { result: { error: 'Занято' } } }, false],
  ['without an answer, the minute runs on', { do: 'lose' }, true],
] as const)('when a code is %s', async ([, fault, isWaiting]) => {
  const { fill, remind, notices, page } = await openPage(undefined, [{ path: codeRequests, times: 1, ...fault }])
  await fill('login-input', phone)
  await remind()
  // The notice comes after the countdown was stopped or kept, so the button can be judged from
  // here on.
  await expect.poll(notices).toHaveLength(1)
  const button = page.get<HTMLButtonElement>('[data-testid=resetPasswordButton] button')
  expect(button.element.disabled).toBe(isWaiting)
  // A running minute shows as (01:00) or less, such as (00:59); otherwise the text ends without a
  // time.
  expect(button.text()).toMatch(isWaiting ? /\(0[01]:\d\d\)/ : /пароль$/)
})
