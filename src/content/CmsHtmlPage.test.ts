/*
 * Walks through content pages in the whole app: one that exists, one that doesn't, then the first
 * again.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import RootComponent from '@/app/RootComponent.vue'

test('each short address shows its own text, or that there is none', async () => {
  const { router, store, mount, storefront } = await openApp({ path: '/i/about' })
  const page = mount(RootComponent)
  const text = () => page.find('#cms-page').text()
  await expect.poll(text).toContain('обновляются каждые пять минут')
  await expect.poll(() => document.title).toBe('О сайте')

  await router.push('/i/constructor')
  await expect.poll(() => store.state.ui.errorStatus).toBe(404)
  // The text of the page before must not stay under the error.
  expect(page.text()).not.toContain('обновляются каждые пять минут')

  await router.push('/i/about')
  await expect.poll(text).toContain('обновляются каждые пять минут')
  // Two visits made one request, so the second was served from what the first had loaded.
  expect(await storefront.getCalls('/es/cms-page/identifier/i/about')).toHaveLength(1)
})
