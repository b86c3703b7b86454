const signs = ['pointerdown', 'pointermove', 'touchstart', 'wheel', 'scroll', 'keydown', 'resize']
let first: Promise<unknown> | undefined

/** Resolves when the customer first touches, moves or types on this page: what waits for it weighs nothing until then. */
export function firstInteraction() {
  first ??= new Promise(resolve => {
    const see = ({ type, target }: Event) => {
      if (type === 'resize' && target !== window) return // a video that knows its size says so too
      for (const sign of signs) removeEventListener(sign, see, true)
      resolve(type)
    }
    for (const sign of signs) addEventListener(sign, see, { capture: true, passive: true })
  })
  return first
}
