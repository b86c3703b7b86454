/*
 * Lists the routes of the customer's account and of signing in. Two small builders make most of
 * them: account pages share one frame and require a signed-in customer, while sign-in pages share
 * another and run `passSignIn` before they open. In both, the `activeBlock` prop tells the frame
 * what to show, so a new page usually needs just one more line in the list. The builders keep each
 * name as a literal type for `defineRoutes`.
 */
import { defineRoutes } from '@/core/defineRoutes'
import type { AccountPageName } from './page/accountPages'
import { passSignIn } from './signIn/passSignIn'

const ConfirmEmail = () => import('./profile/ConfirmEmail.vue')
const MobileMenu = () => import('./page/MobileMenu.vue')

/**
 * Common to all routes here. `signedIn` extends it, so a change reaches both kinds of page.
 */
const account = { rootComponent: 'myAccount' }
const signedIn = { ...account, requiresAuth: true }

/** A page of the account. `activeBlock` names the component that it shows. */
const accountPage = <Name extends string>(name: Name, path: string, activeBlock: AccountPageName) => ({
  name,
  path,
  // Imported at the first visit, which keeps the account out of the initial bundle. Later visits
  // to any account page reuse the loaded module.
  component: () => import('./page/MyAccount.vue'),
  meta: signedIn,
  props: { activeBlock },
})
/** A page for customers who aren't signed in. `activeBlock` names its form. */
const signInPage = <Name extends string>(name: Name, path: string, title: string, activeBlock: string) => ({
  name,
  path,
  component: () => import('./signIn/LoginPage.vue'),
  beforeEnter: passSignIn,
  meta: { ...account, title },
  props: { activeBlock },
})

/**
 * The login path also accepts whatever follows "login", such as "/customer/account/login/index".
 * "confirm-email" is written out because it has its own component and must open without
 * `passSignIn`.
 */
export const accountRoutes = defineRoutes([
  signInPage('login', '/customer/account/login:rest(.*)?', 'Вход / Регистрация', 'Login'),
  signInPage('reset-password', '/customer/account/reset-password', 'Восстановление пароля', 'Login'),
  signInPage('registration', '/registration', 'Регистрация', 'Registration'),
  signInPage('forgotpass', '/customer/account/createpassword', 'Восстановление пароля', 'ForgotPass'),
  {
    name: 'confirm-email',
    path: '/customer/account/confirm_email',
    component: ConfirmEmail,
    meta: { ...account, title: 'Подтверждение почты' },
  },
  signInPage('loyalty-card', '/loyalty-card', 'Регистрация по карте лояльности', 'LoyaltyCard'),
  accountPage('my-account', '/customer/account', 'MyProfile'),
  accountPage('my-account-loyalty-program', '/customer/loyalty', 'MyLoyaltyProgram'),
  accountPage('my-reviews', '/customer/reviews', 'MyReviews'),
  accountPage('my-shipping-details', '/customer/address', 'MyShippingDetails'),
  accountPage('my-requisites', '/customer/requisites', 'MyRequisites'),
  accountPage('my-orders', '/customer/order-history', 'MyOrders'),
  accountPage('my-order', '/customer/order-view/order_id/:orderId', 'MyOrder'),
  accountPage('my-returns', '/customer/returns', 'MyReturns'),
  accountPage('customer-returns', '/customer/returns/:returnId', 'RequestStatus'),
  accountPage('my-return-request', '/customer/request-return', 'RequestReturn'),
  accountPage('push-notifications', '/customer/push-notifications', 'PushNotificationsPage'),
  accountPage('my-promocodes', '/customer/promocodes', 'MyPromocodes'),
  { name: 'my-account-menu', path: '/customer', component: MobileMenu, meta: signedIn },
])
