import { getStore } from '@/core/application'
import { deviceStorage } from '@/core/deviceStorage'
import { failureText } from '@/core/failureText'
import { safeJsonParse } from '@/core/safeJsonParse'
import { logToElk } from '@/data/log/logToElk'
import { keyValueStorage } from '@/data/storage/keyValueStorage'
import { TrackingTransparencyClient } from '@/native/TrackingTransparencyClient'
import type { GtmRecord } from '../gtm/TagManagerClient'
import { publicAddress } from '../publicAddress'
import { formatLocalTime } from './formatLocalTime'
import { type GaTracker, loadGoogleAnalytics } from './loadGoogleAnalytics'

/** How the phone app reports to Google Analytics. */

type Ga = NonNullable<Window['ga']>
type Hit = { hitType: 'pageview'; page: string } | ({ hitType: 'event' } & Record<string, unknown>)

/** Adds to a message whether the library has loaded. */
function describeGaScriptState(message: string) {
  const { isErrorLoadGoogleAnalyticScript: isLost, isLoadedGoogleAnalyticScript: isLoaded } = window
  const state = isLost
    ? 'Была ошибка при загрузке скрипта гугл аналитики'
    : isLoaded
      ? 'Скрипт гугл аналитики уже был загружен'
      : 'Скрипт гугл аналитики не был инициализирован'
  return `${message} : ${state}`
}

/** Waits for the library. If it doesn't load, logs what is lost. */
async function untilLoaded(tag: string, body: object) {
  await loadGoogleAnalytics()
  if (window.ga) return window.ga
  const message = describeGaScriptState('Отсутствует гугл аналитика')
  logToElk({ type: 'error', tags: [tag], message, body })
}

/** When and where something happened: the time since the page was loaded, and the address. */
export interface Moment {
  at: number
  page: string
}
const now = (): Moment => ({ at: performance.now(), page: location.href })

/** The tracker's own "location" may still be that of the last hit, so it only counts if there is no address. */
const pageOf = (address: string, tracker: GaTracker) =>
  publicAddress(address.split('#')[1] || tracker.get('location') || '')

function dimensionsOf(tracker: GaTracker, { at, page }: Moment, event_id: string) {
  const userId = tracker.get('userId') ?? safeJsonParse(keyValueStorage.getItem('userIdForDimension') ?? '') ?? ''
  return {
    dimension2: deviceStorage.getItem('ga:sessionId'),
    dimension3: String(userId),
    dimension4: tracker.get('clientId'),
    dimension6: formatLocalTime(new Date(performance.timeOrigin + at)),
    dimension8: page,
    dimension13: getStore().state.config.isIosApp ? 'iosApp' : 'androidApp',
    ...(event_id && { dimension14: event_id }),
    dimension15: tracker.get('_ym_uid'),
  }
}

export async function gaSendEvent(hit: Hit, { event_id = '', moment = now() } = {}) {
  if (!getStore().state.config.trackers.googleAnalytics) return
  const ga = await untilLoaded('gaSendEvent', hit)
  if (ga) send(ga, hit, { event_id, moment })
}

function send(ga: Ga, hit: Hit, { event_id = '', moment = now() }) {
  const { baseUrl } = getStore().state.config
  ga(tracker => {
    try {
      const page = pageOf(moment.page, tracker)
      const dimensions = dimensionsOf(tracker, { ...moment, page }, event_id)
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

/** Reports a record that in a browser would go to the tag manager. */
export async function trackEventHit(record: GtmRecord, moment = now()) {
  const ga = await untilLoaded('trackEvent', record)
  if (!ga) return
  const { event = '', eventCategory, action = '', eventAction = '', event_id, eventLabel, ecommerce } = record
  const label = eventLabel && { eventLabel }
  const [first] = Object.entries(ecommerce ?? {}) as [string, EcommerceAction][]
  if (first) {
    const [name, { products = [], actionField }] = first
    for (const product of products) ga('ec:addProduct', { ...product })
    ga('ec:setAction', action || name, { ...actionField })
    const hit = {
      eventCategory: eventCategory || 'EEcommerce',
      eventAction: event,
      label: action || eventAction || 'click',
    }
    // Sent at once, since the products above belong to the next hit.
    return send(ga, { hitType: 'event', ...hit, ...label }, { event_id, moment })
  }
  if (!event && !action) return
  send(
    ga,
    { hitType: 'event', eventCategory: event, eventAction: action || eventAction, ...label },
    { event_id, moment },
  )
}

/** Reports a named event. */
export const sendEventHit = (
  { eventCategory = '', eventAction = '', eventLabel = '', event_id }: GtmRecord,
  moment = now(),
) => gaSendEvent({ hitType: 'event', eventCategory, eventAction, eventLabel }, { event_id, moment })

/** Tells Google Analytics who is signed in, if the customer allows that. Otherwise, each hit has the id. */
export async function setUserId(userID: number) {
  try {
    const { isIosApp } = getStore().state.config
    const status = isIosApp ? await TrackingTransparencyClient.getTrackingStatus() : ''
    const isAllowed = status === 'authorized' || keyValueStorage.getItem('gaPermission')
    const ga = isAllowed && (await untilLoaded('mobileAppSetGtmUserId', { userID }))
    if (!ga) return keyValueStorage.setItem('userIdForDimension', JSON.stringify(userID))
    await new Promise(resolve => setTimeout(resolve, 100))
    ga('set', 'userId', userID)
    ga('send', 'event', 'authentication', 'user-id available')
  } catch (error) {
    const message = `Ошибка при сохранении userId: Ошибка: ${failureText(error)}`
    logToElk({ type: 'error', tags: ['mobileAppSetGtmUserId'], message, body: { error, userID } })
  }
}
