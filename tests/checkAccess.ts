import axe from 'axe-core'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'

/** Checks with axe that everybody can use this part of the page, as far as a program can tell. */
export async function checkAccess(page: Page, part = 'main') {
  // Waits for notices and dialogs that are fading in: half faded, they lack contrast.
  await page.evaluate(() => {
    const running = document.getAnimations().filter(({ playState }) => playState === 'running')
    const ending = running.filter(
      // Leaves out animations that never end, or that follow the scrolling.
      ({ effect, timeline }) => timeline === document.timeline && effect?.getTiming().iterations !== Infinity,
    )
    return Promise.all(ending.map(({ finished }) => finished.catch(() => {})))
  })
  await page.evaluate(axe.source)
  const run = (part: string) => (window as unknown as { axe: typeof axe }).axe.run(part)
  const { violations } = await page.evaluate(run, part)
  expect(violations.map(({ id, nodes }) => [id, ...nodes.map(({ html }) => html)])).toEqual([])
}
