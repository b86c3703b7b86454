/*
 * Begins a letter on one page, ends the session, signs in again and opens a second page, to see
 * whether the letter is handed over there.
 */
import { openApp } from '@tests/openApp'
import { signInFirst } from '@tests/signInFirst'
import { expect, test } from 'vitest'
import { useInterruptedWork } from './useInterruptedWork'

// The flags say whether the session lapsed and whether the same customer returns: only both
// together bring the text back.
test.for([
  ['a session that ends by itself', true, true, { text: 'начато' }],
  ['a session that ends by itself, to somebody else', true, false, undefined],
  ['a sign-out', false, true, undefined],
] as const)('what was begun comes back after %s: %#', async ([, hasLapsed, isSame, found]) => {
  const app = await openApp()
  const { store, storefront, mount } = app
  let begun: object | undefined
  const open = () =>
    mount({
      setup() {
        begun = useInterruptedWork('letter', () => ({ text: 'начато' }))()
        return () => null
      },
    })
  await signInFirst(app)
  const page = open()
  expect(begun).toBeUndefined()
  // The page must still be mounted here, as its listener goes with its scope.
  await store.dispatch('user/logout', hasLapsed ? { expiredToken: store.state.user.token } : {})
  page.unmount()
  if (isSame) await signInFirst(app)
  else await store.dispatch('user/authorization', (await storefront.signIn()).token)
  open()
  expect(begun).toEqual(found)
})
