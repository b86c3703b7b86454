/*
 * Checks where the install button leads, depending on the browser's user agent and on whether the
 * page runs as an installed app. It leads either to the modal with the QR code or to an address
 * from the config, never to both.
 */
import { openApp } from '@tests/openApp'
import { expect, test, vi } from 'vitest'
import PWAInsall from './PWAInsall.vue'

const agents = {
  computer: 'Mozilla/5.0 (X11; Linux x86_64)',
  iPhone: 'Mozilla/5.0 (iPhone; CPU iPhone OS 18_0 like Mac OS X)',
  Android: 'Mozilla/5.0 (Linux; Android 14; Pixel 8)',
}

test.for([
  ['computer', false, 'modal-qr-pwa-install', ''],
  ['iPhone', false, '', 'IOSInstallLink'],
  ['Android', false, '', 'androidInstallLink'],
  ['Android', true, 'modal-qr-pwa-install', ''],
] as const)(
  'on %s, opened from the home screen: %s, the button leads to "%s%s"',
  async ([agent, isInstalled, modal, link]) => {
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agents[agent])
    // Answers every media query alike. It is set before the app opens, as the page shows its
    // success modal without a click.
    vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: isInstalled } as MediaQueryList)
    const open = vi.spyOn(window, 'open').mockReturnValue(null)
    const { mount, store } = await openApp()
    const page = mount(PWAInsall)
    expect(store.state.ui.activeModalName).toBe(isInstalled ? 'modal-success-install-pwa' : '')
    await page.get('[data-testid=installAppButton]').trigger('click')
    // On an installed Android this replaces the success modal.
    expect(store.state.ui.activeModalName).toBe(modal)
    expect(open.mock.calls.map(([address]) => address)).toEqual(link ? [store.state.config[link]] : [])
  },
)
