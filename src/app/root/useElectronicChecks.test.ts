/*
 * Mounts the composable in an empty component and counts the requests to `/api`: one on the
 * sign-up page, none on the cart until the login modal opens.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { useElectronicChecks } from './useElectronicChecks'

test.for([
  ['/cart', false],
  ['/registration', true],
] as const)('receipts by e-mail are offered on %s: %s', async ([path, isOffered]) => {
  const { store, storefront, mount } = await openApp({ path })
  mount({
    setup() {
      useElectronicChecks()
      return () => null
    },
  })
  await store.dispatch('user/sendTokenToServer') // the file that holds both actions has loaded by then
  await expect.poll(async () => (await storefront.getCalls('/api')).length).toBe(Number(isOffered))

  // On `/cart` this turns `isOffered` from false to true, which makes the watcher ask.
  store.commit('ui/setActiveModalName', 'login-modal')
  await expect.poll(() => store.state.user.isElectronicChecksActive).toBe(true)
})
