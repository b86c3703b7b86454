const signs = ['pointerdown', 'pointermove', 'touchstart', 'wheel', 'scroll', 'keydown', 'resize']
let first: Promise<unknown> | undefined

/** Resolves when the customer first touches, moves or types on this page: what waits for it weighs nothing until then. */
export function firstInteraction() {
  first ??= new Promise(resolve => {
    for (const sign of signs) addEventListener(sign, resolve, { capture: true, once: true, passive: true })
  })
  return first
}
