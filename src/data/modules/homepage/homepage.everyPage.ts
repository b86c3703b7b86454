import type { Application } from '@/core/application'
import { isServer } from '@/core/application'
import type { ListedProduct } from '../../products/tileFields'
import type { Banner, HomepageSegment, HomepageVariant } from '../../records/content'
import { setterOf } from '../../setterOf'
import { keyValueStorage } from '../../storage/keyValueStorage'
import type { WelcomeGuideSlide } from './welcomeGuideSlides'

/** Which segments the storefront has for this shop. */
export interface VariantConfig {
  /** Of the set of segments. */
  code?: string
  /** The slider whose first banner stands under the choice of an audience. */
  variantSetterSliderId?: number
  /** Phones and desktops share one set. */
  isAllDevices?: boolean
}

export interface HomepageState {
  collections: {
    banner: Record<string, Banner[]>
    /** By slider id. */
    slider: Record<string, Banner[]>
    popular: { currentCache: string; productList: ListedProduct[] }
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
  /** Of the phone app: browsers have none. */
  modalWelcomeGuide: WelcomeGuideSlide[]
  indexActiveModalWelcomeGuide: number
  /** The phone app's welcome guide has been seen. */
  hasShowedGuide: boolean
}

/** The device remembers that its phone app has introduced itself. */
export const guideKey = 'hasShowedWelcomeGuide'
const storageKey = 'homepageVariant'
const none = 'empty'
/** What the customer chose, also at an earlier visit. */
export const getStoredVariant = () => keyValueStorage.getItem(storageKey) || none

/** What every page needs of the home page: its state, and the chosen audience. */
export const homepageOnEveryPage = {
  isPart: true,
  state: (): HomepageState => ({
    collections: { banner: {}, slider: {}, popular: { currentCache: '', productList: [] }, promo: [] },
    segments: {},
    variant: '',
    isFirstLoadHomepageInfo: false,
    listOpenLastSlidesLookSegments: {},
    variantsList: [],
    variantConfig: null,
    modalWelcomeGuide: [],
    indexActiveModalWelcomeGuide: 0,
    hasShowedGuide: !!keyValueStorage.getItem(guideKey),
  }),
  getters: {
    /** The customer has yet to choose an audience, or the storefront no longer has theirs. */
    getIsHomePageVariantEmpty: ({ variant, variantsList }: HomepageState) =>
      variant === none ||
      (!!variant && !!variantsList.length && !variantsList.some(entry => entry.variant === variant)),
  },
  mutations: {
    '/HOMEPAGE_SET_VARIANT': setterOf<HomepageState>()('variant'),
  },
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
