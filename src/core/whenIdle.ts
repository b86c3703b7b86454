/** Waits until the browser has nothing better to do, for two seconds at most. */
export function whenIdle(work: () => void) {
  // Safari has no idle callback.
  if ('requestIdleCallback' in window) requestIdleCallback(work, { timeout: 2000 })
  else setTimeout(work, 200)
}
