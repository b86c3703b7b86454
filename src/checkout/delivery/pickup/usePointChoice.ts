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

/** The functions of `PointsMap` that are used here. */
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

/**
 * The ways in which the preselected shop can hand over at least a part of the order; undefined while they aren't known.
 */
function offeredBy({ state }: Store, point: PickupPoint | null) {
  const { extendedPickupPoint, chosenCart } = checkoutOf(state)
  if (!point || !isOwnShop(point) || !extendedPickupPoint?.length) return
  return usefulHandOvers(chosenCart?.items ?? [], extendedPickupPoint)
}

/**
 * The way in which a shop hands over the order: the one that the customer has chosen for this shop on the page, else
 * the first.
 */
function storedAvailability(store: Store, point: PickupPoint) {
  const { availability, pickupPoint } = checkoutOf(store.state)
  const offered = offeredBy(store, point) ?? []
  const isChoice = !pickupPoint || isSame(pickupPoint, point)
  return (isChoice && offered.find(({ code }) => code === availability?.code)) || offered[0]
}

/** The customer first preselects a point, on the map or in the list, and then confirms it. */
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

  /** Until the map has loaded, choices don't need it. */
  const mapState = ref<'loading' | 'loaded' | 'failed'>('loading')
  const hasMap = computed(() => mapState.value === 'loaded')

  async function mobileChoosePoint(point: PickupPoint) {
    const { latitude, longitude } = point
    map.value?.onBalloonOpenByPoint(point)
    // Moves the map a moment later, so that the point's card doesn't wait until the map is drawn.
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

  /** A pin was tapped. On wide screens, the map opens the balloon by itself. */
  async function onPointChoose(event: { source_code: string }) {
    const point = map.value?.getCoordinatesByEvent(event)
    if (!isMobile.value || !point) return
    const before = preselected.value
    if (before) await mobileUnChoosePoint(before)
    if (!isSame(before, point)) await mobileChoosePoint(point)
  }

  /** The storefront is asked what the point can hand over. The press that chooses the point waits for the answer. */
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
    // All points show again: near this one there may be no other to list.
    await map.value?.showAllPoints()
  }

  // If only one point is left, it is preselected by itself, once the map has loaded or failed.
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
  // A point that no longer shows can't stay preselected.
  watch([addresses, isMapUpdating], () => {
    const isGone = preselected.value && !addresses.value.some(point => isSame(point, preselected.value))
    if (isGone && !isMapUpdating.value) preselect(null)
  })

  /** If the map takes too long, the customer can choose in the list meanwhile. */
  const patience = setTimeout(onMapFailed, 8000)
  onBeforeUnmount(() => clearTimeout(patience))

  /** The map shows the point that was preselected without it. */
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
