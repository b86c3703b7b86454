import type { Application } from '@/core/application'
import { isServer } from '@/core/application'
import { ownValue } from '@/core/ownValue'
import { keyValueStorage } from '../keyValueStorage'
import type { Banner, HomepageSegment, HomepageVariant } from '../records/content'
import type { Product } from '../records/product'
import { setterOf } from '../setterOf'
import type { Store } from '../store'

/** Which segments the storefront has for this shop. */
export interface VariantConfig {
  /** Of the set of segments. */
  code?: string
  /** The slider whose first banner stands under the choice of an audience. */
  variantSetterSliderId?: number
  /** Phones and desktops share one set. */
  isAllDevices?: boolean
}

interface HomepageState {
  collections: {
    banner: Record<string, Banner[]>
    /** By slider id. */
    slider: Record<string, Banner[]>
    popular: { currentCache: string; productList: Product[] }
    promo: Banner[]
  }
  /** By city id and audience: of one city at a time. */
  segments: Record<string, Record<string, HomepageSegment[]>>
  /** The chosen audience; "empty" when the customer has none yet. */
  variant: string
  isFirstLoadHomepageInfo: boolean
  listOpenLastSlidesLookSegments: Record<string, number>
  variantsList: HomepageVariant[]
  variantConfig: VariantConfig | null
  indexActiveModalWelcomeGuide: number
  /** The phone app's welcome guide has been seen. */
  hasShowedGuide: boolean
}

const storageKey = 'homepageVariant'
const none = 'empty'
/** What the customer chose earlier, be it in another session. */
export const getStoredVariant = () => keyValueStorage.getItem(storageKey) || none

/** Everything that the page shows for this city and audience. */
const findSegments = ({ segments, variant }: HomepageState, { state }: Store) =>
  ownValue(ownValue(segments, state.geo.currentCity?.entity_id || 1) ?? {}, variant)
const listSegments = (state: HomepageState, store: Store) => findSegments(state, store) ?? []
const ofFrame = ['slider', 'stretch-mark']
const set = setterOf<HomepageState>()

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
    getVariantList: (state: HomepageState) => state.variantsList,
    getSliderBanners:
      ({ collections }: HomepageState) =>
      (sliderId: number | string): Banner[] =>
        ownValue(collections.slider, sliderId) ?? [],
    /** They have been loaded, be it that there are none. */
    hasSegments: (state: HomepageState, store: Store): boolean => !!findSegments(state, store),
    getSegments: (state: HomepageState, store: Store): HomepageSegment[] =>
      listSegments(state, store).filter(({ type }) => !ofFrame.includes(type)),
    getSliderSegment: (state: HomepageState, store: Store): Partial<HomepageSegment> =>
      listSegments(state, store).find(({ type }) => type === 'slider') ?? {},
    getStretchMarkSegment: (state: HomepageState, store: Store): HomepageSegment | undefined =>
      listSegments(state, store).find(({ type }) => type === 'stretch-mark'),
    /** The customer has yet to choose an audience, or the storefront no longer has theirs. */
    getIsHomePageVariantEmpty: ({ variant, variantsList }: HomepageState) =>
      variant === none ||
      (!!variant && !!variantsList.length && !variantsList.some(entry => entry.variant === variant)),
    hasShowedGuide: (state: HomepageState) => state.hasShowedGuide,
  },
  mutations: {
    '/HOMEPAGE_SET_VARIANT': set('variant'),
    '/HOMEPAGE_SET_VARIANT_LIST': set('variantsList'),
    '/HOMEPAGE_SET_CONFIG': set('variantConfig'),
    '/HOMEPAGE_SET_FIRST_INFO_LOAD': set('isFirstLoadHomepageInfo'),
    '/HOMEPAGE_HAS_SHOWED_GUIDE': set('hasShowedGuide'),
    '/HOMEPAGE_CHANGE_INDEX_ACTIVE_WELCOME_GUIDE': set('indexActiveModalWelcomeGuide'),
    '/HOMEPAGE_UPD_POPULAR_PRODUCTS_BLOCK'(
      { collections }: HomepageState,
      popular: HomepageState['collections']['popular'],
    ) {
      collections.popular = popular
    },
    '/HOMEPAGE_UPD_SLIDER_LIST'(
      { collections }: HomepageState,
      { key, bannerList = [] }: { key: number | string; bannerList?: Banner[] },
    ) {
      collections.slider[key] = bannerList
    },
    '/HOMEPAGE_UPD_PROMO_LIST'({ collections }: HomepageState, promo: Banner[]) {
      collections.promo = promo
    },
    '/HOMEPAGE_UPD_SEGMENTS_HOMEPAGE'(
      state: HomepageState,
      { variant, segments, cityId }: { variant: string; segments: HomepageSegment[]; cityId: number },
    ) {
      state.segments = { [cityId]: { ...state.segments[cityId], [variant]: segments } }
    },
    '/HOMEPAGE_SET_OPEN_LAST_SLIDE_LOOK_SEGMENT'(
      { listOpenLastSlidesLookSegments }: HomepageState,
      { key, slideNumber }: { key: string; slideNumber: number },
    ) {
      listOpenLastSlidesLookSegments[key] = slideNumber
    },
    '/HOMEPAGE_DELETE_OPEN_LAST_SLIDE_LOOK_SEGMENT'(state: HomepageState, { key }: { key: string }) {
      if (state.listOpenLastSlidesLookSegments[key]) delete state.listOpenLastSlidesLookSegments[key]
    },
  },
  actions: () => import('./homepage.actions'),
  /** The server knows the choice, too: it stands in a cookie. */
  setup({ store }: Application) {
    if (!store.state.homepage.variant) store.commit('homepage//HOMEPAGE_SET_VARIANT', getStoredVariant())
    if (isServer) return
    store.subscribe(({ type }) => {
      if (!type.endsWith('/HOMEPAGE_SET_VARIANT')) return
      keyValueStorage.setItem(storageKey, store.state.homepage.variant, { expires: 365 })
    })
  },
}

declare module '@/data/store' {
  interface Modules {
    homepage: typeof homepage
  }
}
