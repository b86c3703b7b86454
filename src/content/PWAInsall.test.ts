/*
 * Checks where the install button leads on three systems, told apart by a faked user agent. The
 * second value names the config setting with the link.
 */
import { openApp } from '@tests/openApp'
import { expect, test, vi } from 'vitest'
import PWAInsall from './PWAInsall.vue'

test.for([
  ['Windows NT 10.0', ''],
  ['iPhone; CPU iPhone OS 18_0', 'IOSInstallLink'],
  ['Linux; Android 14', 'androidInstallLink'],
] as const)('on "%s" the button leads to the right place', async ([system, setting]) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(`Mozilla/5.0 (${system})`)
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  const { mount, store } = await openApp({ path: '/install' })
  await mount(PWAInsall).get('[data-testid=installPwa]').trigger('click')
  // On a desktop no window opens, and the modal with the QR code shows instead.
  expect(open.mock.calls.map(([address]) => address)).toEqual(setting ? [store.state.config[setting]] : [])
  expect(store.state.ui.activeModalName).toBe(setting ? '' : 'modal-qr-pwa-install')
  vi.restoreAllMocks()
})
