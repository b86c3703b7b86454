/*
 * Holds the full homepage module: it extends the state, getters and mutations that every page has
 * with those only the home page needs. The segment getters all start from findSegments, which
 * looks up the current city and then the chosen audience, so they follow a change of either.
 * Actions that load data are imported on first use and write back through the mutations here. The
 * slides of the welcome guide are put into the state at setup, and only in the phone app.
 */
import type { Application } from '@/core/application'
import { ownValue } from '@/core/ownValue'
import type { Banner, HomepageSegment } from '../../records/content'
import { setterOf } from '../../setterOf'
import { lazyActions, type Store } from '../../store'
import { getStoredVariant, type HomepageState, homepageOnEveryPage } from './homepage.everyPage'
import type { WelcomeGuideSlide } from './welcomeGuideSlides'

/** Everything that the page shows for this city and audience. */
const findSegments = ({ segments, variant }: HomepageState, { state }: Store) =>
  ownValue(ownValue(segments, state.geo.currentCity.entity_id) ?? {}, variant)
/**
 * Gives the getters below a list to search even before anything is loaded. hasSegments uses
 * findSegments itself, because only there does "not loaded" differ from "loaded, but empty".
 */
const listSegments = (state: HomepageState, store: Store) => findSegments(state, store) ?? []
/**
 * Segments of these types have getters of their own, so getSegments leaves them out.
 */
const ofFrame = ['slider', 'stretch-mark']

/** Android asks about notifications since its version 13. */
const askingSdk = 33
/** The slides of the welcome guide that this phone needs. */
function getModalGuide({ modalWelcomeGuide }: HomepageState, { state, getters }: Store) {
  // A browser counts as Android here, which has no effect: its list of slides stays empty.
  const os = state.config.isIosApp ? 'ios' : 'android'
  // The notification slide names only iOS in its os field, so on Android it gets in through this
  // condition: SDK 33 passes, SDK 32 does not.
  const asks = os === 'android' && getters['client-device/getCurrentSdkAndroid'] >= askingSdk
  return modalWelcomeGuide.filter(
    slide => slide.os.includes(os) || (asks && slide.permissionType === 'push-notifications'),
  )
}

const set = setterOf<HomepageState>()

export const homepage = {
  state: homepageOnEveryPage.state,
  getters: {
    ...homepageOnEveryPage.getters,
    getVariantList: (state: HomepageState) => state.variantsList,
    // Returns a function, as the slider is chosen by the caller. An unknown id gives an empty
    // list, and '' gives the banners that were loaded without an id.
    getSliderBanners:
      ({ collections }: HomepageState) =>
      (sliderId: number | string): Banner[] =>
        ownValue(collections.slider, sliderId) ?? [],
    /** The segments have been loaded, even if there are none. */
    hasSegments: (state: HomepageState, store: Store): boolean => !!findSegments(state, store),
    getSegments: (state: HomepageState, store: Store): HomepageSegment[] =>
      listSegments(state, store).filter(({ type }) => !ofFrame.includes(type)),
    // Without such a segment this is an empty object, so its fields can be read without a check;
    // getStretchMarkSegment gives undefined instead.
    getSliderSegment: (state: HomepageState, store: Store): Partial<HomepageSegment> =>
      listSegments(state, store).find(({ type }) => type === 'slider') ?? {},
    getStretchMarkSegment: (state: HomepageState, store: Store): HomepageSegment | undefined =>
      listSegments(state, store).find(({ type }) => type === 'stretch-mark'),
    hasShowedGuide: (state: HomepageState) => state.hasShowedGuide,
    getModalGuide,
    // The index counts the slides left after filtering, not those in the state. On Android with
    // SDK 32, index 1 is "close-guide", although "push-notifications" is second in the full list.
    // An index past the end gives undefined.
    getActiveModalGuide: (state: HomepageState, store: Store): WelcomeGuideSlide | undefined =>
      getModalGuide(state, store)[state.indexActiveModalWelcomeGuide],
    getIndexActiveWelcomeGuide: (state: HomepageState) => state.indexActiveModalWelcomeGuide,
  },
  mutations: {
    ...homepageOnEveryPage.mutations,
    '/HOMEPAGE_SET_VARIANT_LIST': set('variantsList'),
    '/HOMEPAGE_SET_CONFIG': set('variantConfig'),
    '/HOMEPAGE_SET_FIRST_INFO_LOAD': set('isFirstLoadHomepageInfo'),
    '/HOMEPAGE_HAS_SHOWED_GUIDE': set('hasShowedGuide'),
    '/HOMEPAGE_CHANGE_INDEX_ACTIVE_WELCOME_GUIDE': set('indexActiveModalWelcomeGuide'),
    '/HOMEPAGE_UPD_POPULAR_PRODUCTS_BLOCK'(
      { collections }: HomepageState,
      popular: HomepageState['collections']['popular'],
    ) {
      // Replaced as a whole, so the products and the key of their city always change together.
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
      // Other audiences of the same city are kept, other cities are dropped. With "women" held for
      // city 5, adding "men" for city 5 leaves both; adding "men" for city 7 leaves only that.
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
  actions: {
    /** Chooses the audience; without one, what was chosen earlier comes back. Not lazy: a tap waits for no script. */
    setHomepageVariant({ commit }: Store, variant = '') {
      // This only sets the state. In the browser, the subscription made in
      // homepageOnEveryPage.setup sees the mutation and stores the choice for later visits.
      commit('homepage//HOMEPAGE_SET_VARIANT', variant || getStoredVariant())
    },
    ...lazyActions(
      () => import('./homepage.actions'),
      'fetchPopularProducts',
      'sliderBanners',
      'loadSegmentConfigs',
      'loadHomepageMainList',
      'loadSegments',
      'setFirstInfoLoaded',
      'setOpenLastSlideLookSegment',
      'deleteOpenLastSlideLookSegment',
      'changeIndexActiveWelcomeGuide',
      'setShowedGuide',
    ),
  },
  async setup({ store: { state } }: Application) {
    if (!state.config.isMobileApp) return
    // Imported on demand, so a browser never loads the slides. Until the import is done the list
    // is empty and getActiveModalGuide gives undefined.
    state.homepage.modalWelcomeGuide = (await import('./welcomeGuideSlides')).welcomeGuideSlides
  },
}

declare module '../../store' {
  interface Modules {
    homepage: typeof homepage
  }
}
