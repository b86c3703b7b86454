/*
 * Drives the app through a simulated shell: links, push messages, the back button, permissions and
 * the icon's badge. `startPhone` opens the app and activates the plugins; a test then acts on
 * `shell` and watches the route, the store or the calls that the storefront received. Much of the
 * work isn't awaited, so its results are polled for. A link or push that starts the app has to be
 * fired before the activation.
 */
import { openApp } from '@tests/openApp'
import { beforeEach, expect, test } from 'vitest'
import { activatePluginForIosApp } from './activatePluginForIosApp'
import { checkPermissions, requestPermission } from './pushPermission'
import { shell } from './standIn/shell'

// The tests share one `shell`, so a permission or a badge left by one would reach the next.
beforeEach(() => shell.reset())

async function startPhone(target: 'android' | 'ios' = 'ios', path = '/brands') {
  const application = await openApp({ target, path })
  await activatePluginForIosApp(application)
  const { router, storefront } = application
  return {
    ...application,
    getPath: () => router.currentRoute.value.fullPath,
    getStatuses: async () =>
      (await storefront.getCalls('/mobile-api/ext/bx-user/notification-status')).map(({ body }) => body),
  }
}

test('a link to the shop opens its page, any other changes nothing', async () => {
  const { getPath, store } = await startPhone()
  shell.openLink('https://other.example/cart')
  // Whatever follows "/~" in the base address is cut off, so that the link starts at the host's
  // root.
  shell.openLink(`${store.state.config.baseUrl.replace(/\/~.*/, '')}/error?utm_source=mail.ru`)
  await expect.poll(getPath).toBe('/error?utm_source=mail.ru')
  expect(shell.phone).toMatchObject({ statusBar: 'LIGHT', isSwipeBackOn: true })
})

test('a push that has started the app opens its own page, and counts as opened', async () => {
  shell.tapPush({ data: { click_action: '/error', id: '7' } })
  const { getPath, getStatuses } = await startPhone('android')
  await expect.poll(getPath).toBe('/error')
  await expect.poll(getStatuses).toEqual([{ id: '7', status: 6 }])
  expect(shell.phone.isSwipeBackOn).toBe(false)
})

test('a link that has started the app opens its page in place of the start page', async () => {
  shell.openLink('https://shop.example/brands?letter=a')
  // `startPhone` won't do here: the base address has to change before the activation, and the
  // router is installed only after it, which begins the first navigation.
  const { app, router, store } = await openApp({ target: 'android' })
  store.state.config.baseUrl = 'https://shop.example'
  await activatePluginForIosApp({ app, router, store })
  const opened: string[] = []
  // Records each finished navigation, so a start page shown first would stand in the list before
  // the link's page.
  router.afterEach(to => void opened.push(to.fullPath))
  app.use(router)
  await router.isReady()
  expect(opened).toEqual(['/brands?letter=a'])
})

test('Android’s "back" closes what is open, then shows the page before, then makes way for other apps', async () => {
  const { store, router, getPath } = await startPhone('android')
  await router.push('/error')
  // An open sidebar is a cover, so the first press closes it although the shell says that going
  // back is possible.
  store.commit('ui/setSidebar', true)
  shell.pressBack(true)
  await expect.poll(() => store.state.ui.sidebar).toBe(false)
  expect(getPath()).toBe('/error')
  shell.pressBack(true)
  await expect.poll(getPath).toBe('/brands')
  expect(shell.phone.isMinimized).toBe(false)
  shell.pressBack(false)
  await expect.poll(() => shell.phone.isMinimized).toBe(true)
})

test('a push that arrives while the app is open is reported if it can be named', async () => {
  const { getStatuses } = await startPhone('android')
  // Has no id, so the storefront must hear of the second message alone.
  shell.deliverPush({ text: 'Код 1234' })
  shell.deliverPush({ 'gcm.notification.id': '8' })
  await expect.poll(getStatuses).toEqual([{ id: '8', status: 5 }])
})

test.for([
  ['granted', 1],
  ['denied', 0],
] as const)('who answers "%s" is registered %i times', async ([answer, count]) => {
  const { store, storefront } = await startPhone()
  shell.answers.push = answer
  await requestPermission(store)
  await checkPermissions(store)
  expect(store.state.user.notificationStatus).toBe(answer)
  await expect
    .poll(async () => (await storefront.getCalls('/mobile-api/ext/bx-user/assign')).length)
    .toBeGreaterThanOrEqual(count)
  // "At least 0 calls" holds whatever happens, so a refusal needs this check of its own.
  if (!count) expect(await storefront.getCalls('/mobile-api/ext/bx-user/assign')).toEqual([])
})

test('a phone that is registered while the session starts is its customer’s', async () => {
  const { store, storefront } = await startPhone()
  const { token, customer } = await storefront.signIn()
  localStorage.setItem('shop/user/current-token', token)
  // Holds the customer's data back for 300 ms, so that the permission check runs before the
  // session knows its customer.
  await storefront.addFault({ path: '/api/user/me', do: 'delay', ms: 300 })
  shell.permissions.push = 'granted'
  await checkPermissions(store)
  await expect
    .poll(() => storefront.getCalls('/mobile-api/ext/bx-user/assign'))
    .toMatchObject([{ body: { customer_id: customer.id } }])
})

test('the icon tells of a message until it is read', async () => {
  const { store, storefront } = await startPhone()
  const { token, customer } = await storefront.signIn()
  shell.permissions.push = 'granted'
  await storefront.sendPush({ customerId: customer.id, body: 'Скидка' })
  store.commit('client-device/SET_NEW_DIMENSIONS', { windowWidth: 390, windowHeight: 800 })
  store.commit('user/SET_USER_TOKEN', token)
  await store.dispatch('user/me')
  await expect.poll(() => shell.phone.badge).toBe(1)
  await store.dispatch('user/logout')
  // Here it is the logout that clears the badge.
  await expect.poll(() => shell.phone.badge).toBe(0)
})
