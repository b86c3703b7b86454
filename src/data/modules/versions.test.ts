/*
 * Plays a series of server answers against one store, whose state carries over from each check to
 * the next, so the order of the steps matters.
 */
import { createTestStore } from '@tests/createTestStore'
import { expect, test, vi } from 'vitest'
import { versions } from './versions'

test('a newer version than the first one seen is announced once', async () => {
  const store = createTestStore()
  store.register('versions', versions)
  const check = async (answer: Response) => {
    // A body can be read only once, so each check gets a new `Response`.
    vi.stubGlobal('fetch', async () => answer)
    await store.dispatch('versions/checkVersion')
    const { currentVersion, notify } = store.state.versions
    return { currentVersion, notify }
  }
  expect(await check(Response.json({ version: '1.0' }))).toEqual({ currentVersion: '1.0', notify: false })
  expect(await check(Response.json({ error: 'down' }, { status: 502 }))).toMatchObject({ notify: false })
  // The page goes on running 1.0, so `currentVersion` stays while 1.1 is announced.
  expect(await check(Response.json({ version: '1.1' }))).toEqual({ currentVersion: '1.0', notify: true })
  expect(await check(new Response('<html>'))).toMatchObject({ notify: true })

  store.commit('versions/shopping-centers/UPDATE_NOTIFY_STATE', false)
  // After the notice is dismissed, 1.1 is already in `announced` and 1.0 is the page's own, so
  // neither raises it again.
  for (const version of ['1.1', '1.0', '1.1'])
    expect(await check(Response.json({ version }))).toMatchObject({ notify: false })
  expect(await check(Response.json({ version: '1.2' }))).toMatchObject({ notify: true })
})
