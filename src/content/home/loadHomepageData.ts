import { optional } from '@/core/optional'
import type { Store } from '@/data/store'

/**
 * Loads all that the home page draws for the current city and audience. What the store has already isn't loaded again.
 */
export async function loadHomepageData({ state, getters, dispatch }: Store) {
  await dispatch('homepage/setFirstInfoLoaded', true)
  await dispatch('homepage/loadSegmentConfigs')
  await Promise.all([loadChoice(), optional(loadPage)])
  await dispatch('homepage/loadSegments')

  async function loadChoice() {
    if (!state.homepage.variantsList.length) await dispatch('homepage/loadHomepageMainList')
    if (!getters['homepage/getIsHomePageVariantEmpty']) return
    const { variantsList, variantConfig } = state.homepage
    const isPictured = variantsList.some(({ image, mobile_image }) => image || mobile_image)
    // The choice consists of pictures. Without any, it would cover a phone's window and nobody could close it.
    if (variantsList[0] && !isPictured) return dispatch('homepage/setHomepageVariant', variantsList[0].variant)
    const sliderId = variantConfig?.variantSetterSliderId
    if (sliderId) await dispatch('homepage/sliderBanners', { sliderId })
  }
  /** This page has the title and the description of the home page. */
  async function loadPage() {
    const { cmsPageId } = state.config.homepage
    if (!state.cmsPage.items[cmsPageId])
      await dispatch('cmsPage/single', { key: 'id', value: cmsPageId, setCurrent: false })
  }
}
