import { getApplication, isServer, runWith } from './application'
import { atMost } from './atMost'

/**
 * Loads what a page can do without: menus, side blocks, recommendations. It never fails. A browser doesn't wait for it;
 * the server does for a moment, and then draws the page without it. All else that `asyncData` loads is essential.
 */
export async function optional(load: () => Promise<unknown>): Promise<void> {
  if (isServer) await loadOnServer(load)
  else load().catch(() => {})
}

/** The same for what changes how the page looks from the start: a browser, too, waits a moment for it. */
export const awaitBriefly = (load: () => Promise<unknown>) => (isServer ? optional(load) : atMost(1_500, load()))

async function loadOnServer(load: () => Promise<unknown>) {
  const { context, ...application } = getApplication()
  const deadline = new AbortController()
  // Half a second, if the whole page may take three.
  const timer = setTimeout(() => deadline.abort(), application.store.state.config.api.timeout! / 6)
  const miss = () => {
    context!.isIncomplete = true
  }
  // A context of their own: if these calls find no storefront, the page can still be drawn.
  const own = { ...context!, deadline: deadline.signal }
  await runWith({ ...application, context: own }, load).catch(miss)
  clearTimeout(timer)
  if (deadline.signal.aborted || own.isStorefrontDown) miss()
  // A call that is still under way must not change the store while the page is drawn.
  deadline.abort()
}
