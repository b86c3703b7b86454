/*
 * Signs in to the phone app with a password, lets the phone keep it, and then signs in by finger.
 * The whole app is mounted, so the offer to save, the notices and the routes work together as they
 * do for a customer. `openPhoneApp` prepares the app and the helpers, and the tests go through
 * saving, a failing server, an outdated password and an owner who refuses the check.
 */
import { openApp } from '@tests/openApp'
import { expect, onTestFinished, test, vi } from 'vitest'
import '@/app/phone/PhoneFrame.vue' // in the app it has loaded long before the first sign-in
import RootComponent from '@/app/RootComponent.vue'
import * as installation from '@/native/installedDate'

const phone = '+7 (900) 123-45-67'
const password = 'velvet-32'
const login = '/mobile-api/ext/bx-user/login-by-phone'

/** Opens the phone app's sign-in page. `passes` says whether the phone recognises its owner. */
async function openPhoneApp() {
  const app = await openApp({ target: 'android', path: '/customer/account/login' })
  const { store, storefront, router } = app
  // The customer signs in while the app is still starting.
  vi.spyOn(installation, 'installedDate').mockReturnValue(new Promise(resolve => setTimeout(resolve, 300, 0)))
  const passes = vi.fn(() => true)
  // The check of the owner ends in the browser's `confirm` here, so `passes` decides its outcome:
  // true unless a test says otherwise.
  vi.stubGlobal('confirm', passes)
  onTestFinished(() => void vi.unstubAllGlobals())
  // Makes the customer known to the storefront only. The token isn't given to the store, so the
  // app itself is still signed out.
  await storefront.signIn({ phone, password })
  await store.dispatch('configs/fetchInternalConfigs')
  const page = app.mount(RootComponent)
  const press = (id: string) => page.get(`[data-testid=${id}]`).trigger('click')
  const isThere = (id: string) => page.find(`[data-testid=${id}]`).exists()
  // The code for the sign-in may have to be compiled first.
  const timeout = 15_000
  const untilThere = (id: string) => expect.poll(() => isThere(id), { timeout }).toBe(true)

  async function signIn() {
    await expect.poll(() => page.find('input[name=login-password-input]').exists()).toBe(true)
    await page.get('input[name=login-input]').setValue(phone)
    await page.get('input[name=login-password-input]').setValue(password)
    await page.get('#authorization form').trigger('submit')
  }
  /** Waits until the customer is in the account and has read that they are signed in. */
  async function untilOffered() {
    // The order matters: the offer to save the password has to wait until the notice about the
    // sign-in is gone, so it mustn't be there before that notice is removed.
    await expect.poll(() => router.currentRoute.value.name, { timeout }).toBe('my-account')
    expect(isThere('saveBiometricInfo')).toBe(false)
    await store.dispatch('notification/removeNotification')
    await untilThere('saveBiometricInfo')
  }
  async function signOut() {
    await store.dispatch('user/logout')
    await router.push('/customer/account/login')
  }
  return { ...app, passes, press, isThere, untilThere, untilOffered, signIn, signOut }
}

test('a password that was kept signs in by finger; only its refusal deletes it', async () => {
  const { press, isThere, untilThere, untilOffered, signIn, signOut, store, storefront, router } = await openPhoneApp()
  await signIn()
  await untilOffered()
  await press('saveBiometricInfo')
  await expect.poll(() => isThere('saveBiometricInfo')).toBe(false)

  await signOut()
  await untilThere('biometricAuth')
  // A 503 says nothing about the password, so the kept one has to survive it. The fault happens
  // once, and the second press gets through.
  await storefront.addFault({ path: login.replace('mobile-', ''), do: 'fail', status: 503, times: 1 })
  await press('biometricAuth')
  await expect.poll(() => store.state.notification.notifications.at(-1)?.type).toBe('error')
  expect(isThere('biometricAuth')).toBe(true)
  await press('biometricAuth')
  await expect.poll(() => router.currentRoute.value.name).toBe('my-account')
  // The phone already keeps exactly these credentials, so there is nothing to offer.
  expect(isThere('saveBiometricInfo')).toBe(false)

  // The phone still holds "velvet-32" while the account now has "velvet-33". The next sign-in by
  // finger is therefore refused, and this removes the kept password along with its button.
  await store.dispatch('user/changePassword', { currentPassword: password, newPassword: 'velvet-33' })
  await signOut()
  await untilThere('biometricAuth')
  await press('biometricAuth')
  await expect.poll(() => isThere('biometricAuth')).toBe(false)
  expect(store.getters['user/isLoggedIn']).toBe(false)
})

test('who turns away from the phone’s question is signed in all the same, and nothing is kept', async () => {
  const { passes, press, isThere, untilOffered, signIn, signOut } = await openPhoneApp()
  // Set before the sign-in, so every check of the owner in this test fails.
  passes.mockReturnValue(false)
  await signIn()
  await untilOffered()
  await press('saveBiometricInfo')
  await expect.poll(() => isThere('saveBiometricInfo')).toBe(false)
  await signOut()
  // Waits for the form first; otherwise the missing finger button could just mean that the page
  // hasn't loaded yet.
  await expect.poll(() => isThere('loginEmailPhoneSubmit')).toBe(true)
  expect(isThere('biometricAuth')).toBe(false)
})
