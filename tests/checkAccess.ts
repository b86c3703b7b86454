import axe from 'axe-core'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'

/** Everybody can use this part of the page, as far as a program can tell. */
export async function checkAccess(page: Page, part = 'main') {
  // Notices and dialogs fade in: half faded, they lack contrast.
  await page.evaluate(() => {
    const running = document.getAnimations().filter(({ playState }) => playState === 'running')
    const ending = running.filter(
      // Some move as the customer scrolls.
      ({ effect, timeline }) => timeline === document.timeline && effect?.getTiming().iterations !== Infinity,
    )
    return Promise.all(ending.map(({ finished }) => finished.catch(() => {})))
  })
  await page.evaluate(axe.source)
  const run = (part: string) => (window as unknown as { axe: typeof axe }).axe.run(part)
  const { violations } = await page.evaluate(run, part)
  expect(violations.map(({ id, nodes }) => [id, ...nodes.map(({ html }) => html)])).toEqual([])
}
