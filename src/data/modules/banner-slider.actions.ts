/*
 * Two actions share one request for banners but differ in what they keep and how they fail. The
 * first stores a slider's banners, skips the request when some are already held, and throws a
 * failure on. The second hands the banners straight to its caller and turns a failure into an
 * empty list.
 */
import { failureText } from '@/core/failureText'
import { normalizeBanners } from '../answers/normalizeBanner'
import { refuseError } from '../answers/refuseError'
import { getEsTaskClient } from '../clients/client'
import { logFailure } from '../log/logFailure'
import { logToElk } from '../log/logToElk'
import type { Banner } from '../records/content'
import type { Store } from '../store'

interface BannerQuery {
  key: 'slider_id' | 'banner_id'
  values: (number | string)[]
}

async function requestBanners(query: BannerQuery) {
  const client = getEsTaskClient()
  const answer = await client.post<{ items?: Banner[] } | null>('/elastic/banner-slider/load-banners', query)
  return normalizeBanners(refuseError(answer)?.items)
}

/** Loads a slider's banners unless the store has them. */
export async function fetchBannersBySliderId({ getters, commit }: Store, sliderId: number | string) {
  if (getters['banner-slider/getBannersBySliderId'](sliderId)?.length) return
  try {
    const banners = await requestBanners({ key: 'slider_id', values: [sliderId] })
    // An empty answer isn't stored, so the next call for this slider asks again.
    if (banners.length) commit('banner-slider/UPD_BANNERS', { sliderId, banners })
  } catch (failure) {
    const tags = ['banner-slider', 'fetchBannersBySliderId']
    throw logFailure(failure, 'Ошибка при получении banners: ', tags, { sliderId })
  }
}

/** Gives banners without storing them; none after a failure. */
export async function loadBanners(_: Store, query: BannerQuery) {
  try {
    // Without the await, a rejected request would slip past the catch below and reach the caller.
    return await requestBanners(query)
  } catch (failure) {
    logToElk({
      type: 'error',
      tags: ['banner-slider', 'loadBanners'],
      message: `Ошибка при получении banners. ${query.key} ${query.values}`,
      body: { err: failureText(failure) },
    })
    return []
  }
}
