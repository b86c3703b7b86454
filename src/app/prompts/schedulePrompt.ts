import type { Application } from '@/core/application'
import { untilQuiet } from '@/data/untilQuiet'
import type { Page } from './fitsPage'

interface Prompt {
  fits(page: Page): boolean
  /** Everything but the page. It is asked again when the delay is over: much may have changed. */
  isDue(): boolean
  /** Seconds on the page until it opens. */
  delay(): number
  open(): void
  /** It is not scheduled again until the customer has been to a page that it doesn't fit. */
  isOncePerVisit?: boolean
}

/** Opens a prompt by itself after a while on a page that it fits, at a quiet moment. One timer runs at a time. */
export function schedulePrompt({ store, router }: Application, prompt: Prompt) {
  let pending: object | undefined
  let timer: ReturnType<typeof setTimeout>
  /** Milliseconds that the customer has already spent on the first page. */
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
  /** Call it after each navigation. */
  function follow(to: Page, from: Page) {
    spent = 0
    if (from.name && pending && !prompt.fits(to)) cancel()
    evaluate()
  }
  return { evaluate, follow, cancel }
}
