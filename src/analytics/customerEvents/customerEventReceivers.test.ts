/*
 * Tells the receivers of two apps in turn what happened, one without the tracker's setting and one
 * with it, and reads window.customerEvents after each step.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { $bus } from '@/core/application'
import { customerEventReceivers } from './customerEventReceivers'

test('the mailings’ tracker hears what a customer does, and forgets who signs out', async () => {
  window.customerEvents = undefined
  // Pretends that the tracker's script has loaded.
  document.head.append(Object.assign(document.createElement('script'), { id: 'customer-events' }))
  await openApp()
  customerEventReceivers.setTrackerContactId('7', 0)
  expect(window.customerEvents).toBeUndefined()

  // What start gave is kept for each application, so the setting needs a new one.
  const { store } = await openApp()
  Object.assign(store.state.config, { trackers: { customerEvents: { script: '/events.js' } } })
  customerEventReceivers.setTrackerContactId('7', 0)
  const selectedProducts = ['100', '200'].map(product_idfmc => {
    const configurable_children = [{ sku: `${product_idfmc}-42`, product_size: 42 }]
    return { product: { product_idfmc, sku: product_idfmc, regular_price: 900, configurable_children }, size_id: 42 }
  })
  // Product 200 failed, so only 100 remains, with the sku of its size 42.
  customerEventReceivers.trackLookAddedToCart({ selectedProducts, failedItems: [{ simple_sku: '200' }] }, 0)
  expect(window.customerEvents).toMatchObject([
    { event: 'customerKnown', contactId: '7' },
    { event: 'lookAddedToCart', products: [{ productSku: '100-42', price: 900 }] },
  ])

  // The list is emptied before customerForgotten is added, so both earlier events are gone.
  $bus.$emit('user-after-logout')
  expect(window.customerEvents).toMatchObject([{ event: 'customerForgotten' }])
})
