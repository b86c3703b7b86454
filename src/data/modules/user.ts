/*
 * Holds what the app knows about the customer and this device, and ties it to the router and the
 * bus. Actions are named here but live in modules imported through functions, and they change the
 * state through the mutations. Those for the token and the push registration also write to
 * `localStorage`, from which the next start restores them. Getters derive the rest, such as the
 * discount level or the header that names the device. In a browser `setup` adds the route guard
 * and lets a bus event start the sign-out.
 */
import { type Application, isServer } from '@/core/application'
import { customerAttribute } from '../customerAttribute'
import { deniedNotificationStatus, pushIdKey, pushKeyPrefix, userTokenKey } from '../endpoints/userKeys'
import { keyValueStorage } from '../keyValueStorage'
import type {
  Customer,
  CustomerAddressList,
  UserCoupon,
  UserRedemption,
  UserRequisite,
  WebPushData,
} from '../records/customer'
import { requiresAuthGuard } from '../requiresAuthGuard'
import { setterOf } from '../setterOf'
import { lazyActions, type Store } from '../store'

interface UserState {
  /** Milliseconds since 1970; 0 in a browser. */
  appInstallationDate: number
  /** Empty in a browser. */
  deviceUniqId: string
  /** Empty for a guest. */
  token: string
  refreshToken: string
  /**
   * Null for a guest, and also while a token is known but the record hasn't come yet.
   */
  current: Customer | null
  current_storecode: string
  /**
   * Milliseconds since 1970; null once a session has ended.
   */
  session_started: number | null
  /** It is known whether somebody is signed in, and who, unless the storefront didn't answer. */
  local_data_loaded: boolean
  /**
   * The id is text when restored from storage, may be a number when the server sent it, and is
   * null before the first registration.
   */
  firebase: { token: string; id: number | string | null; isMainDevice: boolean }
  mindBox: { deviceUUID: string; token: string }
  /**
   * Empty as long as no closing time is known.
   */
  enableNotificationLastClosedTime: number | ''
  /** The permission for push messages. */
  notificationStatus: string
  /** The start is over: session, wishlist and cart count are there, or could not be had. */
  userSessionInitStatus: boolean
  redemption: UserRedemption | null
  coupones: UserCoupon[]
  requisites: UserRequisite[]
  /** Receipts can come by e-mail. */
  isElectronicChecksActive: boolean
  /**
   * True while a sign-out runs; a second one started meanwhile does nothing.
   */
  isLogoutProcess: boolean
  isLoginModalDestroyed: boolean
  /** On the server only, for its log. */
  serverUserIp: string
}

const set = setterOf<UserState>()

/** The token outlives the page. */
function setToken(state: UserState, token = '') {
  // An empty token removes the key instead of storing an empty text, so store and storage agree
  // that nobody is signed in.
  state.token = token
  if (token) localStorage.setItem(userTokenKey, token)
  else localStorage.removeItem(userTokenKey)
}

const mutations = {
  SET_USER_TOKEN: setToken,
  SET_USER_TOKEN_WITHOUT_SUBSCRIPTION: setToken,
  START_SESSION(state: UserState) {
    state.session_started = Date.now()
  },
  // Drops what belongs to the customer and keeps what belongs to the device: the push
  // registration, `mindBox` and `deviceUniqId`. `local_data_loaded` stays as it is, since after a
  // sign-out it is still known that nobody is signed in.
  END_SESSION(state: UserState) {
    for (const key of ['shop/carts/current-cart-token', 'shop/user/current-user']) localStorage.removeItem(key)
    // Without a second argument the token becomes empty and its key is removed.
    setToken(state)
    state.current = null
    state.redemption = null
    state.coupones = []
    state.requisites = []
    state.session_started = null
  },
  // Committed without a value, it lowers the flag.
  LOCAL_DATA_LOADED(state: UserState, value = false) {
    state.local_data_loaded = value
  },
  USER_INFO_LOADED: set('current'),
  UPDATE_ADDRESS_LIST(
    { current }: UserState,
    { items, default_billing = '', default_shipping = '' }: CustomerAddressList,
  ) {
    // Changes the record in place and does nothing for a guest. Defaults missing from the answer
    // become empty, so the id of a deleted default address doesn't linger. The stored copy of the
    // record isn't written here.
    if (current) Object.assign(current, { addresses: items, default_billing, default_shipping })
  },
  UPDATE_COUPONES_LIST: set('coupones'),
  USER_REQUISITES: set('requisites'),
  SET_USER_REDEMPTION: set('redemption'),
  SET_SERVER_USER_IP: set('serverUserIp'),
  SET_MINDBOX_PUSH_TOKEN(state: UserState, token: string) {
    state.mindBox.token = token
  },
  SET_MINDBOX_PUSH_DEVICE_UUID(state: UserState, id: string) {
    state.mindBox.deviceUUID = id
  },
  SET_WEB_PUSH_DATA(state: UserState, { token, id, is_main_device = false }: WebPushData) {
    // Replaces the whole registration: without `is_main_device` in the data, an earlier true
    // becomes false.
    state.firebase = { token, id, isMainDevice: is_main_device }
    // Writes one key for each field, `token`, `id` and `isMainDevice`. A null id is stored as an
    // empty text, because "null" would be read back as a real id; false is kept as "false".
    for (const [key, value] of Object.entries(state.firebase)) {
      localStorage.setItem(`${pushKeyPrefix}/${key}`, String(value ?? ''))
    }
  },
  SET_GLOBAL_DEVICE_ID: set('deviceUniqId'),
  SET_NOTIFICATION_CLOSED_TIME: set('enableNotificationLastClosedTime'),
  SET_NOTIFICATION_STATUS: set('notificationStatus'),
  SET_ELECTRONIC_CHECKS_ACTIVATION_STATUS: set('isElectronicChecksActive'),
  UPD_USER_SESSION_STATUS: set('userSessionInitStatus'),
  UPD_LOGOUT_STATUS_PROCESS: set('isLogoutProcess'),
  SET_LOGIN_MODAL_DESTROYED: set('isLoginModalDestroyed'),
}

/** What a member of the loyalty programme always has off, in percent. */
function levelLoyaltyProgram({ current }: UserState) {
  // With a status and a level of 5 percent the result is 5. It is 0 for a guest, without a status,
  // or without a level, so callers always have a value to work with.
  const { status, current_level } = current?.loyalty_program ?? {}
  return (status && current_level?.percent_discount) || 0
}

export const user = {
  setup({ store, router, bus }: Application) {
    // The rest needs a browser: it reads local storage and reacts to navigation and to the
    // customer's actions.
    if (isServer) return
    router.beforeEach((to, from) => requiresAuthGuard(store, to, from))
    const closedTime = keyValueStorage.getItem('notification-closed-time')
    // Storage gives text, while the state holds a number.
    if (closedTime) store.commit('user/SET_NOTIFICATION_CLOSED_TIME', Number.parseInt(closedTime, 10))
    bus.$on('user-before-logout', () => {
      // Not awaited: the submenu closes at once, while the sign-out is still talking to the
      // server.
      store.dispatch('user/logout').catch(() => {}) // it reports its failures itself
      store.commit('ui/setSubmenu', { depth: 0 })
      if (store.state.config.isMobileApp) keyValueStorage.removeItem('userIdForDimension')
    })
  },
  // A function, so that a store can get an object of its own; a shared one would mix up customers
  // served by the same process.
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
    coupones: [],
    requisites: [],
    isElectronicChecksActive: false,
    isLogoutProcess: false,
    isLoginModalDestroyed: false,
    serverUserIp: '',
  }),
  getters: {
    // Goes by the record, not by the token: a token alone doesn't make this true.
    isLoggedIn: (state: UserState) => state.current !== null,
    getUserToken: (state: UserState) => state.token,
    isLocalDataLoaded: (state: UserState) => state.local_data_loaded,
    getServerIp: (state: UserState) => state.serverUserIp,
    /** Names this device's push registration in calls to the storefront. */
    getDeviceHeader({ firebase }: UserState): Record<string, string> {
      // Storage stands in until the state has an id, for instance before the session is restored.
      // If neither has one, or on the server, no header is sent.
      const id = isServer ? '' : firebase.id || localStorage.getItem(pushIdKey)
      return id ? { 'X-Device-Id': String(id) } : {}
    },
    getUserRedemption: (state: UserState) => state.redemption,
    // Empty for a guest or a record without a phone.
    getCurrentUserPhone: ({ current }: UserState) => customerAttribute(current, 'phone') || '',
    // A customer without the attribute counts as unconfirmed, a guest doesn't. The comparison is
    // with the text "0", so "1" gives false.
    isNeedConfirmEmail: ({ current }: UserState) =>
      !!current && (customerAttribute(current, 'is_email_confirmed') ?? '0') === '0',
    levelLoyaltyProgram,
    // A discount of 5 percent gives "level_5"; without one it is "level_0", never an empty name.
    personalDiscountLevel: (state: UserState) => `level_${levelLoyaltyProgram(state)}`,
    /** A promotion's strip that must show stands in place of personal discounts. */
    isNeedCheckCustomerSegment: ({ current }: UserState, { getters }: Store) =>
      !!current?.need_check_customer_segment &&
      (!!getters['product/personalDiscount'] || !getters['product/stretchMark']?.force_to_show_stretch),
    getIsDeniedPush: (state: UserState) => state.notificationStatus === deniedNotificationStatus,
  },
  mutations,
  /** One file for each subject. */
  actions: {
    ...lazyActions(
      () => import('./user.session'),
      'startSession',
      'me',
      'userInfoLoaded',
      'setUserRedemption',
      'logout',
      'sendEventLogout',
      'logoutAllDevices',
      'setUserTokenWithoutSubscription',
      'updStatusUserSession',
      'setLoginModalDestroyed',
    ),
    ...lazyActions(
      () => import('./user.signIn'),
      'loginByPhone',
      'registrationUser',
      'generateConfirmationCode',
      'checkRegisterPhone',
      'resetPhonePassword',
      'resetPassword',
      'recoverPassword',
      'authorization',
    ),
    ...lazyActions(
      () => import('./user.account'),
      'updateUserData',
      'confirmPhone',
      'changePassword',
      'deleteUser',
      'getUserPromocodes',
    ),
    ...lazyActions(
      () => import('./user.addresses'),
      'getUserAddressList',
      'userAddress',
      'deleteUserAddress',
      'isAddressExistsById',
    ),
    ...lazyActions(
      () => import('./user.profile'),
      'subscribeLoyaltyProgram',
      'bindClientToCity',
      'setSubscribe',
      'checkStretchByUser',
    ),
    ...lazyActions(
      () => import('./user.requisites'),
      'getRequisites',
      'addNewRequisite',
      'delRequisite',
      'getPrintLink',
    ),
    ...lazyActions(
      () => import('./user.push'),
      'sendTokenToServer',
      'deactivateFirebase',
      'updateStatusRequest',
      'sendNotificationStatus',
      'setNotificationStatus',
      'setNotificationClosedTime',
      'setMindBoxToken',
      'setMindBoxDeviceUUID',
    ),
    ...lazyActions(
      () => import('./user.email'),
      'sendLinkToConfirmEmail',
      'confirmEmail',
      'confirmEmailByHash',
      'getElectronicChecksActivationStatus',
    ),
  },
}

/**
 * Merges this module's type into the store's list of modules. It exists for the type checker only
 * and does nothing at run time.
 */
declare module '@/data/store' {
  interface Modules {
    user: typeof user
  }
}
