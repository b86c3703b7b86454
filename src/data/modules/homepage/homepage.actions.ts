/*
 * Fetches what the home page shows (popular products, banners, the configuration and list of
 * audiences, and the segments of one audience) and commits it to the homepage module's state. An
 * answer from the server is checked by refuseError and normalized before the commit. The steps
 * build on each other: askedDevice reads the configuration that loadSegmentConfigs stores, and
 * loadSegments requests nothing until the list from loadHomepageMainList contains the chosen
 * audience. The current city goes into most requests, so two loaders compare it again once the
 * answer is there.
 */
import { ownValue } from '@/core/ownValue'
import { listOf } from '../../answers/listOf'
import { normalizeBanners } from '../../answers/normalizeBanner'
import { normalizeProducts } from '../../answers/normalizeProduct'
import { normalizeSegment } from '../../answers/normalizeSegment'
import { normalizeVariants } from '../../answers/normalizeVariants'
import { refuseError } from '../../answers/refuseError'
import { getEsTaskClient } from '../../clients/client'
import { getCurrentCityId } from '../../getCurrentCityId'
import { logFailure } from '../../log/logFailure'
import { keepListed } from '../../products/keepListed'
import { keepSegment } from '../../products/keepSegment'
import type { HomepageSegment, HomepageVariant } from '../../records/content'
import type { Store } from '../../store'
import type { VariantConfig } from './homepage.everyPage'

/** None of these actions fails: the page shows what there is. */
const report = (failure: unknown, action: string, what: string) =>
  void logFailure(failure, `Ошибка при получении ${what}. Ошибка: `, ['homepage', action])

export async function fetchPopularProducts({ state, commit }: Store, size = 16) {
  const cityId = getCurrentCityId()
  // The key names the city the list was loaded for, such as "popularProductsByCityId_5". It is
  // stored together with the products, so a change of city makes the check below fail and the list
  // is fetched anew.
  const currentCache = `popularProductsByCityId_${cityId}`
  const { popular } = state.homepage.collections
  if (popular.productList.length && popular.currentCache === currentCache) return
  try {
    const products = normalizeProducts(refuseError(await getEsTaskClient().get(`/es/popular/${size}/${cityId}`)))
    const productList = products.map(keepListed)
    // The city may have changed during the request, and a late answer must not be stored for it.
    // An empty list is not stored either: the earlier products stay, and the next call asks again.
    if (productList.length && cityId === getCurrentCityId())
      commit('homepage//HOMEPAGE_UPD_POPULAR_PRODUCTS_BLOCK', { productList, currentCache })
  } catch (failure) {
    report(failure, 'fetchPopularProducts', 'популярных продуктов')
  }
}

export async function sliderBanners(
  { state, commit }: Store,
  { sliderId, isForceUpdate = false }: { sliderId?: number; isForceUpdate?: boolean },
) {
  // Zero means there is no slider to load, while a missing id is valid: it asks for the list
  // without a slider and keeps it under the key ''.
  if (sliderId === 0) return
  // The request depends on the city but the key does not, so banners that are already held count
  // as present after a change of city, too, unless isForceUpdate is set.
  if (!isForceUpdate && ownValue(state.homepage.collections.slider, sliderId ?? '')) return
  try {
    const query = sliderId ? `?sliderId=${sliderId}` : ''
    const path = `/es/cms-banners/list/${getCurrentCityId()}${query}`
    const bannerList = normalizeBanners(refuseError(await getEsTaskClient().get(path)))
    if (bannerList.length) commit('homepage//HOMEPAGE_UPD_SLIDER_LIST', { key: sliderId ?? '', bannerList })
  } catch (failure) {
    report(failure, 'sliderBanners', 'баннеров')
  }
}

export async function loadSegmentConfigs({ state, commit, dispatch }: Store) {
  if (state.homepage.variantConfig) return
  try {
    const config: VariantConfig = {}
    for (const { path, value } of await dispatch('configs/loadConfiguration', { key: 'segmentConfigs' })) {
      // Entries are recognised by the end of their path; whatever stands before it is ignored, and
      // so are entries with other endings.
      if (path.endsWith('/code')) config.code = value
      if (path.endsWith('/variant_setter_slider_id')) config.variantSetterSliderId = Number(value)
      // Number comes first because the string "0" is itself truthy: "0" becomes 0 and then false,
      // "1" becomes true.
      if (path.endsWith('/is_all_devices')) config.isAllDevices = !!Number(value)
    }
    // Without a recognised entry the configuration stays null, and the next call loads it again.
    if (Object.keys(config).length) commit('homepage//HOMEPAGE_SET_CONFIG', config)
  } catch (failure) {
    report(failure, 'loadSegmentConfigs', 'конфига сегментов')
    commit('homepage//HOMEPAGE_SET_CONFIG', null)
    // Called without an audience, this brings back the stored choice, so the page has one even
    // without a configuration.
    await dispatch('homepage/setHomepageVariant')
  }
}

/** Either the set of segments is for one kind of device, or the segments in it are. */
function askedDevice({ state, getters }: Store) {
  const device = getters['client-device/isMobile'] ? 'mobile' : 'desktop'
  const { code, isAllDevices } = state.homepage.variantConfig ?? {}
  // On a phone, a shared set gives type "all-devices" and platform "mobile"; a set of its own
  // gives type "mobile" and platform "all". Before the configuration is there, code is undefined
  // and the second form applies.
  return isAllDevices ? { code, type: 'all-devices', platform: device } : { code, type: device, platform: 'all' }
}

export async function loadHomepageMainList(store: Store) {
  // The list is asked for by code and type only; platform matters just for the segments
  // themselves.
  const { platform: _, ...query } = askedDevice(store)
  try {
    const path = '/elastic/segments/variant-list'
    const answer = refuseError(await getEsTaskClient().post<{ items?: HomepageVariant[] } | null>(path, query))
    const variants = normalizeVariants(answer?.items)
    if (variants.length) store.commit('homepage//HOMEPAGE_SET_VARIANT_LIST', variants)
  } catch (failure) {
    report(failure, 'loadHomepageMainList', 'сегментов')
    // A failure empties the list, whereas an empty answer leaves the earlier one in place.
    store.commit('homepage//HOMEPAGE_SET_VARIANT_LIST', [])
  }
}

/** Loads that are under way, by city and audience: several parts of the page may ask for the same at once. */
const underWay = new WeakMap<object, Map<string, Promise<void>>>()

/** Loads what the chosen audience sees in the current city, unless the store has it. */
export async function loadSegments(store: Store) {
  const { state, dispatch } = store
  const { variant, variantsList, segments } = state.homepage
  const cityId = getCurrentCityId()
  if (!variant || ownValue(segments[cityId] ?? {}, variant)?.length) return
  // An audience that the list lacks, "empty" included, is not requested; the stored choice is put
  // back instead. The same happens while the list is still empty.
  if (!variantsList.some(entry => entry.variant === variant)) {
    await dispatch('homepage/setHomepageVariant')
    return
  }
  // Each store has its own map, so two stores never wait for each other's loads.
  const loads = underWay.get(store) ?? new Map<string, Promise<void>>()
  underWay.set(store, loads)
  const key = `${cityId} ${variant}`
  // For city 5 and audience "women" the key is "5 women". The entry goes as soon as the request
  // settles, whatever its outcome, so a later call can ask again.
  if (!loads.has(key))
    loads.set(
      key,
      requestSegments(store, variant, cityId).finally(() => loads.delete(key)),
    )
  await loads.get(key)
}

async function requestSegments(store: Store, variant: string, cityId: number) {
  try {
    const query = { variant, cityId, ...askedDevice(store) }
    const answer = await getEsTaskClient().post<HomepageSegment[] | null>('/elastic/segments/load-segments', query)
    // The customer has changed the city meanwhile: this answer would replace the new city's segments.
    if (cityId !== getCurrentCityId()) return
    // An empty list is stored as well: hasSegments then becomes true, though loadSegments would
    // still ask again.
    const segments = listOf(refuseError(answer)).map(normalizeSegment).map(keepSegment)
    store.commit('homepage//HOMEPAGE_UPD_SEGMENTS_HOMEPAGE', { variant, segments, cityId })
  } catch (failure) {
    report(failure, 'loadHomepageVariantList', 'сегментов по выбраному варианту')
  }
}

export function setFirstInfoLoaded({ commit }: Store, isLoaded: boolean) {
  commit('homepage//HOMEPAGE_SET_FIRST_INFO_LOAD', isLoaded)
}

/** Remembers the outfit that was in view when the customer left for one of its products. */
export function setOpenLastSlideLookSegment({ commit }: Store, slide: { key: string; slideNumber: number }) {
  commit('homepage//HOMEPAGE_SET_OPEN_LAST_SLIDE_LOOK_SEGMENT', slide)
}
export function deleteOpenLastSlideLookSegment({ commit }: Store, slide: { key: string }) {
  commit('homepage//HOMEPAGE_DELETE_OPEN_LAST_SLIDE_LOOK_SEGMENT', slide)
}

export function changeIndexActiveWelcomeGuide({ commit }: Store, index: number) {
  commit('homepage//HOMEPAGE_CHANGE_INDEX_ACTIVE_WELCOME_GUIDE', index)
}
export function setShowedGuide({ commit }: Store, hasShowed: boolean) {
  commit('homepage//HOMEPAGE_HAS_SHOWED_GUIDE', hasShowed)
}
