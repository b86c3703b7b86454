/*
 * Checks on which addresses trackers have to wait: those where a letter's page has secrets in its
 * query, or any page with "confirmed".
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { untilAddressIsPublic } from './untilAddressIsPublic'

test.for([
  ['/catalog?utm_source=ya&id=5512', true],
  ['/catalog?token=a&hash=b&', true],
  ['/customer/account/createpassword?id=anna@mail.example&token=secret', false],
  ['/?confirmed=secret', false],
] as const)('on %s trackers may start at once: %s', async ([path, isAtOnce]) => {
  const { router } = await openApp({ path })
  let isPublic = false
  const waiting = untilAddressIsPublic().then(() => {
    isPublic = true
  })
  await new Promise(resolve => setTimeout(resolve, 20))
  expect(isPublic).toBe(isAtOnce)

  // An address without secrets ends the wait. If it didn't, the test would hang here.
  await router.replace('/catalog')
  await waiting
})
