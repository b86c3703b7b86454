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

/** What the server says about a used-up link for a new password, and what the customer reads instead. */
export const invalidResetLinkText = 'Нет такого объекта с rp_token'
export const expiredResetLinkText = 'Срок действия ссылки на изменение пароля истек.'
