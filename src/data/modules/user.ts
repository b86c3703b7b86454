import { isServer } from '@/core/application'
import { pushIdKey, pushKeyPrefix, userTokenKey } from '../endpoints/userKeys'
import type { Customer, UserRedemption, WebPushData } from '../records/customer'
import { setterOf } from '../setterOf'

interface UserState {
  /** Milliseconds since 1970; 0 in a browser. */
  appInstallationDate: number
  /** Empty in a browser. */
  deviceUniqId: string
  /** Empty for a guest. */
  token: string
  refreshToken: string
  current: Customer | null
  current_storecode: string
  session_started: number | null
  /** The session has been restored from this device. */
  local_data_loaded: boolean
  firebase: { token: string; id: number | string | null; isMainDevice: boolean }
  mindBox: { deviceUUID: string; token: string }
  enableNotificationLastClosedTime: number | ''
  /** The permission for push messages. */
  notificationStatus: string
  /** Session, wishlist and cart count are there. */
  userSessionInitStatus: boolean
  redemption: UserRedemption | null
  /** Receipts can come by e-mail. */
  isElectronicChecksActive: boolean
  isLogoutProcess: boolean
  isLoginModalDestroyed: boolean
  /** On the server only, for its log. */
  serverUserIp: string
}

const set = setterOf<UserState>()

/** The token outlives the page. */
function setToken(state: UserState, token = '') {
  state.token = token
  if (token) localStorage.setItem(userTokenKey, token)
  else localStorage.removeItem(userTokenKey)
}

const mutations = {
  SET_USER_TOKEN: setToken,
  START_SESSION(state: UserState) {
    state.session_started = Date.now()
  },
  END_SESSION(state: UserState) {
    for (const key of ['shop/carts/current-cart-token', 'shop/user/current-user']) localStorage.removeItem(key)
    setToken(state)
    state.current = null
    state.session_started = null
  },
  LOCAL_DATA_LOADED(state: UserState, value = false) {
    state.local_data_loaded = value
  },
  USER_INFO_LOADED: set('current'),
  SET_USER_REDEMPTION: set('redemption'),
  SET_SERVER_USER_IP: set('serverUserIp'),
  SET_MINDBOX_PUSH_TOKEN(state: UserState, token: string) {
    state.mindBox.token = token
  },
  SET_MINDBOX_PUSH_DEVICE_UUID(state: UserState, id: string) {
    state.mindBox.deviceUUID = id
  },
  SET_WEB_PUSH_DATA(state: UserState, { token, id, is_main_device = false }: WebPushData) {
    state.firebase = { token, id, isMainDevice: is_main_device }
    for (const [key, value] of Object.entries(state.firebase)) {
      localStorage.setItem(`${pushKeyPrefix}/${key}`, String(value ?? ''))
    }
  },
  SET_ELECTRONIC_CHECKS_ACTIVATION_STATUS: set('isElectronicChecksActive'),
  UPD_USER_SESSION_STATUS: set('userSessionInitStatus'),
  UPD_LOGOUT_STATUS_PROCESS: set('isLogoutProcess'),
}

export const user = {
  state: (): UserState => ({
    appInstallationDate: 0,
    deviceUniqId: '',
    token: '',
    refreshToken: '',
    current: null,
    current_storecode: '',
    session_started: Date.now(),
    local_data_loaded: false,
    firebase: { token: '', id: null, isMainDevice: false },
    mindBox: { deviceUUID: '', token: '' },
    enableNotificationLastClosedTime: '',
    notificationStatus: 'default',
    userSessionInitStatus: false,
    redemption: null,
    isElectronicChecksActive: false,
    isLogoutProcess: false,
    isLoginModalDestroyed: false,
    serverUserIp: '',
  }),
  getters: {
    isLoggedIn: (state: UserState) => state.current !== null,
    getUserToken: (state: UserState) => state.token,
    isLocalDataLoaded: (state: UserState) => state.local_data_loaded,
    getServerIp: (state: UserState) => state.serverUserIp,
    /** Names this device's push registration in calls to the storefront. */
    getDeviceHeader({ firebase }: UserState): Record<string, string> {
      const id = isServer ? '' : firebase.id || localStorage.getItem(pushIdKey)
      return id ? { 'X-Device-Id': String(id) } : {}
    },
    isNeedConfirmEmail({ current }: UserState) {
      const attribute = current?.custom_attributes?.find(
        ({ attribute_code }) => attribute_code === 'is_email_confirmed',
      )
      return !!current && (attribute?.value ?? '0') === '0'
    },
  },
  mutations,
  actions: () => import('./user.actions'),
}

declare module '@/data/store' {
  interface Modules {
    user: typeof user
  }
}
