/*
 * Clicks through the welcome guide on Android with SDK 31 and push permission already granted,
 * then expects exactly one registration for pushes.
 */
import { openApp } from '@tests/openApp'
import { expect, test, vi } from 'vitest'
import { shell } from '@/native/standIn/shell'
import WelcomeGuide from './WelcomeGuide.vue'

test('an older Android, which allows pushes without a question, gets them once the guide is over', async () => {
  await shell.reset()
  shell.permissions.push = 'granted'
  const register = vi.spyOn(shell.push, 'register')
  const { store, mount } = await openApp({ target: 'android', path: '/' })
  await store.dispatch('client-device/setCurrentSdkAndroid', 31)
  const guide = mount(WelcomeGuide)
  await expect
    .poll(async () => {
      // The number of slides isn't assumed: each poll clicks the button if it is there, until the
      // store says that the guide was shown.
      const next = guide.find('[data-testid=nextGuide]')
      if (next.exists()) await next.trigger('click')
      return store.state.homepage.hasShowedGuide
    })
    .toBe(true)
  await expect.poll(() => register.mock.calls.length).toBe(1)
})
