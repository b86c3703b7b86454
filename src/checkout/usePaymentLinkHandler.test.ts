/*
 * Checks how a payment at a bank begins and ends: which addresses count as a return to the shop,
 * which links belong to banks' apps, and how the phone app's window reports its end. The window
 * tests share `openBank`, which puts a stub in place of the Cordova browser and keeps the
 * listeners registered on it. A test then plays the bank by calling those listeners itself.
 */
import { openApp } from '@tests/openApp'
import { expect, onTestFinished, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import { readCheckoutCache } from '@/data/modules/vl-checkout/checkoutCache'
import { isBankPrefix, readBankReturn } from './bankReturn'
import { usePaymentLinkHandler } from './usePaymentLinkHandler'

const shop = ['https://shop.example/']

// An address counts only as a whole: a query after it, another host, or the shop's address inside
// another page's query all give undefined. The bare payment address does count, but as "none".
test.for([
  ['https://shop.example/checkout/payment/success', 'success'],
  ['https://shop.example/checkout/payment/error', 'error'],
  ['https://shop.example/checkout/payment', 'none'],
  ['https://shop.example/checkout/payment/success?order=1', undefined],
  ['https://bank.example/checkout/payment/success', undefined],
  ['https://bank.example/?back=https://shop.example/checkout/payment/success', undefined],
])('the bank leads back with %s: %s', ([url, result]) => expect(readBankReturn(url!, shop)).toBe(result))

test('links to banks’ apps are told from pages', () => {
  // The digits must follow "bank" directly, and the scheme must begin with it, so only the first
  // link passes. A missing link is simply not a bank's.
  const links = ['bank100000000004://qr/1', 'bank://qr', 'mybank1://qr', 'https://bank1.example/', undefined]
  expect(links.map(isBankPrefix)).toEqual([true, false, false, false, false])
})

/** Opens the phone app with a bank's window that the test controls. */
async function openBank(needRedirectToTyPage: boolean) {
  const app = await openApp({ target: 'android', path: '/cart' })
  const listeners: Record<string, (...data: unknown[]) => void> = {}
  // `close` calls the exit listener at once, so the tested code hears of an exit even when it has
  // closed the window itself.
  const bank = {
    addEventListener(event: string, listener: () => void) {
      listeners[event] = listener
    },
    removeEventListener: vi.fn(),
    close: vi.fn(() => listeners.exit!()),
  }
  const open = vi.fn(() => bank)
  // Has to be there before the mount, because the component opens the link during its setup.
  Object.assign(window, { cordova: { InAppBrowser: { open } } })
  onTestFinished(() => void Reflect.deleteProperty(window, 'cordova'))
  const paymentRedirectCallback = vi.fn()
  app.mount(
    defineComponent(() => {
      usePaymentLinkHandler().openPaymentLink({
        link: 'https://bank.example/1',
        orderId: 7,
        needRedirectToTyPage,
        paymentRedirectCallback,
      })
      return () => null
    }),
  )
  // The listeners are added some time after the mount. Without this wait, a test would call one
  // that isn't there yet.
  await expect.poll(() => listeners.exit).toBeDefined()
  const load = vi.fn()
  return {
    ...app,
    open,
    bank,
    load,
    // The window waits before each address: it goes there only if the handler calls `load`.
    visit: (url: string) => listeners.beforeload!({ url }, load),
    listeners,
    paymentRedirectCallback,
  }
}

test('the phone app notices once how a payment ended', async () => {
  const { open, bank, load, visit, router, store, paymentRedirectCallback } = await openBank(true)
  expect(store.getters['ui/isCovered']).toBe(true)
  expect(await readCheckoutCache('order-at-bank')).toBe(7)
  visit('https://bank.example/2')
  expect(load).toHaveBeenCalledWith('https://bank.example/2')
  // A link to a bank's app is handed to the system, and the window itself doesn't load it.
  visit('bank100000000004://qr/1')
  expect(open).toHaveBeenLastCalledWith('bank100000000004://qr/1', '_system')
  visit(`${new URL(store.state.config.baseUrl).origin}/checkout/payment/success`)
  // Still the one call for the bank's second page: the return address closes the window instead of
  // loading in it.
  expect(load).toHaveBeenCalledOnce()
  expect(bank.close).toHaveBeenCalledOnce()
  // Closing has also fired the exit listener, yet the callback has run just once, with the success
  // and not with null.
  expect(paymentRedirectCallback.mock.calls).toEqual([[{ type: 'success', message: 'Оплата прошла успешна.' }]])
  await expect.poll(() => router.currentRoute.value.name).toBe('ty-page')
  expect(store.getters['ui/isCovered']).toBe(false)
  expect(await readCheckoutCache('order-at-bank')).toBeNull()
})

test('who closes the bank’s window is heard of, too', async () => {
  const { listeners, router, paymentRedirectCallback } = await openBank(false)
  // No return address came before the exit, so the result is null, and without the wish for a
  // redirect the customer stays in the cart.
  listeners.exit!()
  expect(paymentRedirectCallback.mock.calls).toEqual([[null]])
  expect(router.currentRoute.value.path).toBe('/cart')
})
