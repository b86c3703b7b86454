/**
 * Calls of the storefront API about customers, by the action that makes them. All have the customer's token among their
 * headers; the client also puts it in place of `{{token}}`.
 */
export const userEndpoints = {
  loginByPhone: '/api/ext/bx-user/login-by-phone',
  registrationUser: '/api/ext/bx-user/registration',
  sendEventLogout: '/api/ext/bx-user/logout',
  checkRegisterPhone: '/api/ext/bx-user/confirm-registration-phone',
  confirmPhone: '/api/ext/bx-user/confirm-phone',
  generateConfirmationCode: '/api/ext/bx-user/generate-confirmation-code',
  resetPhonePassword: '/api/ext/bx-user/reset-password-by-phone',
  recoverPassword: '/api/ext/bx-user/reset-password',
  getOrderTrackingInfo: '/api/ext/bx-user/get/customers/order/by-increment/:incrementId/tracking',
  getOfflineOrders: '/api/ext/bx-user/offline-orders?token={{token}}',
  bindClientToCity: '/api/ext/bx-user/bind-client-to-city?token={{token}}',
  getOrderPaymentRedirect: '/api/ext/bx-user/get/order/{{orderId}}/payment-redirect',
  getRequisites: '/api/ext/bx-user/requisites/?token={{token}}',
  addNewRequisite: '/api/ext/bx-user/add-requisites/?token={{token}}',
  delRequisite: '/api/ext/bx-user/del-requisites/?token={{token}}',
  /** A link to open, not a call. */
  getPrintLink: '/api/ext/bx-user/print-formular?data={{data}}&token={{token}}',
  sendTokenToServer: '/api/ext/bx-user/assign',
  deactivateFirebase: '/api/ext/bx-user/deactivate/:id',
  updateStatusRequest: '/api/ext/bx-user/notification-status',
  sendNotificationStatus: '/api/ext/bx-user/send-push-status',
  checkStretchByUser: '/api/ext/bx-user/get/stretch-mark/:stretchMarkId/is-show',
  sendLinkToConfirmEmail: '/api/ext/bx-user/send-link-to-confirm-email',
  getElectronicChecksActivationStatus: '/api/ext/bx-user/electronic-checks-activation-status',
  confirmEmail: '/api/ext/bx-user/email-confirmation/:hash/:customer_id',
  confirmEmailByHash: '/api/ext/bx-user/email-confirmation-by-hash',
  logoutAllDevices: '/api/ext/bx-user/logout-all-devices',

  subscribeLoyaltyProgram: '/api/user/join-loyalty-program?token={{token}}',
  updateUserData: '/api/user/change-me?token={{token}}',
  setSubscribe: '/api/user/subscribe',
}

/** More calls about customers. */
export const users = {
  me_endpoint: '/api/user/me?token={{token}}',
  authorization: '/api/user/authorization',
  resetPassword_endpoint: '/api/user/reset-password',
  changePassword_endpoint: '/api/user/change-password?token={{token}}',
  history_endpoint: '/api/ext/bx-user/get/customers/orders/liteData?token={{token}}',
  orders_count: '/api/ext/bx-user/counts-by-filter?token={{token}}',
}
export const bxUser = {
  endpoint: '/api/ext/bx-user',
  delete_user_endpoint: '/api/ext/bx-user/delete-user',
  user_address_list_endpoint: '/api/ext/bx-user/user-address-list',
  user_address_endpoint: '/api/ext/bx-user/user-address',
  user_address_delete_endpoint: '/api/ext/bx-user/user-address-delete',
  user_coupones_list_endpoint: '/api/ext/bx-user/user-coupones-list',
  cancel_order_request: '/api/ext/bx-user/cancel-order',
  create_reorder_endpoint: '/api/ext/bx-user/reorder/:orderId?token={{token}}',
}

/** What the server says about a used-up link for a new password, and what the customer reads instead. */
export const invalidResetLinkText = 'Нет такого объекта с rp_token'
export const expiredResetLinkText = 'Срок действия ссылки на изменение пароля истек.'
/** The answer to a change of password was lost. */
export const perhapsChangedText = 'Ответ не пришёл. Возможно, новый пароль уже действует: попробуйте войти с ним.'
