/*
 * Handles the choice between pickup and courier in the checkout. A press goes through
 * `selectMethod`, which waits for running work, then `take`, which reports failures, and `choose`,
 * which either toggles the popup or switches the method. After a switch, the place of the last
 * order is tried first, and the popup opens only if no place results. The state of the checkout
 * lives in the store; only the popups and the latest press are kept here.
 */
import { computed, nextTick, onMounted, ref, type ShallowRef, shallowRef, watch } from 'vue'
import { perfMarkEnd, perfMarkStart, sendGtmEvent } from '@/analytics/trackers'
import { isRefusal } from '@/data/clients/isAnswerLost'
import { keepInCheckoutCache } from '@/data/modules/vl-checkout/checkoutCache'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { isCourier, isPickup } from '@/data/modules/vl-checkout/checkoutRules'
import { withLoader } from '@/data/modules/vl-checkout/withLoader'
import type { ShippingMethodEstimate } from '@/data/records/checkout'
import { useStore } from '@/data/store'
import { useModal } from '@/ui/useModal'
import { notifyOfFailure } from '../notifyOfFailure'
import { carrierMethodClick } from './courierAddress'
import { untilAtRest } from './untilAtRest'

/** The choice of a way of delivery, and the popup that then asks for the place. */
export function useShippingBlock(anchor: Readonly<ShallowRef<HTMLElement | null>>, onValidate: () => void) {
  const store = useStore()
  const { state, getters, dispatch } = store
  const checkout = checkoutOf(state)
  const { openModal } = useModal()
  const isPickupOpen = ref(false)
  const isCarrierOpen = ref(false)

  const methods = computed(() => getters['vl-checkout/getShippingMethods'])
  const address = computed(() => getters['vl-checkout/isShippingAddressSelected'])
  const eventLabel = computed(
    () => `Способы доставки / ${methods.value.map(({ method_title }) => method_title).join(' / ')}`,
  )
  const showShippingBlock = () => sendGtmEvent({ event: 'showShippingBlock', label: eventLabel.value })
  onMounted(showShippingBlock)
  watch(eventLabel, showShippingBlock)

  /**
   * If the storefront refuses the last order's place, say because nothing of this order is there, the customer chooses
   * another one.
   */
  async function takeLast(take: () => Promise<void>) {
    try {
      await take()
    } catch (failure) {
      // Only a refusal is swallowed, so that the caller goes on and opens its popup. Other
      // failures go up to `take`, which notifies the customer.
      if (!isRefusal(failure)) throw failure
    }
  }

  /** Tries the last order's point. If there is none, the map opens. */
  async function choosePickup(method: ShippingMethodEstimate) {
    isCarrierOpen.value = false
    await dispatch('vl-checkout/setDeliveryMethod', method)
    const { dataPointForSelect: last } = checkout
    if (last) {
      await dispatch('vl-checkout/loadPickupPointsInfo', { city: last.cityTitle })
      const points = checkout.pickupPointsByCity?.[last.cityTitle]
      const point = points?.find(({ source_code }) => source_code === last.pointId)
      // The last point is used only if it is still among the loaded points of its city; otherwise
      // the map opens below.
      if (point) {
        const { confirmPickupPoint } = await import('./confirmPickupPoint')
        await takeLast(() => confirmPickupPoint(store, point))
      }
    }
    isPickupOpen.value = !checkout.pickupPoint
  }

  /** Tries the last order's address. If there is none, the customer's addresses open. */
  async function chooseCourier(method: ShippingMethodEstimate) {
    isPickupOpen.value = false
    await dispatch('vl-checkout/setDeliveryMethod', method)
    const lastId = checkout.dataAddressCarrierForSelect
    const last = state.user.current?.addresses.find(({ id }) => id === lastId)
    if (last) {
      await takeLast(() => carrierMethodClick(store, last))
    }
    // Read after the attempt: if the last address was refused or is no longer among the customer's
    // addresses, nothing is set and the popup opens.
    isCarrierOpen.value = !checkout.chosenAddress && !checkout.shippingAddress
  }

  async function choose(method: ShippingMethodEstimate) {
    const isPickupMethod = isPickup(method.method_code)
    // Pressing the method that is already set only opens or closes its popup. It must return
    // before the reset below, which would otherwise run for a mere toggle.
    if (method.method_code === checkout.method_code) {
      const popup = isPickupMethod ? isPickupOpen : isCarrierOpen
      popup.value = !popup.value
      return
    }
    perfMarkStart({ key: isPickupMethod ? 'pvzMapLoaded' : 'choseCarrierAddress' })
    await dispatch('vl-checkout/resetSelectedDeliveryMethod')
    if (isPickupMethod) await choosePickup(method)
    else if (isCourier(method.method_code)) await chooseCourier(method)
    if ('id' in address.value) perfMarkEnd({ key: 'choseCarrierAddress' })
    sendGtmEvent({ event: 'choiceOfDeliveryMethod', label: method.method_title })
  }

  /** The way that was just pressed: it shows as chosen at once. */
  const pressed = shallowRef<{ code: string } | null>(null)
  const chosenCode = computed(() => pressed.value?.code || checkout.method_code)

  async function selectMethod(method: ShippingMethodEstimate) {
    // While the checkout is busy, a second press on the same method is ignored; a press on another
    // one goes on and replaces the first.
    if (checkout.loader && method.method_code === chosenCode.value) return
    if (!state.user.current?.lastname) return openModal('add-lastname')
    const press = { code: method.method_code }
    // Set before the wait, so `chosenCode` changes at once, though the store still has the old
    // method.
    pressed.value = press
    // Of several presses during the wait, only the newest is taken; for the others `untilAtRest`
    // gives false.
    if (await untilAtRest(store)) await take(method)
    // A later press may have put its own object here, which must stay. The comparison by identity
    // needs `shallowRef`: a plain `ref` would give back a reactive proxy, never equal to `press`.
    if (pressed.value === press) pressed.value = null
  }
  async function take(method: ShippingMethodEstimate) {
    try {
      await withLoader(store, () => choose(method))
      // Lets Vue render the new choice first, so that the scrolling goes by the final layout.
      await nextTick()
      anchor.value?.scrollIntoView({ block: 'center', behavior: 'smooth' })
      onValidate()
    } catch {
      const context = 'Чекаут :: Блок доставки :: Ошибка выбора метода доставки'
      notifyOfFailure(store, 'Ошибка при выборе способа доставки', context)
    }
  }

  async function begin() {
    // A preselected place is filled in by a module that is loaded just for this; otherwise the
    // address list is loaded if the customer has no addresses in the store.
    if (checkout.preselectedAddressPoint || checkout.preselectedAddressCarrier) {
      await withLoader(store, async () => (await import('./fillInLastPlace')).fillInLastPlace(store))
    } else if (!state.user.current?.addresses.length) await dispatch('user/getUserAddressList')
  }
  begin().catch(failure => console.error('Ошибка при инициализации в чекауте', failure))
  // Keeps the chosen place on the device, for a reload.
  watch(
    () => {
      // Gives a falsy value without a cart or while the loader runs, so a place is kept only once
      // the work on it has ended.
      const { cartId, loader, pickupPoint: point, availability, shippingAddress } = checkout
      return cartId && !loader && { point, availability, addressId: shippingAddress?.customerAddressId ?? null }
    },
    place => place && keepInCheckoutCache('place', place),
    { immediate: true },
  )
  return { methods, chosenCode, address, isPickupOpen, isCarrierOpen, selectMethod }
}
