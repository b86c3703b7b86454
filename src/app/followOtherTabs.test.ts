/*
 * Opens a page with one token in the store, then lets "another tab" change the saved one by
 * writing to localStorage and sending the storage event by hand. Nothing reloads while the saved
 * token is unchanged, nor for a foreign key.
 */
import { openApp } from '@tests/openApp'
import { expect, test, vi } from 'vitest'
import { userTokenKey } from '@/data/storage/userKeys'
import { followOtherTabs } from './followOtherTabs'

const tell = (key: string) => window.dispatchEvent(new StorageEvent('storage', { key }))
/**
 * The listeners on window and document outlive each case, so a second call would double the
 * reloads counted below.
 */
let isListening = false

test.for([
  ['a customer', 'somebody signs out', 'mine', ''],
  ['a customer', 'somebody else signs in', 'mine', 'theirs'],
  ['a guest', 'somebody signs in', '', 'theirs'],
])('the page of %s begins anew when %s in another tab', async ([, , mine, theirs]) => {
  const { store } = await openApp()
  await store.need('user')
  const reload = vi.spyOn(location, 'reload').mockReturnValue()
  store.commit('user/SET_USER_TOKEN', mine)
  store.commit('user/LOCAL_DATA_LOADED', true)
  if (!isListening) followOtherTabs()
  isListening = true
  tell(userTokenKey)
  localStorage.setItem(userTokenKey, theirs)
  tell('shop/user/current-user')
  expect(reload).not.toHaveBeenCalled()
  // One reload for the token's own key, one for the page coming back into view: two in all.
  tell(userTokenKey)
  document.dispatchEvent(new Event('visibilitychange'))
  expect(reload).toHaveBeenCalledTimes(2)
})
