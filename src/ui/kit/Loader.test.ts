/*
 * Drives the loader through bus events and then through its property, and reads after each step
 * whether it shows and with what text.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import Loader from './Loader.vue'

test('a long action shows the loader with its text, and its end hides it', async () => {
  const { mount, bus } = await openApp()
  const loader = mount(Loader, { props: { loaderMessage: 'Загрузка...' } })
  /** Its text, or false while it is hidden. */
  const shown = async () => {
    await nextTick()
    return loader.find('[role=status]').exists() && (loader.find('.message').exists() ? loader.text() : '')
  }
  expect(await shown()).toBe(false)
  bus.$emit('notification-progress-start', 'Создание возврата')
  expect(await shown()).toBe('Создание возврата')
  // A start without a text also takes away the text of the start before.
  bus.$emit('notification-progress-start')
  expect(await shown()).toBe('')
  bus.$emit('notification-progress-stop')
  expect(await shown()).toBe(false)

  await loader.setProps({ loading: true })
  // While the loading property is set, the stop event doesn't hide the loader.
  bus.$emit('notification-progress-stop')
  expect(await shown()).toBe('')
})
