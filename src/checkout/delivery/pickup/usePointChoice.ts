import { computed, onBeforeUnmount, type Ref, ref, watch } from 'vue'
import { perfMarkEnd, perfMarkStart, sendGtmEvent } from '@/analytics/trackers'
import { failureText } from '@/core/failureText'
import { i18n } from '@/core/i18n'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { isOwnShop } from '@/data/modules/vl-checkout/checkoutRules'
import { withLoader } from '@/data/modules/vl-checkout/withLoader'
import type { PickupAvailability, PickupPoint } from '@/data/records/checkout'
import { type Store, useStore } from '@/data/store'
import { useDevice } from '@/ui/useDevice'
import { notifyOfFailure } from '../../notifyOfFailure'
import { confirmPickupPoint } from '../confirmPickupPoint'
import { untilAtRest } from '../untilAtRest'
import { usefulHandOvers } from './availabilityExclusion'

/** What the choice needs of `PointsMap`. */
interface PickupMap {
  externalOpenBalloon(point: PickupPoint): Promise<void>
  externalCloseBalloon(): Promise<void>
  focusBalloon(): void
  showAllPoints(): Promise<void>
  initCenterAfterExternalOpenBaloon(position: [number, number]): Promise<void>
  onBalloonOpenByPoint(point: PickupPoint): void
  onBalloonCloseByPoint(point: PickupPoint): Promise<void>
  getCoordinatesByEvent(event: { source_code: string }): PickupPoint | undefined
}

interface Choice {
  point: PickupPoint
  availability?: PickupAvailability
}

const isSame = (one?: PickupPoint | null, other?: PickupPoint | null) =>
  !!one && !!other && one.source_code === other.source_code
const labelOf = (label: string, point: PickupPoint) => (isOwnShop(point) ? `${label} / Магазин` : label)

/** How the shop under review can hand over something of the order; nothing while that isn't known. */
function offeredBy({ state }: Store, point: PickupPoint | null) {
  const { extendedPickupPoint, chosenCart } = checkoutOf(state)
  if (!point || !isOwnShop(point) || !extendedPickupPoint?.length) return
  return usefulHandOvers(chosenCart?.items ?? [], extendedPickupPoint)
}

/** The first of a shop's hand-overs, unless the customer has chosen another one on the page, and for no other shop. */
function storedAvailability(store: Store, point: PickupPoint) {
  const { availability, pickupPoint } = checkoutOf(store.state)
  const offered = offeredBy(store, point) ?? []
  const isChoice = !pickupPoint || isSame(pickupPoint, point)
  return (isChoice && offered.find(({ code }) => code === availability?.code)) || offered[0]
}

/** A point is first put under review, on the map or without one, and then confirmed. */
export function usePointChoice(given: {
  map: Readonly<Ref<PickupMap | null>>
  /** The points that are shown. */
  addresses: Ref<PickupPoint[]>
  isMapUpdating: Ref<boolean>
  close: () => void
}) {
  const { map, addresses, isMapUpdating, close } = given
  const store = useStore()
  const { state, dispatch } = store
  const { isMobile } = useDevice()
  const preselected = computed(() => checkoutOf(state).preSelectedPickupPoint)
  const isNothingThere = computed(() => offeredBy(store, preselected.value)?.length === 0)
  const preselect = (point: PickupPoint | null) => dispatch('vl-checkout/preSelectPickupPoint', point)

  /** Only a map that has come can show a choice. */
  const mapState = ref<'loading' | 'loaded' | 'failed'>('loading')
  const hasMap = computed(() => mapState.value === 'loaded')

  async function mobileChoosePoint(point: PickupPoint) {
    const { latitude, longitude } = point
    map.value?.onBalloonOpenByPoint(point)
    // The point's card shows at once, and not only when the map has drawn its streets.
    setTimeout(() => map.value?.initCenterAfterExternalOpenBaloon([latitude, longitude]), 100)
  }
  const mobileUnChoosePoint = async (point: PickupPoint) => map.value?.onBalloonCloseByPoint(point)

  async function showPoint(point: PickupPoint) {
    if (!hasMap.value) return onBaloonAfterOpen(point)
    if (isMobile.value) return mobileChoosePoint(point)
    await map.value?.externalOpenBalloon(point)
    map.value?.focusBalloon()
  }
  function preSelectPickupAddress(point: PickupPoint) {
    sendGtmEvent({ event: 'clickPickupPoint', label: labelOf('Pick_point_list', point) })
    showPoint(point).catch(failure => {
      const message = failureText(failure) || 'Данный магазин недоступен для самовывоза'
      notifyOfFailure(store, message, 'Чекаут :: Блок самовывоза :: Ошибка выбора адреса самовывоза')
    })
  }

  /** A tap on a pin; on wide screens the map opens the balloon by itself. */
  async function onPointChoose(event: { source_code: string }) {
    const point = map.value?.getCoordinatesByEvent(event)
    if (!isMobile.value || !point) return
    const before = preselected.value
    if (before) await mobileUnChoosePoint(before)
    if (!isSame(before, point)) await mobileChoosePoint(point)
  }

  /** What the point can hand over is being asked: who already wants it waits for the answer. */
  let review: Promise<unknown> | undefined
  async function onBaloonAfterOpen(point: PickupPoint) {
    if (isSame(preselected.value, point)) return
    try {
      review = preselect({ ...point, preselect: true })
      await review
    } catch (failure) {
      notifyOfFailure(store, failure, 'Чекаут :: Блок самовывоза :: Ошибка выбора точки самовывоза')
      if (!isMobile.value) await map.value?.externalCloseBalloon()
      await map.value?.onBalloonCloseByPoint(point)
    }
    sendGtmEvent({ event: 'pickupPointMapClick', label: labelOf('Pick_point', point) })
  }
  function onBaloonAfterClose(point: PickupPoint) {
    if (isSame(preselected.value, point)) preselect(null)
  }
  async function goToList() {
    const point = preselected.value
    if (!point) return
    if (!hasMap.value) return preselect(null)
    if (!isMobile.value) await map.value?.externalCloseBalloon()
    await mobileUnChoosePoint(point)
    // Near the point there may be no other one to list.
    await map.value?.showAllPoints()
  }

  // The only point that is left opens by itself, as soon as there is something to show it on.
  let only: PickupPoint | undefined
  function showOnly() {
    if (only && mapState.value !== 'loading') preSelectPickupAddress(only)
    only = undefined
  }
  watch(
    () => addresses.value.length,
    length => {
      only = length === 1 ? addresses.value[0] : undefined
      if (mapState.value !== 'loading') showOnly()
    },
    { flush: 'post' },
  )
  // A point that is no longer shown can't stay under review.
  watch([addresses, isMapUpdating], () => {
    const isGone = preselected.value && !addresses.value.some(point => isSame(point, preselected.value))
    if (isGone && !isMapUpdating.value) preselect(null)
  })

  /** Who waits for a map that hangs can choose in the list meanwhile. */
  const patience = setTimeout(onMapFailed, 8000)
  onBeforeUnmount(() => clearTimeout(patience))

  /** The map shows what was under review without it. */
  function onMapLoaded() {
    clearTimeout(patience)
    mapState.value = 'loaded'
    const point = addresses.value.find(point => isSame(point, preselected.value))
    if (point) showPoint(point)
    else showOnly()
  }
  function onMapFailed() {
    mapState.value = 'failed'
    showOnly()
  }

  const isConfirming = ref(false)
  async function chosePickupAddress(choice: Choice) {
    if (isConfirming.value) return
    isConfirming.value = true
    await review?.catch(() => {})
    if (!isNothingThere.value && (await untilAtRest(store))) await confirm(choice)
    isConfirming.value = false
  }
  async function confirm({ point, availability }: Choice) {
    perfMarkStart({ key: 'pvzSelected' })
    const handOver = availability ?? storedAvailability(store, point)
    close()
    try {
      await withLoader(store, () => confirmPickupPoint(store, point, handOver))
      sendGtmEvent({ event: 'singleOrderAddressUpdated', label: 'Самовывоз' })
    } catch (failure) {
      const message = i18n.t(failureText(failure) || 'Адрес не выбран')
      sendGtmEvent({ event: 'createAddressError', label: message, action: 'Оформление заказа / Самовывоз' })
      sendGtmEvent({ event: 'unsuccessfulChoiceOfDeliveryMethod', label: `Самовывоз / ${message}` })
      notifyOfFailure(store, message, 'Чекаут :: Блок самовывоза :: Ошибка выбора адреса самовывоза')
    } finally {
      perfMarkEnd({ key: 'pvzSelected' })
    }
  }

  return {
    isNothingThere,
    isConfirming,
    isMapMissing: computed(() => mapState.value === 'failed'),
    onMapLoaded,
    onMapFailed,
    preSelectPickupAddress,
    onPointChoose,
    onBaloonAfterOpen,
    onBaloonAfterClose,
    goToList,
    chosePickupAddress,
  }
}
