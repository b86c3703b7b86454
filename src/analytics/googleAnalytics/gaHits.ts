import { getStore } from '@/core/application'
import { deviceStorage } from '@/core/deviceStorage'
import { failureText } from '@/core/failureText'
import { safeJsonParse } from '@/core/safeJsonParse'
import { keyValueStorage } from '@/data/keyValueStorage'
import { logToElk } from '@/data/logToElk'
import { TrackingTransparencyClient } from '@/native/trackingTransparency'
import type { GtmRecord } from '../gtm/TagManagerClient'
import { publicAddress } from '../publicAddress'
import { formatLocalTime } from './formatLocalTime'
import type { GaTracker } from './loadGoogleAnalytics'

/** The phone app's way to Google Analytics. */

type Hit = { hitType: 'pageview'; page: string } | ({ hitType: 'event' } & Record<string, unknown>)

/** The message, and what is known of the library. */
export function describeGaScriptState(message: string) {
  const { isErrorLoadGoogleAnalyticScript: isLost, isLoadedGoogleAnalyticScript: isLoaded } = window
  const state = isLost
    ? 'Была ошибка при загрузке скрипта гугл аналитики'
    : isLoaded
      ? 'Скрипт гугл аналитики уже был загружен'
      : 'Скрипт гугл аналитики не был инициализирован'
  return `${message} : ${state}`
}

function logMissing(tag: string, body: object) {
  const message = describeGaScriptState('Отсутствует гугл аналитика')
  logToElk({ type: 'error', tags: [tag], message, body })
}

/** Not the tracker's own "location": that stays what the last hit made of it. */
const currentPage = (tracker: GaTracker) => publicAddress(location.hash.slice(1) || tracker.get('location') || '')

function dimensionsOf(tracker: GaTracker, page: string, event_id: string) {
  const userId = tracker.get('userId') ?? safeJsonParse(keyValueStorage.getItem('userIdForDimension') ?? '') ?? ''
  return {
    dimension2: deviceStorage.getItem('ga:sessionId'),
    dimension3: String(userId),
    dimension4: tracker.get('clientId'),
    dimension6: formatLocalTime(new Date()),
    dimension8: page,
    dimension13: getStore().state.config.isIosApp ? 'iosApp' : 'androidApp',
    ...(event_id && { dimension14: event_id }),
    dimension15: tracker.get('_ym_uid'),
  }
}

export function gaSendEvent(hit: Hit, { event_id = '' } = {}) {
  const { baseUrl, trackers } = getStore().state.config
  if (!trackers.googleAnalytics) return
  if (!window.ga) return logMissing('gaSendEvent', hit)
  window.ga(tracker => {
    try {
      const page = currentPage(tracker)
      const dimensions = dimensionsOf(tracker, page, event_id)
      tracker.set({ page, location: page, hostname: baseUrl })
      tracker.send({ ...dimensions, ...hit })
    } catch (error) {
      console.error('Ошибка отправки аналитики', failureText(error))
    }
  })
}

interface EcommerceAction {
  products?: object[]
  actionField?: object
}

/** Takes the records that a browser's tag manager would get. */
export function trackEventHit(record: GtmRecord) {
  if (!window.ga) return logMissing('trackEvent', record)
  const { event = '', eventCategory, action = '', eventAction = '', event_id, eventLabel, ecommerce } = record
  const label = eventLabel && { eventLabel }
  const [first] = Object.entries(ecommerce ?? {}) as [string, EcommerceAction][]
  if (first) {
    const [name, { products = [], actionField }] = first
    for (const product of products) window.ga('ec:addProduct', { ...product })
    window.ga('ec:setAction', action || name, { ...actionField })
    const hit = {
      eventCategory: eventCategory || 'EEcommerce',
      eventAction: event,
      label: action || eventAction || 'click',
    }
    return gaSendEvent({ hitType: 'event', ...hit, ...label }, { event_id })
  }
  if (!event && !action) return
  gaSendEvent({ hitType: 'event', eventCategory: event, eventAction: action || eventAction, ...label }, { event_id })
}

/** A named event. */
export const sendEventHit = ({ eventCategory = '', eventAction = '', eventLabel = '', event_id }: GtmRecord) =>
  gaSendEvent({ hitType: 'event', eventCategory, eventAction, eventLabel }, { event_id })

/** Tells who is signed in, where the customer lets us; else the id goes along with each hit. */
export async function setUserId(userID: number) {
  try {
    const { isIosApp } = getStore().state.config
    const status = isIosApp ? await TrackingTransparencyClient.getTrackingStatus() : ''
    const isAllowed = status === 'authorized' || keyValueStorage.getItem('gaPermission')
    if (!isAllowed || !window.ga) {
      keyValueStorage.setItem('userIdForDimension', JSON.stringify(userID))
      if (!window.ga) logMissing('mobileAppSetGtmUserId', { userID })
      return
    }
    await new Promise(resolve => setTimeout(resolve, 100))
    window.ga('set', 'userId', userID)
    window.ga('send', 'event', 'authentication', 'user-id available')
  } catch (error) {
    const message = `Ошибка при сохранении userId: Ошибка: ${failureText(error)}`
    logToElk({ type: 'error', tags: ['mobileAppSetGtmUserId'], message, body: { error, userID } })
  }
}
