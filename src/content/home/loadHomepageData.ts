import { optional } from '@/core/optional'
import type { Store } from '@/data/store'

/** Brings all that the home page draws into the store, for the current city and audience. What is there stays. */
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
    // The choice is made of pictures: without any it would cover a phone's window for good.
    if (variantsList[0] && !isPictured) return dispatch('homepage/setHomepageVariant', variantsList[0].variant)
    const sliderId = variantConfig?.variantSetterSliderId
    if (sliderId) await dispatch('homepage/sliderBanners', { sliderId })
  }
  /** It has the home page's title and description. */
  async function loadPage() {
    const { cmsPageId } = state.config.homepage
    if (!state.cmsPage.items[cmsPageId])
      await dispatch('cmsPage/single', { key: 'id', value: cmsPageId, setCurrent: false })
  }
}
