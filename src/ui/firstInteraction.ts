const signs = ['pointerdown', 'pointermove', 'touchstart', 'click', 'wheel', 'scroll', 'keydown', 'resize']
let first: Promise<Node | null> | undefined

/** How far the very first touch went, once it ends: code that loads with that touch comes too late to follow it. */
export let firstSwipe: Promise<{ target: Element; way: number }> | undefined

function follow({ clientX, pointerId, target }: PointerEvent) {
  firstSwipe = new Promise(resolve => {
    const end = (event: PointerEvent) =>
      event.pointerId === pointerId && resolve({ target: target as Element, way: event.clientX - clientX })
    addEventListener('pointerup', end, { capture: true, once: true })
  })
}

/** Resolves with what was touched when the customer first does something. What waits for it costs nothing before. */
export function firstInteraction() {
  first ??= new Promise(resolve => {
    // A page that was scrolled before this script came counts as touched: the customer may do nothing else.
    if (scrollY) return resolve(null)
    const see = (event: Event) => {
      const { type, target } = event
      if (type === 'resize' && target !== window) return // a video that knows its size says so too
      for (const sign of signs) removeEventListener(sign, see, true)
      if (type === 'pointerdown') follow(event as PointerEvent)
      resolve(target instanceof Node ? target : null)
    }
    for (const sign of signs) addEventListener(sign, see, { capture: true, passive: true })
  })
  return first
}
