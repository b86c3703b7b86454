/*
 * Checks that the start page works after loading, and that parts of three pages don't shift while
 * later content streams in.
 */
import { expect } from 'vitest'
import { test, untilAlive } from './browserTest'

test('the start page comes alive, also after a reload', async ({ openPage }) => {
  const page = await openPage('/')
  expect(await page.title()).toBe('Вельмора — одежда, обувь и аксессуары')
  await page.reload()
  await untilAlive(page)
})

test.for([
  ['/', '.variant-selector'],
  ['/sizes', '.page-with-menu .content'],
  ['/guarantee', '.footer .newsletter'],
] as const)(
  'of %s, what has come stays in its place while the rest arrives',
  async ([path, selector], { openPage }) => {
    const page = await openPage(path, { width: 1440, cookies: { homepageVariant: 'female' } })
    const hasMoved = await page.locator(selector).evaluate(part => {
      const placeOf = () => JSON.stringify(part.getBoundingClientRect())
      const place = placeOf()
      // Removing what follows the part, and what follows each of its ancestors, leaves the page as
      // it is when only this much has arrived.
      for (let node: Element | null = part; node; node = node.parentElement)
        while (node.nextSibling) node.nextSibling.remove()
      // A part that is still hidden may move, since nobody sees it.
      return part.checkVisibility({ visibilityProperty: true }) && placeOf() !== place
    })
    expect(hasMoved).toBe(false)
  },
)
