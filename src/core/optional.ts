import { getApplication, isServer, runWith } from './application'

/** Milliseconds that a page rendered on the server waits. */
const patience = 500

/**
 * Loads what a page can do without: menus, side blocks, recommendations. It never fails. A browser doesn't wait for it;
 * the server does for a moment, and then draws the page without it. All else that `asyncData` loads is essential.
 */
export async function optional(load: () => Promise<unknown>): Promise<void> {
  if (isServer) await loadOnServer(load)
  else load().catch(() => {})
}

async function loadOnServer(load: () => Promise<unknown>) {
  const { context, ...application } = getApplication()
  const deadline = new AbortController()
  const timer = setTimeout(() => deadline.abort(), patience)
  // What these calls find out about the storefront is noted in a context of their own.
  await runWith({ ...application, context: { ...context!, deadline: deadline.signal } }, load).catch(() => {})
  clearTimeout(timer)
  // A call that is still under way must not change the store while the page is drawn.
  deadline.abort()
}
