import { openApp } from '@tests/openApp'
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { shell } from '@/native/standIn/shell'
import PhoneAppIcons from '@/ui/phone/PhoneAppIcons.vue'
import { caseProduct } from '../../../sample/assortment/cases'
import PhoneFrame from './PhoneFrame.vue'

// The shell is one object shared by the tests, so a denied camera or a saved password would
// otherwise carry over.
beforeEach(() => shell.reset())

/**
 * The icon and the frame are mounted apart and have only the app in common, so a tap on the one
 * has to reach the other through it. The returned getters read the present state at each call,
 * which lets the tests poll them.
 */
async function openScanner() {
  const app = await openApp({ target: 'ios', path: '/brands' })
  const frame = app.mount(PhoneFrame)
  const button = app.mount(PhoneAppIcons).get('[data-testid="barCode"]')
  await button.trigger('click')
  const isOpen = () => frame.find('.barcode-screen').exists()
  const getPath = () => app.router.currentRoute.value.path
  const getToasts = () => app.store.state.notification.notifications.map(({ message }) => message)
  return { ...app, frame, button, isOpen, getPath, getToasts }
}
const unknown = 'Товар с таким штрихкодом не найден'
const known = caseProduct('plain').record.gtin!

test('a scanned code opens its product', async () => {
  const { isOpen, getPath } = await openScanner()
  await expect.poll(isOpen).toBe(true)
  // The code is shown again at each poll until the screen closes, so the test doesn't depend on
  // the moment when the scanner starts to listen.
  await expect
    .poll(() => {
      shell.showBarcode(known)
      return isOpen()
    })
    .toBe(false)
  await expect.poll(getPath).toBe('/product/sample-plain')
})

// `null` is what `prompt` returns when the customer cancels: the scanner closes without a word. An
// unknown code also leaves the page as it is, but says so.
test.for([
  [known, '/product/sample-plain', []],
  ['42', '/brands', [unknown]],
  [null, '/brands', []],
] as const)('typed %s leads to %s', async ([typed, path, toasts]) => {
  vi.stubGlobal('prompt', () => typed)
  const { frame, isOpen, getPath, getToasts } = await openScanner()
  await expect.poll(isOpen).toBe(true)
  await frame.get('[aria-label="Ввести штрихкод"]').trigger('click')
  await expect.poll(isOpen).toBe(false)
  await expect.poll(getPath).toContain(path)
  expect(getToasts()).toEqual(toasts)
})

test('without the camera nothing shows; the second time the phone’s settings open', async () => {
  shell.answers.camera = 'denied'
  const { isOpen, button } = await openScanner()
  await flushPromises()
  await expect.poll(() => shell.permissions.camera).toBe('denied')
  // The first refusal must not throw the customer out into the settings; only a further tap does.
  expect(shell.phone.settingsOpened).toBe(0)
  await expect
    .poll(async () => {
      await button.trigger('click')
      return shell.phone.settingsOpened
    })
    .toBeGreaterThan(0)
  expect(isOpen()).toBe(false)
})

test('who goes elsewhere leaves the scanner', async () => {
  const { isOpen, router } = await openScanner()
  await expect.poll(isOpen).toBe(true)
  await router.push('/error')
  await expect.poll(isOpen).toBe(false)
  expect(document.documentElement.classList.contains('scanning')).toBe(false)
})

// An open cover holds the offer back, which gives the test time to change what is waiting: first
// by signing out, then by a newer password.
test('only the newest password is offered to be kept, and none of who has signed out', async () => {
  vi.stubGlobal('confirm', () => true)
  const { store, storefront, bus, mount } = await openApp({ target: 'ios', path: '/brands' })
  await store.dispatch('configs/fetchInternalConfigs')
  const frame = mount(PhoneFrame)
  const signIn = async () => {
    store.commit('user/SET_USER_TOKEN', (await storefront.signIn()).token)
    await store.dispatch('user/me')
  }
  const accept = (password: string) => bus.$emit('password-accepted', { username: '+7 (900) 123-45-67', password })
  const cover = (isOpen: boolean) => store.commit('ui/setCover', { isOpen })
  const offer = () => frame.find('[data-testid=saveBiometricInfo]')

  await signIn()
  cover(true)
  accept('left-here')
  await store.dispatch('user/logout')
  await signIn()
  cover(false)
  // That something doesn't appear can't be polled for, so the test gives the offer time to come.
  await new Promise(resolve => setTimeout(resolve, 800))
  expect(offer().exists()).toBe(false)

  cover(true)
  accept('velvet-31')
  // Both arrive before the cover closes; the later one replaces `velvet-31`.
  accept('velvet-32')
  cover(false)
  await expect.poll(() => offer().exists()).toBe(true)
  await offer().trigger('click')
  await expect.poll(() => offer().exists()).toBe(false)
  const server = store.state.config.baseUrl
  // The credentials are kept under the shop's base URL, and are looked up by the same one.
  expect(await shell.credentials.getCredentials({ server })).toMatchObject({ password: 'velvet-32' })
})
