import type { CDPSession, Page } from 'playwright-core'

const sessions = new WeakMap<Page, CDPSession>()

/**
 * Swipes over the page with a finger. The events have exact times; otherwise, on a busy machine, the swipe would end
 * somewhere else.
 */
export async function swipe(page: Page, from: [x: number, y: number], by: [x: number, y: number], { ms = 120 } = {}) {
  const session = sessions.get(page) ?? (await page.context().newCDPSession(page))
  sessions.set(page, session)
  const start = Date.now() / 1000
  const steps = 8
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', after: number, part?: number) =>
    session.send('Input.dispatchTouchEvent', {
      type,
      timestamp: start + after / 1000,
      touchPoints: part === undefined ? [] : [{ x: from[0] + by[0] * part, y: from[1] + by[1] * part }],
    })

  await send('touchStart', 0, 0)
  for (let step = 1; step <= steps; step++) {
    await new Promise(resolve => setTimeout(resolve, 16))
    await send('touchMove', (ms * step) / steps, step / steps)
  }
  await send('touchEnd', ms + 5)
}
