import { openApp } from '@tests/openApp'
import { beforeEach, expect, test, vi } from 'vitest'
import { shell } from '@/native/standIn/shell'
import AppMobileNotifications from './AppMobileNotifications.vue'

beforeEach(() => shell.reset())

async function openBanner({ target = 'android', status = 'denied', hoursSinceClosing = 0 } = {}) {
  const application = await openApp({ target: target as 'android' })
  const { store, mount } = application
  await store.dispatch('user/setNotificationStatus', status)
  // Zero leaves the closing time unset, as for a customer who never closed the banner.
  if (hoursSinceClosing) {
    await store.dispatch('user/setNotificationClosedTime', Date.now() - hoursSinceClosing * 60 * 60 * 1000)
  }
  return { ...application, banner: mount(AppMobileNotifications) }
}

// 23 and 25 hours lie on either side of the pause after a closing.
test.for([
  [{}, true],
  [{ target: 'browser' }, false],
  [{ status: 'default' }, false],
  [{ status: 'granted' }, false],
  [{ hoursSinceClosing: 23 }, false],
  [{ hoursSinceClosing: 25 }, true],
] as const)('with %o the banner shows: %s', async ([options, isShown]) => {
  const { banner, store } = await openBanner(options)
  expect(banner.text().includes('Разрешите уведомления')).toBe(isShown)
  expect(store.state.ui.isShowEnableNotificationBanner).toBe(isShown)
})

test('who allows push messages in the settings is asked no more, and reached from then on', async () => {
  const { banner, store } = await openBanner()
  // Spied on before the click, so that a listener added by it is counted.
  const listen = vi.spyOn(shell.app, 'addListener')
  await banner.get('button:last-of-type').trigger('click')
  await expect.poll(() => shell.phone.settingsOpened).toBe(1)
  expect(banner.text()).toBe('')

  shell.setActive(false)
  shell.permissions.push = 'granted'
  const look = vi.spyOn(shell.push, 'checkPermissions')
  const register = vi.spyOn(shell.push, 'register')
  shell.setActive(true)
  await expect.poll(() => store.state.user.notificationStatus).toBe('granted')
  expect(register).toHaveBeenCalledOnce()
  // Coming back a second time must not look at the permission again; the short wait gives a
  // listener left behind time to show itself.
  shell.setActive(true)
  await new Promise(resolve => setTimeout(resolve, 20))
  expect(look).toHaveBeenCalledOnce()
  expect(listen).toHaveBeenCalledOnce()
})
