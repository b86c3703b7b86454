/*
 * Starts sessions from different leftovers in the browser and looks at what the customer ends up
 * with. The first test compares the state and the requests of two starts; the second puts notes
 * about an order into the checkout cache and reads the messages that `recallOrder` makes of them.
 */
import { openApp } from '@tests/openApp'
import { signInFirst } from '@tests/signInFirst'
import { expect, test } from 'vitest'
import { keepInCheckoutCache } from '@/data/modules/vl-checkout/checkoutCache'
import { startSession } from './startSession'

async function openPage() {
  const { store, storefront } = await openApp({ path: '/about' })
  await startSession(store)
  const { user, basket, wishlist } = store.state
  // `session_started` is set to zero, so that this one field cannot make two starts differ.
  return {
    state: { user: { ...user, session_started: 0 }, basket, wishlist },
    calls: await storefront.getCalls('/api'),
  }
}

test('a newcomer, who has nothing to restore, ends up where a guest does whose entries are empty', async () => {
  const newcomer = await openPage()
  // Two starts that both did nothing would be equal as well, so this first makes sure that the
  // session has begun.
  expect(newcomer.state.user.userSessionInitStatus).toBe(true)
  localStorage.setItem('shop/wishlist/default-wishlist', '[]')
  expect(newcomer).toEqual(await openPage())
})

test('the phone has ended the app while an order was on its way or at the bank: the next start says how it stands', async () => {
  const { store, storefront, ...app } = await openApp({ target: 'android', path: '/about' })
  await signInFirst({ store, storefront, ...app })
  // Empties the list before each start, so the result holds only the messages of that start.
  const told = async () => {
    store.state.notification.notifications = []
    await startSession(store)
    await store.dispatch('vl-checkout/recallOrder')
    return store.state.notification.notifications.map(({ message }) => message)
  }
  const order = 'Ваш заказ № VL00000150'
  keepInCheckoutCache('order-at-bank', 150)
  expect(await told()).toEqual([`${order} оформлен. Оплатить его можно в «Моих заказах»`])
  // An order is told once: the second start finds no note, which is why the next step has to write
  // it again.
  expect(await told()).toEqual([])
  keepInCheckoutCache('order-at-bank', 150)
  await storefront.payOrder(150)
  expect(await told()).toEqual([`${order} оплачен`])
  // This note has no order number, only the newest order known when it was sent, so the message
  // can only say that the confirmation is still awaited.
  keepInCheckoutCache('sent-order', { quoteId: 1, newestOrderId: 150, goods: { '1': 1 }, time: Date.now() })
  expect((await told())[0]).toContain('Магазин ещё не подтвердил ваш заказ')
})
