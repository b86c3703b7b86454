/*
 * Collects the layout shifts of a page, including buffered ones from before the call, as a flat
 * list of values, each followed by the start of the HTML of what moved.
 */
import type { Page } from 'playwright-core'

type Shift = PerformanceEntry & { value: number; sources: { node?: HTMLElement }[] }

/** How far things on the page have moved by themselves, and which. */
export const findShifts = (page: Page) =>
  page.evaluate(
    () =>
      new Promise<unknown[]>(resolve => {
        const moved: unknown[] = []
        new PerformanceObserver(list => {
          for (const { value, sources } of list.getEntries() as Shift[])
            if (value > 0.001) moved.push(value, ...sources.map(({ node }) => node?.outerHTML?.slice(0, 100)))
        }).observe({ type: 'layout-shift', buffered: true })
        // Without shifts the observer may never report, so time ends the wait, and the list is
        // then empty.
        setTimeout(() => resolve(moved), 500)
      }),
  )
