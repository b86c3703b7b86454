import { firstInteraction } from './firstInteraction'

let first: Promise<unknown> | undefined

/** Resolves when the first page has loaded and its large picture, which came with it, has had the time to be painted. */
export function firstPicture() {
  first ??= new Promise<unknown>(resolve => {
    if (document.readyState === 'complete') resolve(null)
    else addEventListener('load', resolve, { once: true })
  }).then(() => new Promise(resolve => setTimeout(resolve, 500)))
  return first
}

/** For what must not slow down that picture. The customer's first touch ends the wait, too. */
export const firstPictureOrTouch = () => Promise.race([firstPicture(), firstInteraction()])
