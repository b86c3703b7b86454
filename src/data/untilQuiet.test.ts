/*
 * Opens a page of the ordering process as a signed-in customer, and expects the promise to stay
 * pending until the route changes.
 */
import { openApp } from '@tests/openApp'
import { signInFirst } from '@tests/signInFirst'
import { expect, test } from 'vitest'
import { untilQuiet } from './untilQuiet'

test.for(['/checkout/payment/error', '/customer/order-view/order_id/1'])(
  'what opens by itself waits until the customer has left %s',
  async path => {
    const app = await openApp()
    const { store, router } = app
    await signInFirst(app)
    await router.push(path)
    let isQuiet = false
    untilQuiet(store).then(() => {
      isQuiet = true
    })
    // Longer than the 500 ms between two checks, so a repeated check has also said no.
    await new Promise(resolve => setTimeout(resolve, 600))
    expect(isQuiet).toBe(false)
    await router.push('/brands')
    await expect.poll(() => isQuiet).toBe(true)
  },
)
