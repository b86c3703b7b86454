import type { CartItemData } from '../../records/cart'
import type { ChildEstimate, PickupAvailability } from '../../records/checkout'
import { withPieces } from '../basket/withPieces'
import { chosenMethod, isOwnShop, isPickup } from './checkoutRules'
import type { CheckoutState } from './vl-checkout.state'

/** How a shop can hand over an order of several shipments: each of them is asked for by itself. */
export function joinAvailabilities(estimates: ChildEstimate[]): PickupAvailability[] {
  const all = estimates
    .map(({ estimates }) => estimates.find(({ method_code }) => isPickup(method_code)))
    .flatMap(method => method?.extension_attributes.availability ?? [])
  const codes = [...new Set(all.map(({ code }) => code))]
  return codes.map(code => ({ code, items: all.filter(other => other.code === code).flatMap(({ items }) => items) }))
}

/** How many pieces of a line a hand-over has. */
export const piecesOf = ({ item_id }: Pick<CartItemData, 'item_id'>, items: PickupAvailability['items']) =>
  items.find(item => item.item_id === item_id)?.qty_available ?? 0

/** What the order will hold: the chosen cart also lists what the chosen shop lacks, and that stays in the cart. */
export function orderedLines(checkout: CheckoutState): CartItemData[] {
  const { chosenCart, pickupPoint, childEstimates, availability } = checkout
  const lines = chosenCart?.items ?? []
  if (!pickupPoint || !isOwnShop(pickupPoint)) return lines
  const handOvers = childEstimates.length
    ? joinAvailabilities(childEstimates)
    : (chosenMethod(checkout)?.extension_attributes.availability ?? [])
  const { items = [] } = handOvers.find(({ code }) => code === availability?.code) ?? handOvers[0] ?? {}
  if (!items.length) return lines
  return lines.flatMap(line => {
    const qty = Math.min(line.qty, piecesOf(line, items))
    return qty ? [withPieces(line, qty)] : []
  })
}
