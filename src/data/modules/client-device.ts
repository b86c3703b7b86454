/*
 * Keeps what is known about the visitor's device, such as window size, kind of device, browser and
 * supported formats. Actions only commit, mutations write, and getters turn the width into layout
 * flags. `resize` sets width, height and kind together, while `setCurrentDevice` sets the kind
 * alone, which decides `isMobile` and `isDesktop` only as long as the width is 0.
 */
import { setterOf } from '../setterOf'
import type { Store } from '../store'

interface ClientDeviceState {
  windowHeight: number
  /** 0 until it is known. */
  windowWidth: number
  /**
   * A resize yields phone, tablet or desktop only; 'tv' and 'bot' have to be set by
   * `setCurrentDevice`, and '' is the value before either has run.
   */
  currentDevice: 'phone' | 'tablet' | 'desktop' | 'tv' | 'bot' | ''
  currentBrowser: string
  isSupportedWebP: boolean
  isSupportedWebM: boolean
  /** The storefront allows videos in product media. */
  isRenderVideoOnSite: boolean
  /** API level of the phone's Android. */
  currentSdkAndroid: number
  /** An update of the phone app has been downloaded. */
  isReadyUpdateMobileApp: boolean
  isUpdateServiceChecked: boolean
}

/**
 * A width of 0 means unknown, so it does not count as narrow. The limit itself is excluded: 1023
 * is narrower than 1024, and 1024 is not.
 */
const isNarrower = (limit: number) => (state: ClientDeviceState) => state.windowWidth > 0 && state.windowWidth < limit

const set = setterOf<ClientDeviceState>()
const mutations = {
  SET_NEW_DIMENSIONS(
    state: ClientDeviceState,
    { windowWidth, windowHeight }: Pick<ClientDeviceState, 'windowWidth' | 'windowHeight'>,
  ) {
    state.windowWidth = windowWidth
    state.windowHeight = windowHeight
    // Both limits are inclusive: 768 gives phone, 769 to 1024 tablet, 1025 desktop. This
    // overwrites a kind set before, so a 'bot' becomes one of these three at the first resize.
    state.currentDevice = windowWidth <= 768 ? 'phone' : windowWidth <= 1024 ? 'tablet' : 'desktop'
  },
  SET_CURRENT_DEVICE: set('currentDevice'),
  SET_CURRENT_BROWSER: set('currentBrowser'),
  SET_CURRENT_SDK_ANDROID: set('currentSdkAndroid'),
  SET_READY_UPDATE_MOBILE_APP: set('isReadyUpdateMobileApp'),
  SET_UPDATE_SERVICE_CHECKED: set('isUpdateServiceChecked'),
  UPD_SUPPORT_WEBP_STATUS: set('isSupportedWebP'),
  UPD_SUPPORT_WEBM_STATUS: set('isSupportedWebM'),
  UPD_RENDER_VIDEO_ON_SITE_STATUS: set('isRenderVideoOnSite'),
}

export const clientDevice = {
  state: (): ClientDeviceState => ({
    windowHeight: 0,
    windowWidth: 0,
    currentDevice: '',
    currentBrowser: '',
    isSupportedWebP: false,
    isSupportedWebM: false,
    isRenderVideoOnSite: false,
    currentSdkAndroid: 0,
    isReadyUpdateMobileApp: false,
    isUpdateServiceChecked: false,
  }),
  getters: {
    getWindowWidth: (state: ClientDeviceState) => state.windowWidth,
    getCurrentDevice: (state: ClientDeviceState) => state.currentDevice,
    getCurrentBrowser: (state: ClientDeviceState) => state.currentBrowser,
    getCurrentSdkAndroid: (state: ClientDeviceState) => state.currentSdkAndroid,
    isSupportWebp: (state: ClientDeviceState) => state.isSupportedWebP,
    isSupportWebm: (state: ClientDeviceState) => state.isSupportedWebM,
    isRenderVideoOnSite: (state: ClientDeviceState) => state.isRenderVideoOnSite,

    // Until the width is known, the kind of device decides.
    isMobile: ({ windowWidth, currentDevice }: ClientDeviceState) =>
      windowWidth ? windowWidth < 768 : currentDevice === 'phone',
    // With a known width this is the exact opposite of `isMobile`. Without one, both are false for
    // 'tablet' and ''.
    isDesktop: ({ windowWidth, currentDevice }: ClientDeviceState) =>
      windowWidth ? windowWidth >= 768 : ['desktop', 'tv', 'bot'].includes(currentDevice),

    toMd: isNarrower(1024),
    toLg: isNarrower(1200),
    toTableGrid: isNarrower(1440),
    // The lower limit also rules out an unknown width of 0; 1440 itself belongs to the next flag.
    isTabletPlus: ({ windowWidth }: ClientDeviceState) => windowWidth >= 768 && windowWidth < 1440,
    isTableWidthOrMore: ({ windowWidth }: ClientDeviceState) => windowWidth >= 1440,
    isExtraDekstop: ({ windowWidth }: ClientDeviceState) => windowWidth >= 1600,
  },
  mutations,
  actions: {
    resize({ commit }: Store, size: Pick<ClientDeviceState, 'windowWidth' | 'windowHeight'>) {
      commit('client-device/SET_NEW_DIMENSIONS', size)
    },
    // After a resize this changes `currentDevice` but not the flags, which then go by the width.
    setCurrentDevice({ commit }: Store, device: ClientDeviceState['currentDevice']) {
      commit('client-device/SET_CURRENT_DEVICE', device)
    },
    setCurrentBrowser({ commit }: Store, browser: string) {
      commit('client-device/SET_CURRENT_BROWSER', browser)
    },
    setCurrentSdkAndroid({ commit }: Store, level: number) {
      commit('client-device/SET_CURRENT_SDK_ANDROID', level)
    },
    setReadyUpdateMobileApp({ commit }: Store, value: boolean) {
      commit('client-device/SET_READY_UPDATE_MOBILE_APP', value)
    },
    setUpdateServiceChecked({ commit }: Store, value: boolean) {
      commit('client-device/SET_UPDATE_SERVICE_CHECKED', value)
    },
    updSupportWebPStatus({ commit }: Store, value: boolean) {
      commit('client-device/UPD_SUPPORT_WEBP_STATUS', value)
    },
    updSupportWebMStatus({ commit }: Store, value: boolean) {
      commit('client-device/UPD_SUPPORT_WEBM_STATUS', value)
    },
    updRenderVideoOnSiteStatus({ commit }: Store, value: boolean) {
      commit('client-device/UPD_RENDER_VIDEO_ON_SITE_STATUS', value)
    },
  },
}

declare module '@/data/store' {
  interface Modules {
    'client-device': typeof clientDevice
  }
}
