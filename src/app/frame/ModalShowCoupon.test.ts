/*
 * Opens the coupon modal through the store, as the app does, and follows one click on its button
 * to three outcomes: copied, not copied, and no coupon given. The clipboard, the notices and the
 * name of the active modal are what tell them apart.
 */
import { openApp } from '@tests/openApp'
import { expect, onTestFinished, test, vi } from 'vitest'
import ModalShowCoupon from './ModalShowCoupon.vue'

async function offer(coupon?: string) {
  const { mount, store } = await openApp({ path: '/' })
  await store.dispatch('ui/setActiveModalName', 'modal-show-coupon')
  return { modal: mount(ModalShowCoupon, { props: { coupon } }), store }
}

test('a click copies the coupon, closes the modal and says so', async () => {
  const { modal, store } = await offer('SPRING')
  await modal.get('.modal-content button').trigger('click')
  await expect.poll(() => store.state.notification.notifications[0]?.message).toContain('SPRING')
  expect(await navigator.clipboard.readText()).toBe('SPRING')
  expect(store.state.ui.activeModalName).toBe('')
  expect(modal.emitted('close')).toHaveLength(1)
})

test('a coupon that could not be copied stays in view, and the customer hears so', async () => {
  const { modal, store } = await offer('SPRING')
  // Both ways of copying have to fail, or the coupon would still be copied by the second one.
  vi.spyOn(navigator.clipboard, 'writeText').mockRejectedValue(new Error('refused'))
  document.execCommand = () => false // the way in which older browsers copy
  onTestFinished(() => void Reflect.deleteProperty(document, 'execCommand'))
  await modal.get('.modal-content button').trigger('click')
  // The modal is open and shows the coupon before the click as well, so polling would pass at
  // once. A timer lets the pending promises settle first.
  await new Promise(done => setTimeout(done))
  expect(modal.text()).toContain('SPRING')
  expect(store.state.ui.activeModalName).toBe('modal-show-coupon')
  expect(store.state.notification.notifications).toMatchObject([{ type: 'error' }])
})

test('without a coupon the modal tells of the failure', async () => {
  const { modal } = await offer()
  expect(modal.get('.modal-content').text()).toBe('К сожалению применение промокода не удалось')
})
