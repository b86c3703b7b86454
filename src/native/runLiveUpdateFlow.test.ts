import { openApp } from '@tests/openApp'
import { beforeEach, expect, test, vi } from 'vitest'
import { runLiveUpdateFlow } from './runLiveUpdateFlow'
import { shell } from './standIn/shell'

beforeEach(async () => {
  await shell.reset()
  // Every test could end at the store, so a count of 0 there means that the flow stopped earlier.
  shell.phone.hasStoreUpdate = true
})

async function start({ path = '/brands', answer = true } = {}) {
  const question = vi.fn(() => answer)
  vi.stubGlobal('confirm', question)
  const { router, store, storefront } = await openApp({ target: 'android', path })
  await store.dispatch('homepage/setShowedGuide', true)
  const set = vi.spyOn(shell.updater, 'set').mockResolvedValue()
  const next = vi.spyOn(shell.updater, 'next')
  const run = () => runLiveUpdateFlow(router, true, store)
  await run()
  return { run, set, next, router, question, storefront, device: store.state['client-device'] }
}

test('without newer pages, the store may have a newer app', async () => {
  const { device, question } = await start()
  // The flow doesn't wait for the store's update, so it may come after `run` has ended.
  await expect.poll(() => shell.phone.storeUpdates).toBe(1)
  expect(device.isUpdateServiceChecked).toBe(true)
  expect(question).not.toHaveBeenCalled()
})

test('who agrees finds the same page after the restart, once', async () => {
  shell.offerUpdate('3.1.0')
  const { set, device, run, router } = await start({ path: '/brands?letter=a' })
  expect(set).toHaveBeenCalledWith({ id: 'bundle-3.1.0' })
  expect(device.isUpdateServiceChecked).toBe(false)

  // With no offer, the latest version equals the current `builtin`, and nothing is downloaded. The
  // second run still finds both saved keys: it opens the path and leaves the flag false. The third
  // finds neither, so `/error` stays and the flag becomes true.
  shell.phone.offer = undefined
  await router.push('/error')
  await run()
  await expect.poll(() => router.currentRoute.value.fullPath).toBe('/brands?letter=a')
  expect(device.isUpdateServiceChecked).toBe(false)
  await router.push('/error')
  await run()
  expect(router.currentRoute.value.fullPath).toBe('/error')
  expect(device.isUpdateServiceChecked).toBe(true)
})

test('who declines gets them at the next start', async () => {
  shell.offerUpdate('3.1.0')
  const { next, set } = await start({ answer: false })
  expect(next).toHaveBeenCalled()
  expect(set).not.toHaveBeenCalled()
  expect(shell.phone.storeUpdates).toBe(0)
})

test.for([
  ['lost on the way', () => shell.offerUpdate('3.1.0', true)],
  [
    'not signed',
    () =>
      vi.spyOn(shell.updater, 'getLatest').mockResolvedValue({ version: '3.1.0', url: 'https://x.example/y' } as never),
  ],
  [
    'from an open line',
    () => {
      // Signed in full, so only the `http:` address can be the reason for the refusal.
      const offer = { version: '3.1.0', url: 'http://x.example/y', checksum: 'signed', sessionKey: 'signed' }
      vi.spyOn(shell.updater, 'getLatest').mockResolvedValue(offer as never)
    },
  ],
] as const)('pages that are %s are never installed', async ([, prepare]) => {
  prepare()
  const { question, device, storefront } = await start()
  expect(question).not.toHaveBeenCalled()
  expect(device.isReadyUpdateMobileApp).toBe(false)
  // Each case throws before the question is reached, and exactly one entry may be logged.
  await expect.poll(storefront.getLogs).toMatchObject([{ tags: ['autoUpdateMobileApp', 'manualUpdate'] }])
})
