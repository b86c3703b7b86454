import { expect, test } from 'vitest'
import { openShop } from '../../../tests/openShop'
import { useElectronicChecks } from './useElectronicChecks'

test.for([
  ['/cart', false],
  ['/registration', true],
] as const)('receipts by e-mail are offered on %s: %s', async ([path, isOffered]) => {
  const { store, shop, mount } = await openShop({ path })
  mount({
    setup() {
      useElectronicChecks()
      return () => null
    },
  })
  await store.dispatch('user/sendTokenToServer') // the file that holds both actions has loaded by then
  await expect.poll(async () => (await shop.getCalls('/api')).length).toBe(Number(isOffered))

  store.commit('ui/setActiveModalName', 'login-modal')
  await expect.poll(() => store.state.user.isElectronicChecksActive).toBe(true)
})
