import { savesData } from '@/core/savesData'
import { whenIdle } from '@/core/whenIdle'
import { firstPicture } from '@/ui/firstPicture'

/** One part of each file that `tools/joinFiles.ts` makes of the way from the listing to the cart. */
const areas = [() => import('./preparePage'), () => import('@/catalog/Search.vue'), () => import('@/cart/Cart.vue')]

/** The page has loaded: what the next taps need comes now. What is lost on the way comes with the tap, as without this. */
export function loadShop() {
  if (savesData()) return
  // Each in an idle moment of its own: a phone takes a while to read one.
  const [...left] = areas
  const load = () =>
    whenIdle(() =>
      left
        .shift()?.()
        .then(load, () => {}),
    )
  firstPicture().then(load)
}
