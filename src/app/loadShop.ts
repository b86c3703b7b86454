import { savesData } from '@/core/savesData'
import { whenIdle } from '@/core/whenIdle'
import { firstPicture } from '@/ui/firstPicture'

/** One import for each file that `tools/joinFiles.ts` makes of the pages from the listing to the cart. */
const areas = [() => import('./preparePage'), () => import('@/catalog/Search.vue'), () => import('@/cart/Cart.vue')]

/** Loads the code for the next taps, once the page itself has loaded. If a file gets lost, the tap loads it. */
export function loadShop() {
  if (savesData()) return
  // One file in each idle moment: a phone takes a while to read it.
  const [...left] = areas
  const load = () =>
    whenIdle(() =>
      left
        .shift()?.()
        .then(load, () => {}),
    )
  firstPicture().then(load)
}
