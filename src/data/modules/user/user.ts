/*
 * Puts together the store module of the customer by spreading the state, getters and mutations of
 * `userOnEveryPage` and adding what only the whole module has. The actions are listed by name
 * beside the `import()` of the file for their subject, so the names here must match those files.
 * Control runs from an action to a mutation, and getters then read the fields that it set. Some
 * mutations reach beyond the state: tokens and push data are written to the device in the same
 * call, and the end of a session starts `forgetCustomer`.
 */
import { deviceStorage } from '@/core/deviceStorage'
import type { CustomerAddressList, WebPushData } from '../../records/customer'
import type { Order, OrderTotalInfo } from '../../records/order'
import { setterOf } from '../../setterOf'
import { saveUserToken } from '../../storage/tokens'
import { deniedNotificationStatus, pushKeyPrefix } from '../../storage/userKeys'
import { lazyActions } from '../../store'
import { forgetCustomer } from './forgetCustomer'
import { emptyCustomerState, type UserState, userOnEveryPage } from './user.everyPage'

const set = setterOf<UserState>()

/** The token is also kept on the device. */
function setToken(state: UserState, token = '') {
  state.token = token
  // Storage gets the same value as the state, also when the payload is left out and the default
  // steps in. The default covers only undefined.
  saveUserToken(token)
}

/**
 * The shared mutations are spread first, so one of the same name below would replace the shared
 * one.
 */
const mutations = {
  ...userOnEveryPage.mutations,
  SET_USER_TOKEN: setToken,
  SET_USER_TOKEN_WITHOUT_SUBSCRIPTION: setToken,
  // A mutation is synchronous, so `forgetCustomer` is only started here: the state is emptied
  // without waiting for its promise.
  END_SESSION(state: UserState) {
    void forgetCustomer()
    // The state object stays the same and only the fields that `emptyCustomerState` returns are
    // overwritten; the others keep their values.
    Object.assign(state, emptyCustomerState())
    // Set after the assignment, so null stands whatever the empty state holds for this field.
    state.session_started = null
  },
  USER_INFO_LOADED: set('current'),
  UPDATE_ADDRESS_LIST({ current }: UserState, { items, default_billing, default_shipping }: CustomerAddressList) {
    // The addresses live inside the customer's record, with `items` renamed to `addresses`. While
    // no customer is loaded there is nowhere to put them, and the list is dropped.
    if (current) Object.assign(current, { addresses: items, default_billing, default_shipping })
  },
  UPDATE_COUPONES_LIST: set('coupones'),
  USER_REQUISITES: set('requisites'),
  SET_USER_REDEMPTION: set('redemption'),
  ORDERS_HISTORY_LOADED: set('orders_history'),
  USER_ORDERS_COUNT_BY_KEY: set('orderCountByKey'),
  // Changes one field within `mindBox`, so the device UUID set by the next mutation is kept, and
  // the other way round.
  SET_MINDBOX_PUSH_TOKEN(state: UserState, token: string) {
    state.mindBox.token = token
  },
  SET_MINDBOX_PUSH_DEVICE_UUID(state: UserState, id: string) {
    state.mindBox.deviceUUID = id
  },
  SET_WEB_PUSH_DATA(state: UserState, { token, id, is_main_device = false }: WebPushData) {
    // The field names chosen here also become the ends of the storage keys below, so renaming one
    // leaves its old value behind under the old key.
    state.firebase = { token, id, isMainDevice: is_main_device }
    for (const [key, value] of Object.entries(state.firebase)) {
      // Storage holds text: `isMainDevice` is kept as "false" or "true", and "false" is truthy
      // when read back. A missing token or id is written as empty text, not as "undefined" or
      // "null".
      deviceStorage.setItem(`${pushKeyPrefix}/${key}`, String(value ?? ''))
    }
  },
  SET_GLOBAL_DEVICE_ID: set('deviceUniqId'),
  SET_APP_INSTALLATION_DATE: set('appInstallationDate'),
  SET_NOTIFICATION_STATUS: set('notificationStatus'),
  SET_ELECTRONIC_CHECKS_ACTIVATION_STATUS: set('isElectronicChecksActive'),
  SET_LOGIN_MODAL_DESTROYED: set('isLoginModalDestroyed'),
}

/** The whole module; `userOnEveryPage` is there on every page. */
export const user = {
  state: userOnEveryPage.state,
  getters: {
    ...userOnEveryPage.getters,
    getIsDeniedPush: ({ notificationStatus }: UserState) => notificationStatus === deniedNotificationStatus,
    getDeviceUniqId: (state: UserState) => state.deviceUniqId,
    /** The loaded page of orders; purchases in shops are `getOfflineOrders`. */
    getOrdersHistory: ({ orders_history }: UserState) => (orders_history?.items ?? []) as Order[],
    // An empty object before the history is loaded lets callers take fields from it without a
    // check, but each field may then be undefined.
    getOrderTotalInfo: ({ orders_history }: UserState): Partial<OrderTotalInfo> => orders_history?.total_info ?? {},
    // Gives a function, so that the key can be passed by the caller. It answers 0 until the counts
    // are loaded; afterwards a key that they lack gives undefined.
    getOrdersCountByFilter:
      ({ orderCountByKey }: UserState) =>
      (key: string) =>
        orderCountByKey ? orderCountByKey[key] : 0,
    // Tells whether counts have been loaded, not whether they are zero: an empty object of counts
    // gives false.
    getIsCountEmpty: ({ orderCountByKey }: UserState) => !orderCountByKey,
  },
  mutations,
  /** One file for each subject. */
  actions: {
    ...lazyActions(
      () => import('./user.session'),
      'startSession',
      'sessionAfterAuthorized',
      'me',
      'userInfoLoaded',
      'clearCurrentUser',
      'setUserRedemption',
      'logout',
      'sendEventLogout',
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
      'logoutAllDevices',
      'getUserPromocodes',
    ),
    ...lazyActions(
      () => import('./user.orders'),
      'getOrdersHistory',
      'getOfflineOrders',
      'countOrdersHistory',
      'countOrdersHistoryActive',
      'clearOrderHistory',
      'getOrderPaymentRedirect',
    ),
    ...lazyActions(() => import('./user.singleOrder'), 'getOrderTrackingInfo', 'cancelOrder', 'createReOrder'),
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
 * Merges into the store's `Modules`, and `typeof` takes the type from the object above, so a
 * changed getter or mutation needs no second edit here.
 */
declare module '../../store' {
  interface Modules {
    user: typeof user
  }
}
