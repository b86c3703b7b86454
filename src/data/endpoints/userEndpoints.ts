const prefix = '/api/ext/bx-user/'

/** Calls of the storefront API about customers, by the action that makes them. */
export const userEndpoints = {
  loginByPhone: `${prefix}login-by-phone`,
  registrationUser: `${prefix}registration`,
  sendEventLogout: `${prefix}logout`,
  checkRegisterPhone: `${prefix}confirm-registration-phone`,
  confirmPhone: `${prefix}confirm-phone`,
  generateConfirmationCode: `${prefix}generate-confirmation-code`,
  resetPhonePassword: `${prefix}reset-password-by-phone`,
  recoverPassword: `${prefix}reset-password`,
  getOrderTrackingInfo: `${prefix}get/customers/order/by-increment/:incrementId/tracking`,
  getOfflineOrders: `${prefix}offline-orders?token={{token}}`,
  bindClientToCity: `${prefix}bind-client-to-city?token={{token}}`,
  getOrderPaymentRedirect: `${prefix}get/order/{{orderId}}/payment-redirect`,
  getRequisites: `${prefix}requisites/?token={{token}}`,
  addNewRequisite: `${prefix}add-requisites/?token={{token}}`,
  delRequisite: `${prefix}del-requisites/?token={{token}}`,
  /** A link to open, not a call. */
  getPrintLink: `${prefix}print-formular?data={{data}}&token={{token}}`,
  sendTokenToServer: `${prefix}assign`,
  deactivateFirebase: `${prefix}deactivate/:id`,
  updateStatusRequest: `${prefix}notification-status`,
  sendNotificationStatus: `${prefix}send-push-status`,
  checkStretchByUser: `${prefix}get/stretch-mark/:stretchMarkId/is-show`,
  sendLinkToConfirmEmail: `${prefix}send-link-to-confirm-email`,
  getElectronicChecksActivationStatus: `${prefix}electronic-checks-activation-status`,
  confirmEmail: `${prefix}email-confirmation/:hash/:customer_id`,
  confirmEmailByHash: `${prefix}email-confirmation-by-hash`,
  logoutAllDevices: `${prefix}logout-all-devices`,

  subscribeLoyaltyProgram: '/api/user/join-loyalty-program?token={{token}}',
  updateUserData: '/api/user/change-me?token={{token}}',
  setSubscribe: '/api/user/subscribe',
}

/** More of them, by what they lead to. */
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
