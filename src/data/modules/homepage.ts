import type { Banner, HomepageSegment, HomepageVariant } from '../records/content'
import type { Product } from '../records/product'

interface HomepageState {
  collections: {
    banner: Record<string, Banner[]>
    /** By slider id. */
    slider: Record<string, Banner[]>
    popular: { currentCache: string; productList: Product[] }
    promo: Banner[]
  }
  /** By city id and audience. */
  segments: Record<string, Record<string, HomepageSegment[]>>
  /** The chosen audience; "empty" when the customer has none yet. */
  variant: string
  isFirstLoadHomepageInfo: boolean
  listOpenLastSlidesLookSegments: Record<string, number>
  variantsList: HomepageVariant[]
  variantConfig: { code: string; variantSetterSliderId: number; isAllDevices: boolean } | null
  indexActiveModalWelcomeGuide: number
  /** The phone app's welcome guide has been seen. */
  hasShowedGuide: boolean
}

export const homepage = {
  state: (): HomepageState => ({
    collections: { banner: {}, slider: {}, popular: { currentCache: '', productList: [] }, promo: [] },
    segments: {},
    variant: '',
    isFirstLoadHomepageInfo: false,
    listOpenLastSlidesLookSegments: {},
    variantsList: [],
    variantConfig: null,
    indexActiveModalWelcomeGuide: 0,
    hasShowedGuide: false,
  }),
  getters: {
    getIsHomePageVariantEmpty: (state: HomepageState) => state.variant === 'empty',
    hasShowedGuide: (state: HomepageState) => state.hasShowedGuide,
  },
  mutations: {
    '/HOMEPAGE_SET_VARIANT'(state: HomepageState, variant: string) {
      state.variant = variant
    },
  },
  actions: () => import('./homepage.actions'),
}

declare module '@/data/store' {
  interface Modules {
    homepage: typeof homepage
  }
}
