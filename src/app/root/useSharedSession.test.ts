/*
 * Plays another tab by hand: the page holds one token, the storage gets a different one, and
 * `reload` is a mock that counts. The page may begin anew only when both conditions hold, the
 * right key and a changed token.
 */
import { openApp } from '@tests/openApp'
import { expect, test, vi } from 'vitest'
import { userTokenKey } from '@/data/endpoints/userKeys'
import { useSharedSession } from './useSharedSession'

/**
 * A browser sends `storage` events to the other tabs only, so a test within one tab has to
 * dispatch them itself.
 */
const tell = (key: string) => window.dispatchEvent(new StorageEvent('storage', { key }))

test.for([
  ['a customer', 'somebody signs out', 'mine', ''],
  ['a customer', 'somebody else signs in', 'mine', 'theirs'],
  ['a guest', 'somebody signs in', '', 'theirs'],
])('the page of %s begins anew, once, when %s in another tab', async ([, , mine, theirs]) => {
  const { store, mount } = await openApp()
  await store.need('user')
  const reload = vi.spyOn(location, 'reload').mockReturnValue()
  store.commit('user/SET_USER_TOKEN', mine)
  mount({
    setup() {
      useSharedSession()
      return () => null
    },
  })
  store.commit('user/LOCAL_DATA_LOADED', true)
  tell(userTokenKey)
  localStorage.setItem(userTokenKey, theirs)
  tell('shop/user/current-user')
  expect(reload).not.toHaveBeenCalled()
  // Since the mocked `reload` leaves the page alive, the second event arrives too, and `isLeaving`
  // keeps the count at one.
  tell(userTokenKey)
  tell(userTokenKey)
  expect(reload).toHaveBeenCalledOnce()
})
