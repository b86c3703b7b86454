import { isServer } from '@/core/application'
import { firstInteraction } from '@/ui/firstInteraction'
import { isHydrating } from '@/ui/isHydrating'
import { whenTouched } from '@/ui/whenNear'
import type ListingProductTile from '../tiles/ListingProductTile.vue'

const load = () => import('../tiles/ListingProductTile.vue')
const sleeping = whenTouched(load)
let ready: typeof ListingProductTile | undefined
// Together with the page around them, which the same touch wakes.
if (!isServer) firstInteraction().then(() => load().catch(() => {}))

export async function loadListingTile() {
  ready = (await load()).default
}

/**
 * Tiles are most of a listing's page. Those from the server come alive with the customer's first touch; elsewhere they
 * stand there at once, so that the way back ends where the customer was.
 */
export const getListingTile = () => (isServer || isHydrating() || !ready ? sleeping : ready)
