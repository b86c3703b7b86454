/*
 * Checks what the AppMetrica client hands to the phone's shell, by reading the calls recorded in
 * `shell.tracked`. The tests open an app for a phone system, empty that record, call the client
 * directly and compare the content. A failure doesn't reach the caller, so the test of one looks
 * for it in the storefront's logs.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { shell } from '@/native/standIn/shell'
import { appMetricaClient } from './appMetricaClient'

const money = (amount: number) => ({ fiat: [amount, 'RUB'] })

async function openMeasuredApp() {
  const { store, storefront } = await openApp({ target: 'android' })
  // Set before the client's first call, because the client remembers the outcome of its
  // activation.
  store.state.config.appMetricApiKey = 'key'
  // The record is shared by the tests of this file, so it is emptied in place.
  shell.tracked.length = 0
  return {
    client: appMetricaClient(),
    storefront,
    events: () => shell.tracked.filter(({ call }) => call !== 'activate'),
  }
}

test('an addition of a look names the chosen size of each product that came into the cart', async () => {
  const { client, events } = await openMeasuredApp()
  const product = (code: string) => ({
    product: {
      product_idfmc: code,
      regular_price: 2000,
      special_price: 1500,
      configurable_children: [{ sku: `${code}-46`, name: 'Платье', product_size: 46 }],
    },
    size_id: 46,
  })
  // Only product 1 is told: 2 is among the failed items, and 3 was chosen in size 50, which it
  // doesn't have.
  const selectedProductList = [product('1'), product('2'), { ...product('3'), size_id: 50 }]
  await client.addCartItemEventFromLookProcessing({ selectedProductList, failedItems: [{ simple_sku: '2' }] })
  expect(events()).toEqual([
    {
      service: 'AppMetrica',
      call: 'addCartItemEvent',
      content: {
        product: { sku: '1-46', name: 'Платье', actualPrice: money(1500), originalPrice: money(2000) },
        quantity: 1,
        revenue: money(1500),
        referrer: { type: 'look' },
      },
    },
  ])
})

test('an order is told with its lines; one that lacks a line is logged by its number alone', async () => {
  const { client, storefront, events } = await openMeasuredApp()
  // For two pieces, the original price of one is 2000 / 2 = 1000, while the revenue is the line's
  // whole 1800.
  const cartItems = [{ sku: 'a', qty: 2, price_per_unit: 900, row_total_original: 2000, row_total_with_discount: 1800 }]
  await client.purchaseEvent({
    order: { increment_id: '7', items: [{ child_sku: 'a', name: 'Юбка «Тишина»' }] },
    cartItems,
  })
  // The cart has no line for `b`. The e-mail is there to see that the log leaves it out.
  const order = { increment_id: '8', items: [{ child_sku: 'b' }], shipping_address: { email: 'anna@mail.example' } }
  await client.purchaseEvent({ order, cartItems })

  expect(events().map(({ content }) => content)).toEqual([
    {
      identifier: '7',
      cartItems: [
        {
          product: { sku: 'a', name: 'Юбка «Тишина»', actualPrice: money(900), originalPrice: money(1000) },
          quantity: 2,
          revenue: money(1800),
          referrer: { type: 'order' },
        },
      ],
    },
  ])
  await expect.poll(() => storefront.getLogs()).toHaveLength(1)
  const [record] = await storefront.getLogs()
  expect(record.message).toMatch(/^Ошибка при отправке события оформления заказа: Ошибка /)
  expect(JSON.stringify(record)).toContain('"8"')
  expect(JSON.stringify(record)).not.toContain('anna@')
})

test('without a key nothing is told', async () => {
  await openApp({ target: 'ios' })
  shell.tracked.length = 0
  await appMetricaClient().reportEvent({ name: 'HomeView' })
  // Compared without the filter of `events`, so this also shows that `activate` wasn't called.
  expect(shell.tracked).toEqual([])
})
