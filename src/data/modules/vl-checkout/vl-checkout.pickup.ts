/*
 * Loads the pickup points of a city, highlights one of them on the map, chooses one and tells the
 * storefront about it. Highlighting and choosing share one estimate request but read it
 * differently: the first wants the ways of handing the order over, the second the delivery
 * methods. Customers click faster than answers arrive, so a step takes a `newestOnly` key when it
 * starts and checks it before it writes what a later step may have replaced. Failures are thrown
 * on to the caller after the store has been put right.
 */
import { newestOnly } from '@/core/newestOnly'
import { normalizeEstimates } from '../../answers/normalizeEstimates'
import { normalizePickupPoints } from '../../answers/normalizePickupPoints'
import type { Sent } from '../../answers/normalizer'
import { getTaskClient } from '../../clients/client'
import { isRefusal } from '../../clients/isAnswerLost'
import { checkoutEndpoints } from '../../endpoints/checkoutEndpoints'
import type { PickupPoint, PickupPointsReply } from '../../records/checkout'
import type { Store } from '../../store'
import { buildPickupAddress } from './addressPayloads'
import { checkoutOf } from './checkoutOf'
import { isOwnShop, isPickup } from './checkoutRules'
import { keepEstimates, readEstimates } from './keepEstimates'
import { joinAvailabilities } from './orderedLines'
import { runCheckoutCall } from './runCheckoutCall'
import { keepShippingReply, pickupInformation, sendShipping } from './shippingInformation'

export async function loadPickupPointsInfo(store: Store, { city = 'Москва' }: { city?: string } = {}) {
  const { state, commit } = store
  const { pickupPointsByCity, cartId } = checkoutOf(state)
  // An empty list counts as not loaded, so a city that had no points is asked for again.
  if (pickupPointsByCity?.[city]?.length) return
  const isNewest = newestOnly(state, 'pickup points')
  commit('vl-checkout/vl-checkout/SET_PICKUP_INFO_LOADER', true)
  const prefix = 'Ошибка получения информации по точкам доставки'
  try {
    await runCheckoutCall(
      store,
      { prefix, tag: 'loadPickupPointsInfo', data: { city }, tellsOfChange: true },
      async () => {
        const question = { city, cartId, only_in_stock: false, isNeedNewResponseFormat: true }
        const reply = await getTaskClient().post<Sent<PickupPointsReply>>(checkoutEndpoints.pickupPoints, question, {
          isRepeatable: true,
        })
        if (!reply) throw new Error('Ошибка при загрузке пунктов самовывоза')
        const { stocks, error_message } = normalizePickupPoints(reply)
        // Stored under its city even when the answer is late, since it can't overwrite another
        // city's points. The message below is a single field, so only the newest request may set
        // it.
        commit('vl-checkout/vl-checkout/SET_PICKUP_POINTS_BY_CITY', { city, pickupPoints: stocks })
        if (isNewest()) commit('vl-checkout/vl-checkout/SET_PICKUP_POINTS_MESSAGE', error_message)
      },
    )
  } finally {
    // One flag serves the requests of all cities: when a second city is asked for before the first
    // has answered, the first one's end leaves the loader on.
    if (isNewest()) commit('vl-checkout/vl-checkout/SET_PICKUP_INFO_LOADER', false)
  }
}

/** Highlights a point on the map. A shop of our own also says how it can hand the order over. */
export async function preSelectPickupPoint({ state, commit, dispatch }: Store, point: PickupPoint | null) {
  const isNewest = newestOnly(state, 'highlighted point')
  newestOnly(state, 'hand-over') // the answer for the point before no longer counts
  commit('vl-checkout/vl-checkout/SET_PRE_SELECT_PICKUP_POINT', point)
  commit('vl-checkout/vl-checkout/SET_EXTENDED_PICKUP_POINT', null)
  if (!point || !isOwnShop(point)) return
  try {
    await dispatch('vl-checkout/loadExtendedInfo', { point })
  } catch (failure) {
    // Another point may be highlighted by now, and stays so. A result with `error: true` isn't a
    // rejection, so it doesn't take the highlight away.
    if (isNewest()) commit('vl-checkout/vl-checkout/SET_PRE_SELECT_PICKUP_POINT', null)
    throw failure
  }
}

/**
 * Leaves `error_message` in the reply for the callers to judge, because they differ: one accepts
 * it beside an availability, the other doesn't.
 */
const estimateFor = async (point: PickupPoint, cartId: number) =>
  normalizeEstimates(
    await getTaskClient().post(
      checkoutEndpoints.estimateMethods,
      { address: buildPickupAddress(point), cartId },
      { isRepeatable: true },
    ),
  )

/** Asks how a shop of our own can hand the order over. */
export async function loadExtendedInfo(
  store: Store,
  { point }: { point: PickupPoint },
): Promise<{ error: false } | { error: true; message: string }> {
  const { state, commit } = store
  // The same key as in `preSelectPickupPoint`, so highlighting any other point, or none, makes
  // this answer outdated.
  const isNewest = newestOnly(state, 'hand-over')
  commit('vl-checkout/vl-checkout/SET_EXTENDED_PICKUP_POINT', null)
  const prefix = 'Ошибка загрузки расширенной информации'
  const call = { prefix, tag: 'loadExtendedInfo', hasLoader: true, tellsOfChange: true }
  return runCheckoutCall(store, call, async () => {
    const reply = await estimateFor(point, checkoutOf(state).cartId)
    // Comes before the check for the newest call, so the caller hears the reason even for a point
    // that is no longer highlighted.
    if (reply.error_message && !reply.availability) return { error: true, message: reply.error_message }
    if (!isNewest()) return { error: false }
    const { methods, shipments = [] } = readEstimates(reply)
    const pickup = methods.find(({ method_code }) => isPickup(method_code))
    if (!pickup) throw new Error('Данный магазин недоступен для самовывоза')
    const handOvers = shipments.length ? joinAvailabilities(shipments) : pickup.extension_attributes.availability
    commit('vl-checkout/vl-checkout/SET_EXTENDED_PICKUP_POINT', handOvers)
    return { error: false }
  })
}

/** Chooses the point, and loads what delivery to it offers. One that the storefront refuses isn't chosen. */
export async function setPickupAddress(store: Store, { point }: { point: PickupPoint | null }) {
  const { state, commit } = store
  // Taken before the check for null: giving up the point also makes an estimate under way
  // outdated.
  const isNewest = newestOnly(state, 'shipping methods')
  commit('vl-checkout/vl-checkout/SET_PICKUP_POINT', point)
  if (!point) return
  const prefix = 'Ошибка сохранения пикап адреса'
  await runCheckoutCall(store, { prefix, tag: 'setPickupAddress', hasLoader: true }, async () => {
    try {
      const reply = await estimateFor(point, checkoutOf(state).cartId)
      // Thrown inside the `try`, so that a refusal in a successful answer undoes the choice just
      // as a failed request does.
      if (reply.error_message) throw new Error(reply.error_message)
      if (isNewest()) keepEstimates(store, reply)
    } catch (failure) {
      if (isNewest()) commit('vl-checkout/vl-checkout/RESET_SELECTED_DELIVERY_METHOD')
      throw failure
    }
  })
}

/** Tells the storefront that the order goes to this point; `code` says how it is handed over there. */
export async function setPickupInformation(store: Store, { point, code }: { point: PickupPoint; code?: string }) {
  const { commit } = store
  const checkout = checkoutOf(store.state)
  // Built once, so that the data given to `runCheckoutCall` and the request itself are the same.
  const body = pickupInformation(checkout, point, code)
  const call = {
    prefix: 'Ошибка выбора адреса доставки пикап',
    tag: 'setPickupInformation',
    data: { shippingInformationData: body },
    hasLoader: true,
    tellsOfChange: true,
  }
  await runCheckoutCall(store, call, async () => {
    const reply = await sendShipping(store, body).catch(failure => {
      // Read when the failure arrives, not when the request leaves: a point chosen meanwhile keeps
      // its place. Failures other than a refusal don't undo the choice either.
      const isChosen = checkout.pickupPoint?.source_code === point.source_code
      if (isChosen && isRefusal(failure)) commit('vl-checkout/vl-checkout/RESET_SELECTED_DELIVERY_METHOD')
      throw failure
    })
    await keepShippingReply(store, reply, 'Ошибка применения выбранного способа доставки')
  })
}
