import { nextTick } from 'vue'
import { followedLink } from './followedLink'
import { isDrawn } from './isDrawn'
import { pressable } from './pressable'

/** Milliseconds that a link waits for its script. */
const patience = 500

/**
 * The presses that wait for a script, after one more. Choices stay, in their order: who presses a size and then the
 * cart's button wants that size. Of everything else only the last press counts, and a double one once.
 */
export function addPress(waiting: HTMLElement[], pressed: HTMLElement | null) {
  const left = waiting.filter(element => element !== pressed && element.hasAttribute('aria-pressed'))
  for (const element of waiting) if (!left.includes(element)) delete element.dataset.waits
  if (!pressed) return left
  pressed.dataset.waits = ''
  return [...left, pressed]
}

/**
 * Keeps presses for a block whose script isn't there yet: a button or a link looks pressed, and acts once the function
 * that this returns is called. A link doesn't wait long, and then leads on without the script.
 */
export function holdPresses(elements: Element[]) {
  const sleep = new AbortController()
  let waiting: HTMLElement[] = []
  let timer: ReturnType<typeof setTimeout>
  let isPassing = false

  function hold(event: Event) {
    if (isPassing) return
    clearTimeout(timer)
    const link = followedLink(event as MouseEvent)
    waiting = addPress(waiting, link ?? (event.target as Element).closest<HTMLElement>(pressable))
    if (!link) return
    event.preventDefault()
    timer = setTimeout(goOn, patience)
  }
  function goOn() {
    isPassing = true
    void pressAgain(waiting.splice(-1))
    isPassing = false
  }
  for (const element of elements) element.addEventListener('click', hold, { signal: sleep.signal })

  return () => {
    sleep.abort()
    clearTimeout(timer)
    // Vue ignores a click in the very millisecond in which its listeners came.
    setTimeout(pressAgain, 5, waiting)
  }
}

/** The elements looked pressed while they waited for their script; now they act, each on what the one before has chosen. */
export async function pressAgain(elements: HTMLElement[]) {
  for (const element of elements) {
    delete element.dataset.waits
    const there = element.isConnected ? element : findTwin(element)
    there?.click()
    await nextTick()
  }
}

/** In a narrow window of a desktop browser the page for phones has taken the place of what the server drew. */
function findTwin({ dataset: { testid } }: HTMLElement) {
  const twins = testid ? document.querySelectorAll<HTMLElement>(`[data-testid="${testid}"]`) : []
  return [...twins].find(isDrawn)
}
