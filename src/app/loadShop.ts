import { savesData } from '@/core/savesData'
import { whenIdle } from '@/ui/whenIdle'

/** One part of each file that `tools/joinFiles.ts` makes of the way from the listing to the cart. */
const areas = [() => import('./preparePage'), () => import('@/catalog/Search.vue'), () => import('@/cart/Cart.vue')]

/** The page has loaded: what the next taps need comes now. What is lost on the way comes with the tap, as without this. */
export function loadShop() {
  if (savesData()) return
  const load = () => whenIdle(() => Promise.all(areas.map(area => area())).catch(() => {}))
  if (document.readyState === 'complete') load()
  else addEventListener('load', load, { once: true })
}
