import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { untilQuiet } from './untilQuiet'

test('what opens by itself waits until the customer has ordered', async () => {
  const { store, router } = await openApp({ path: '/checkout/payment/error' })
  let isQuiet = false
  untilQuiet(store).then(() => {
    isQuiet = true
  })
  await new Promise(resolve => setTimeout(resolve, 600))
  expect(isQuiet).toBe(false)
  await router.push('/brands')
  await expect.poll(() => isQuiet).toBe(true)
})
