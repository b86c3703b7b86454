/*
 * Plays a customer who has registered one phone for push messages and then opens the app on
 * another, and checks the modal that offers to make this one the main device. Both tests prepare
 * the first phone through the same helper; sending a second token afterwards is what brings the
 * modal up.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import ApprovePushModal from './ApprovePushModal.vue'

/** Opens the app on a customer's second phone, while the first one still gets the codes. */
async function openSecondPhone(customer: { phone?: string } = {}) {
  const app = await openApp({ target: 'ios', path: '/brands' })
  const { store, storefront, mount } = app
  await store.dispatch('homepage/setShowedGuide', true)
  const { token, customer: record } = await storefront.signIn(customer)
  store.commit('user/SET_USER_TOKEN', token)
  await store.dispatch('user/me')
  await store.dispatch('user/sendTokenToServer', 'first')
  // Drops the first token from the store, so that 'second' arrives as from another device.
  store.commit('user/SET_WEB_PUSH_DATA', { token: '', id: null })
  const modal = mount(ApprovePushModal)
  const press = (id: string) => modal.get(`[data-testid="${id}"]`).trigger('click')
  const getToasts = () => store.state.notification.notifications.map(({ message }) => message)
  const type = async (code: string) => {
    // The fields count from 1: the digit at index 0 goes into `sms-code-input-1`. A short code
    // leaves the other fields as they were.
    for (const [index, digit] of [...code].entries())
      await modal.get(`[data-testid="sms-code-input-${index + 1}"]`).setValue(digit)
  }
  const getConfirmations = () => storefront.getCalls('/mobile-api/ext/bx-user/confirm-phone')
  return { ...app, record, modal, press, type, getToasts, getConfirmations }
}

test('asks at a quiet moment, and makes the phone the main one by a code', async () => {
  const { store, storefront, modal, press, type, getConfirmations } = await openSecondPhone({
    phone: '79990001122',
  })
  // With another modal open, the new token must not replace it. The question has to wait until the
  // name is empty again.
  await store.dispatch('ui/setActiveModalName', 'modal-geoip')
  await store.dispatch('user/sendTokenToServer', 'second')
  expect(store.state.ui.activeModalName).toBe('modal-geoip')
  await store.dispatch('ui/setActiveModalName', '')
  await expect.poll(() => store.state.ui.activeModalName).toBe('approve-push')

  await press('wantPush')
  await expect.poll(() => modal.find('[data-testid="approvePush"]').text()).toBe('Подтвердить')
  // Two digits are too few: the press brings up the validation text, and no confirmation is sent.
  await type('12')
  await press('approvePush')
  expect(modal.text()).toContain('Пожалуйста исправьте валидационные ошибки')
  expect(await getConfirmations()).toEqual([])

  // Typing starts at the first field again and so overwrites the '12'.
  await type((await storefront.getCode('79990001122'))!)
  // The code is right, but the registration after it fails: the next press repeats only that.
  await storefront.addFault({ path: '/api/ext/bx-user/assign', do: 'fail', times: 1 })
  await press('approvePush')
  // Both polls have to pass before the next press, which would otherwise come while the first is
  // still being handled.
  await expect.poll(async () => (await getConfirmations()).length).toBe(1)
  await expect.poll(() => modal.text()).toContain('Сервис временно недоступен')
  await press('approvePush')
  await expect.poll(() => store.state.ui.activeModalName).toBe('')
  expect(store.state.user.firebase.isMainDevice).toBe(true)
  // Still one call: the second press did not confirm the code again.
  expect((await getConfirmations()).length).toBe(1)
})

test('a code that can’t be sent closes it, with the reason', async () => {
  const { store, storefront, press, getToasts } = await openSecondPhone()
  await store.dispatch('user/sendTokenToServer', 'second')
  await expect.poll(() => store.state.ui.activeModalName).toBe('approve-push')
  await storefront.addFault({ path: '/api/ext/bx-user/generate-confirmation-code', do: 'fail' })
  await press('wantPush')
  await expect.poll(() => store.state.ui.activeModalName).toBe('')
  expect(getToasts().length).toBe(1)
})
