import { isServer } from '@/core/application'
import { firstInteraction } from '@/ui/firstInteraction'
import { isHydrating } from '@/ui/isHydrating'
import { whenTouched } from '@/ui/whenNear'
import { loadBlock } from '@/ui/whenShown'
import type ListingProductTile from '../tiles/ListingProductTile.vue'

const load = () => import('../tiles/ListingProductTile.vue')
const sleeping = whenTouched(load)
let ready: typeof ListingProductTile | undefined
// Together with the page around them, which the same touch wakes.
if (!isServer) firstInteraction().then(() => load().catch(() => {}))

export async function loadListingTile() {
  ready = (await load()).default
}

/** Before a list from the server grows: its new tiles have their height at once, or it would seem to end above them. */
export const wakeListingTile = () => loadBlock(sleeping).catch(() => {})

/**
 * Tiles are most of a listing's page. Those from the server come alive with the customer's first touch; elsewhere they
 * stand there at once, so that the way back ends where the customer was.
 */
export const getListingTile = () => (isServer || isHydrating() || !ready ? sleeping : ready)
