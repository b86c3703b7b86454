/*
 * Drives the mounted profile page against a sample storefront, and checks the fields, the store's
 * record, the notices and the calls that were made. `openProfile` signs a customer in, sets the
 * faults that a test asks for, and gives helpers that wait until the page has settled. The tests
 * cover saves that fail in part, codes for a new phone, a record that loads again, and the
 * deletion of an account.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import type { Fault } from '../../../sample/Shop'
import MyProfile from './MyProfile.vue'

const phone = '+7 (900) 123-45-67'
const newPhone = '+7 (911) 765-43-21'
const codeRequests = '/api/ext/bx-user/generate-confirmation-code'
const saves = '/api/user/change-me'

interface Given {
  target?: 'browser' | 'android'
  faults?: Fault[]
  phone?: string
  firstname?: string
}

/**
 * What is left in `data` goes over the defaults of the sign-in: `phone: ''` gives a customer
 * without a phone, and no `phone` at all gives the usual one. Faults are set after the
 * authorization, so the sign-in doesn't meet them.
 */
async function openProfile({ target, faults = [], ...data }: Given = {}) {
  const app = await openApp({ target, path: '/customer/account' })
  const { store, storefront } = app
  const { token } = await storefront.signIn({ phone, password: 'forgotten', ...data })
  await store.dispatch('user/authorization', token)
  await Promise.all(faults.map(storefront.addFault))
  const page = app.mount(MyProfile)
  const button = (id: string) => page.get<HTMLButtonElement>(`[data-testid=${id}]`)
  const field = (name: string) => page.get<HTMLInputElement>(`input[name="${name}"]`)
  await expect.poll(() => page.find('form').exists()).toBe(true)

  return {
    ...app,
    page,
    button,
    field,
    /** What the customer was told so far. */
    notices: () => store.state.notification.notifications.map(({ message }) => message),
    fill: (name: string, text: string) => field(name).setValue(text),
    save: async () => {
      await page.get('form').trigger('submit')
      // The button is busy while a save runs. Waiting for its end lets a test check the notices
      // and the store right after `save()`.
      await expect.poll(() => button('saveProfileData').attributes('aria-busy')).toBeUndefined()
    },
    async sendCode(to: string) {
      await button('sendConfirmationCode').trigger('click')
      await expect.poll(() => storefront.getCode(to)).toBeTruthy()
      // The storefront has the code before the page has handled the answer. That answer empties
      // the code's field, so a code typed too early would be wiped.
      await expect.poll(() => page.text()).toContain('Код придёт')
      await field('phone-code').setValue(await storefront.getCode(to))
    },
  }
}

test('one press saves name, phone and password; the next one only what failed', async () => {
  const { fill, save, sendCode, notices, page, store, storefront } = await openProfile()
  await fill('firstname', 'инна ')
  await fill('telephone', newPhone)
  await sendCode(newPhone)
  await page.get('[aria-expanded]').trigger('click')
  await expect.poll(() => page.find('input[name=old-password]').exists()).toBe(true)
  await fill('old-password', 'wrong-one')
  await fill('new-password', 'velvet-33')
  await fill('repeat-password', 'velvet-33')
  await save()
  // The password is saved last, so the wrong old one doesn't undo the name and the phone. The
  // typed 'инна ' has become 'Инна'.
  expect(store.state.user.current?.firstname).toBe('Инна')
  expect(store.getters['user/getCurrentUserPhone']).toBe('79117654321')
  expect(notices()).toEqual([
    'Телефон успешно изменен',
    'Данные пользователя успешно обновлены',
    'Неправильный текущий пароль',
  ])

  await fill('old-password', 'forgotten')
  await save()
  expect(notices().at(-1)).toBe('Пароль был успешно изменен')
  expect(page.find('input[name=old-password]').exists()).toBe(false)
  // Still the one call from the first press: the second finds no change in the record and sends
  // the password alone.
  expect(await storefront.getCalls(saves)).toHaveLength(1)
})

test('a code is for one phone, and is confirmed once however often the save fails', async () => {
  // Refuses the first save that gets as far as the storefront, and lets the next one through.
  const refused: Fault = { path: saves, do: 'fail', status: 400, body: { result: { error: 'Занято' } }, times: 1 }
  const { fill, save, sendCode, notices, button, field, page, storefront } = await openProfile({ faults: [refused] })
  await fill('telephone', newPhone)
  await sendCode(newPhone)
  // The code belongs to the number before this one. The page offers to send another, and the empty
  // code's field now stops the save before any request.
  await fill('telephone', '+7 (922) 000-00-00')
  expect(button('sendConfirmationCode').text()).toContain('Отправить код')
  await fill('phone-code', '')
  await save()
  expect(notices()).toEqual(['Пожалуйста исправьте валидационные ошибки'])

  // Back at the number that the code was sent to, that code counts again without a new request.
  await fill('telephone', newPhone)
  await fill('phone-code', (await storefront.getCode(newPhone))!)
  await save()
  expect(notices().at(-1)).toBe('Занято')
  // The number was confirmed before the record was refused. The proof is kept, and the next press
  // uses it again.
  expect(page.text()).toContain('Номер подтверждён')
  await save()
  expect(notices()).toContain('Телефон успешно изменен')
  expect(field('telephone').element.value).toBe(newPhone)
  expect(await storefront.getCalls('/api/ext/bx-user/confirm-phone')).toHaveLength(1)
})

test('a record that comes anew leaves alone what was typed', async () => {
  const { fill, field, store } = await openProfile()
  await fill('firstname', 'Инна')
  store.commit('user/USER_INFO_LOADED', { ...store.state.user.current!, firstname: 'Ольга', lastname: 'Новикова' })
  // The last name is awaited first, as a sign that the new record has reached the form. Checked
  // earlier, the first name would prove nothing.
  await expect.poll(() => field('lastname').element.value).toBe('Новикова')
  expect(field('firstname').element.value).toBe('Инна')
})

test('who has no phone and an old name saves the rest, and can add a phone', async () => {
  // Neither the empty phone nor this name is touched, so neither is checked or sent when the last
  // name is saved.
  const { fill, save, sendCode, notices, store } = await openProfile({ phone: '', firstname: 'ООО «Сад»' })
  await fill('lastname', 'Новикова')
  await save()
  expect(notices()).toEqual(['Данные пользователя успешно обновлены'])
  expect(store.state.user.current).toMatchObject({ firstname: 'ООО «Сад»', lastname: 'Новикова' })
  await fill('telephone', newPhone)
  await sendCode(newPhone)
  await save()
  expect(store.getters['user/getCurrentUserPhone']).toBe('79117654321')
})

test('a code that could not be sent can be asked for again at once', async () => {
  const faults: Fault[] = [
    { path: codeRequests, do: 'fail', body: { result: { error: 'Занято' } }, status: 400, times: 1 },
  ]
  const { fill, button, notices, sendCode } = await openProfile({ faults })
  await fill('telephone', newPhone)
  // Clicked directly, because `sendCode` would wait for a code that the refused request never
  // makes.
  await button('sendConfirmationCode').trigger('click')
  await expect.poll(notices).toEqual(['Занято'])
  await sendCode(newPhone)
})

// The last column tells whether the customer is still signed in at the end. It also decides the
// route: the account's page after a refusal, the home page after a deletion.
test.for([
  ['ends the session', [], 'Ваш аккаунт удален', false],
  [
    'that is refused changes nothing',
    [{ do: 'fail', status: 400, body: { result: { error: 'Есть заказы' } } }],
    'Есть заказы',
    true,
  ],
] as const)('in the phone app, deleting the account %s', async ([, faults, notice, isLoggedIn]) => {
  const path = '/api/ext/bx-user/delete-user'
  const app = await openProfile({ target: 'android', faults: faults.map(fault => ({ path, ...fault })) })
  const { page, store, router, notices, button } = app
  await expect.poll(() => page.find('[data-testid=deleteAccount]').exists()).toBe(true)
  const { basket, wishlist } = store.state
  await expect.poll(() => basket.isLoading || wishlist.isLoading).toBe(false) // they would fail after the deletion
  await button('deleteAccount').trigger('click')
  await expect.poll(() => page.find('dialog').exists()).toBe(true)
  expect(page.get('dialog').text()).toContain(store.state.user.current!.email)
  await page.get('dialog .button-full').trigger('click')
  await expect.poll(notices).toEqual([notice])
  await expect.poll(() => router.currentRoute.value.path).toBe(isLoggedIn ? '/customer/account' : '/')
  await expect.poll(() => store.getters['user/isLoggedIn']).toBe(isLoggedIn)
  // The notice may have gone by itself. There must be no other one.
  expect(notices().filter(text => text !== notice)).toEqual([])
  // The dialog has to be gone in both cases, after a refusal as well.
  expect(store.state.ui.activeModalName).toBe('')
})
