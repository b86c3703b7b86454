import { type Application, isServer } from '@/core/application'
import { deviceStorage } from '@/core/deviceStorage'
import { customerAttribute } from '../../customerAttribute'
import type { Customer, UserCoupon, UserRedemption, UserRequisite } from '../../records/customer'
import type { LoadedOrders } from '../../records/order'
import { setterOf } from '../../setterOf'
import { keyValueStorage } from '../../storage/keyValueStorage'
import { pushIdKey } from '../../storage/userKeys'
import type { Store } from '../../store'
import { requiresAuthGuard } from '../url/requiresAuthGuard'

/** What belongs to the customer. Signing out empties it. */
interface CustomerState {
  /** Empty for a guest. */
  token: string
  current: Customer | null
  redemption: UserRedemption | null
  /** The page of orders, or of purchases in shops, that was asked for last. */
  orders_history: LoadedOrders | null
  /** How many orders each tab of the list has; null until they are counted. */
  orderCountByKey: Record<string, number> | null
  coupones: UserCoupon[]
  requisites: UserRequisite[]
}

export const emptyCustomerState = (): CustomerState => ({
  token: '',
  current: null,
  redemption: null,
  orders_history: null,
  orderCountByKey: null,
  coupones: [],
  requisites: [],
})

export interface UserState extends CustomerState {
  /** Milliseconds since 1970; 0 in a browser. */
  appInstallationDate: number
  /** Empty in a browser. */
  deviceUniqId: string
  current_storecode: string
  session_started: number | null
  /** It is known whether somebody is signed in, and who, unless the storefront didn't answer. */
  local_data_loaded: boolean
  firebase: { token: string; id: number | string | null; isMainDevice: boolean }
  mindBox: { deviceUUID: string; token: string }
  enableNotificationLastClosedTime: number | ''
  /** The permission for push messages. */
  notificationStatus: string
  /** The start is over: session, wishlist and cart count have loaded, or failed to. */
  userSessionInitStatus: boolean
  /** Receipts can come by e-mail. */
  isElectronicChecksActive: boolean
  isLoginModalDestroyed: boolean
  /** On the server only, for its log. */
  serverUserIp: string
}

const set = setterOf<UserState>()

/** The discount that a member of the loyalty programme always has, in percent. */
function levelLoyaltyProgram({ current }: UserState) {
  const { status, current_level } = current?.loyalty_program ?? {}
  return ((status === 1 || status === 2) && current_level?.percent_discount) || 0
}

/** What every page needs of the customer: who it is, and that closed pages stay closed to guests. */
export const userOnEveryPage = {
  isPart: true,
  setup({ store, router, bus }: Application) {
    if (isServer) return
    router.beforeEach((to, from) => requiresAuthGuard(store, to, from))
    const closedTime = keyValueStorage.getItem('notification-closed-time')
    if (closedTime) store.commit('user/SET_NOTIFICATION_CLOSED_TIME', Number.parseInt(closedTime, 10))
    bus.$on('user-before-logout', () => {
      store.dispatch('user/logout')
      store.commit('ui/setSubmenu', { depth: 0 })
    })
  },
  state: (): UserState => ({
    ...emptyCustomerState(),
    appInstallationDate: 0,
    deviceUniqId: '',
    current_storecode: '',
    session_started: Date.now(),
    local_data_loaded: false,
    firebase: { token: '', id: null, isMainDevice: false },
    mindBox: { deviceUUID: '', token: '' },
    enableNotificationLastClosedTime: '',
    notificationStatus: 'default',
    userSessionInitStatus: false,
    isElectronicChecksActive: false,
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
      const id = isServer ? '' : firebase.id || deviceStorage.getItem(pushIdKey)
      return id ? { 'X-Device-Id': String(id) } : {}
    },
    getUserRedemption: (state: UserState) => state.redemption,
    getCurrentUserPhone: ({ current }: UserState) => customerAttribute(current, 'phone') || '',
    isNeedConfirmEmail: ({ current }: UserState) =>
      !!current && (customerAttribute(current, 'is_email_confirmed') || '0') === '0',
    levelLoyaltyProgram,
    personalDiscountLevel: (state: UserState) => `level_${levelLoyaltyProgram(state)}`,
    /** A promotion's strip that must be shown takes the place of personal discounts. */
    isNeedCheckCustomerSegment: ({ current }: UserState, { getters }: Store) =>
      !!current?.need_check_customer_segment &&
      (!!getters['product/personalDiscount'] || !getters['product/stretchMark']?.force_to_show_stretch),
  },
  mutations: {
    START_SESSION(state: UserState) {
      state.session_started = Date.now()
    },
    LOCAL_DATA_LOADED(state: UserState, value = false) {
      state.local_data_loaded = value
    },
    UPD_USER_SESSION_STATUS: set('userSessionInitStatus'),
    SET_NOTIFICATION_CLOSED_TIME: set('enableNotificationLastClosedTime'),
    SET_SERVER_USER_IP: set('serverUserIp'),
  },
}
