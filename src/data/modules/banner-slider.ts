/*
 * Holds banners by slider id and imports its actions only on demand. The getter gives undefined
 * for an id without an entry, and the loading action then asks the server.
 */
import type { Banner } from '../records/content'

interface BannerSliderState {
  bannersBySliderId: Record<string, Banner[]>
}

export const bannerSlider = {
  state: (): BannerSliderState => ({ bannersBySliderId: {} }),
  getters: {
    getBannersBySliderId:
      (state: BannerSliderState) =>
      (sliderId: number | string): Banner[] | undefined =>
        state.bannersBySliderId[sliderId],
  },
  mutations: {
    UPD_BANNERS(state: BannerSliderState, { sliderId, banners }: { sliderId: number | string; banners: Banner[] }) {
      // Replaces the slider's whole list; 7 and '7' name the same entry.
      state.bannersBySliderId[sliderId] = banners
    },
  },
  actions: () => import('./banner-slider.actions'),
}

declare module '@/data/store' {
  interface Modules {
    'banner-slider': typeof bannerSlider
  }
}
