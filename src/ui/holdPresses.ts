import { followedLink } from './followedLink'

/** Milliseconds that a link waits for its script. */
const patience = 500

/**
 * Who presses something before its script is there doesn't have to press again: a button or a link then looks pressed,
 * and acts once the function that this gives is called. A link goes on without its script after a moment.
 */
export function holdPresses(elements: Element[]) {
  const sleep = new AbortController()
  let pressed: HTMLElement | null = null
  let timer: ReturnType<typeof setTimeout>
  let isPassing = false

  function hold(event: Event) {
    if (isPassing) return
    clearTimeout(timer)
    delete pressed?.dataset.waits
    const link = followedLink(event as MouseEvent)
    pressed = link ?? (event.target as Element).closest('button')
    if (pressed) pressed.dataset.waits = ''
    if (!link) return
    event.preventDefault()
    timer = setTimeout(goOn, patience)
  }
  function goOn() {
    isPassing = true
    pressAgain(pressed)
    isPassing = false
    pressed = null
  }
  for (const element of elements) element.addEventListener('click', hold, { signal: sleep.signal })

  return () => {
    sleep.abort()
    clearTimeout(timer)
    // Vue ignores a click in the very millisecond in which its listeners came.
    setTimeout(() => pressAgain(pressed), 5)
  }
}

/** The element looked pressed while it waited for its script; now it acts. */
export function pressAgain(element?: HTMLElement | null) {
  delete element?.dataset.waits
  if (element?.isConnected) element.click()
}
