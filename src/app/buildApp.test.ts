/*
 * Follows the store's `isPageOnItsWay` through overlapping, abandoned and failed navigations. The
 * page's `asyncData` hangs until the test opens it by its path, so the test decides in which order
 * pages finish loading.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'

test('a page is on its way from the press until the customer is where they last wanted to be', async () => {
  const { router, store } = await openApp({ path: '/error' })
  const opened: Record<string, () => void> = {}
  const page = {
    render: () => null,
    asyncData: ({ route }: { route: { path: string } }) =>
      new Promise<void>(open => {
        opened[route.path] = open
      }),
  }
  router.addRoute({ path: '/slow/:id', component: page })
  const isOnItsWay = () => store.state.ui.isPageOnItsWay
  const press = async (path: string) => {
    const navigation = router.push(path)
    await expect.poll(() => opened[path]).toBeTruthy()
    // The navigation is handed over inside a function: returned directly, the async `press` would
    // wait for it, and it can't end before the page is opened.
    return () => {
      opened[path]!()
      return navigation
    }
  }

  const openFirst = await press('/slow/1')
  expect(isOnItsWay()).toBe(true)
  const openSecond = await press('/slow/2')
  await openFirst()
  // The first navigation ends as cancelled, which doesn't end the wait, because the second one has
  // replaced it.
  expect(isOnItsWay()).toBe(true)
  await openSecond()
  expect(isOnItsWay()).toBe(false)

  // A press on the link of the shown page gives up the one that is loading.
  await press('/slow/3')
  await expect.poll(isOnItsWay).toBe(true)
  // This push fails as a duplicate, not as cancelled, so it ends the wait although `/slow/3` never
  // opens.
  await router.push('/slow/2')
  expect(isOnItsWay()).toBe(false)

  router.addRoute({ path: '/lost', component: () => Promise.reject(new Error('Failed to fetch')) })
  await expect(router.push('/lost')).rejects.toThrow()
  void router.push('/lost') // not caught: otherwise, the test run would fail here
  await new Promise(resolve => setTimeout(resolve, 400))
  expect(isOnItsWay()).toBe(false)
})
