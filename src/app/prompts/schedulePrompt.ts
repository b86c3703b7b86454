import type { Application } from '@/core/application'
import { untilQuiet } from '@/data/untilQuiet'
import type { Page } from './fitsPage'

interface Prompt {
  fits(page: Page): boolean
  /** All conditions but the page. Checked again after the delay, since much may have changed. */
  isDue(): boolean
  /** Seconds on the page before the prompt opens. */
  delay(): number
  open(): void
  /** After it has opened, it isn't scheduled again until the customer has been to a page that it doesn't fit. */
  isOncePerVisit?: boolean
}

/**
 * Opens a prompt by itself, after a while on a page that it fits, when nothing else is open. Only one timer runs at a
 * time.
 */
export function schedulePrompt({ store, router }: Application, prompt: Prompt) {
  let pending: object | undefined
  let timer: ReturnType<typeof setTimeout>
  /** The milliseconds that the customer has already spent on the first page. */
  let spent = store.state.url.isClientRouting ? 0 : performance.now()
  const isWanted = () => prompt.fits(router.currentRoute.value) && prompt.isDue()

  async function open(own: object) {
    await untilQuiet(store)
    if (pending !== own) return
    const isStillWanted = isWanted()
    if (!isStillWanted || !prompt.isOncePerVisit) pending = undefined
    if (isStillWanted) prompt.open()
  }
  function cancel() {
    clearTimeout(timer)
    pending = undefined
  }
  function evaluate() {
    const spentBefore = spent
    spent = 0
    if (pending || !isWanted()) return
    const own = {}
    pending = own
    timer = setTimeout(open, Math.max(0, prompt.delay() * 1000 - spentBefore), own)
  }
  /** To be called after each navigation. */
  function follow(to: Page, from: Page) {
    spent = 0
    if (from.name && pending && !prompt.fits(to)) cancel()
    evaluate()
  }
  return { evaluate, follow, cancel }
}
