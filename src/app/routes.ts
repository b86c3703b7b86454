import type { RouteLocationNormalized, RouteLocationResolved, RouteRecordRaw } from 'vue-router'
import type { BuildConfig } from '@/core/config'
import type { CmsRoute } from '@/data/records/content'
import { passSignIn } from './passSignIn'
import { screens } from './screens'

declare module 'vue-router' {
  interface RouteMeta {
    /** The page family: feature modules are loaded by it. */
    rootComponent?: string
    /** "default" when absent. */
    layout?: 'default' | 'minimal' | 'empty'
    requiresAuth?: boolean
    title?: string
    description?: string
  }
}

/** For every city that has a prefix: "/kazan" and what is put behind it. */
export const cityPrefixPaths = (config: BuildConfig, postfix = '') =>
  config.bxCity.cityList.flatMap(({ prefix_url }) => (prefix_url ? [`/${prefix_url}${postfix}`] : []))

const checkout = { rootComponent: 'checkout', layout: 'empty' } as const
const catalog = { rootComponent: 'catalog' }
const account = { rootComponent: 'myAccount' }
const signedIn = { ...account, requiresAuth: true }

/** A page of information that the editors write. */
const infoPage = (page: string, title: string): RouteRecordRaw => ({
  name: page,
  path: `/:prefix_url?/${page}`,
  component: screens.InfoPage,
  props: { page, title, slug: `${page}-pwa` },
})

function fixedRoutes(config: BuildConfig): RouteRecordRaw[] {
  const everywhere = (path: string) => [path, ...cityPrefixPaths(config, path)]
  return [
    { name: 'akit', path: '/akit', component: screens.AkitPage },
    { name: 'cart', path: '/cart', component: screens.Cart, meta: { rootComponent: 'cart' } },
    {
      name: 'ty-page',
      path: '/checkout/payment/success',
      component: screens.ThankYouPage,
      meta: { layout: 'empty' },
    },
    {
      name: 'payment-page',
      path: '/checkout/payment',
      component: screens.OrdersPaymentList,
      meta: checkout,
    },
    {
      name: 'error-page',
      path: '/checkout/payment/error',
      component: screens.ThankYouPage,
      meta: { layout: 'empty' },
    },
    {
      name: 'login',
      path: '/customer/account/login:rest(.*)?',
      component: screens.LoginPage,
      beforeEnter: passSignIn,
      meta: { ...account, title: 'Вход / Регистрация' },
      props: { activeBlock: 'Login' },
    },
    {
      name: 'reset-password',
      path: '/customer/account/reset-password',
      component: screens.LoginPage,
      beforeEnter: passSignIn,
      meta: { ...account, title: 'Восстановление пароля' },
      props: { activeBlock: 'Login' },
    },
    {
      name: 'registration',
      path: '/registration',
      component: screens.LoginPage,
      beforeEnter: passSignIn,
      meta: { ...account, title: 'Регистрация' },
      props: { activeBlock: 'Registration' },
    },
    {
      name: 'forgotpass',
      path: '/customer/account/createpassword',
      component: screens.LoginPage,
      beforeEnter: passSignIn,
      meta: { ...account, title: 'Восстановление пароля' },
      props: { activeBlock: 'ForgotPass' },
    },
    {
      name: 'confirm-email',
      path: '/customer/account/confirm_email',
      component: screens.ConfirmEmail,
      meta: { ...account, title: 'Подтверждение почты' },
    },
    {
      name: 'loyalty-card',
      path: '/loyalty-card',
      component: screens.LoginPage,
      beforeEnter: passSignIn,
      meta: { ...account, title: 'Регистрация по карте лояльности' },
      props: { activeBlock: 'LoyaltyCard' },
    },
    {
      name: 'my-account',
      path: '/customer/account',
      component: screens.MyAccount,
      meta: signedIn,
      props: { activeBlock: 'MyProfile' },
    },
    {
      name: 'my-account-loyalty-program',
      path: '/customer/loyalty',
      component: screens.MyAccount,
      meta: signedIn,
      props: { activeBlock: 'MyLoyaltyProgram' },
    },
    {
      name: 'my-reviews',
      path: '/customer/reviews',
      component: screens.MyAccount,
      meta: signedIn,
      props: { activeBlock: 'MyReviews' },
    },
    {
      name: 'my-shipping-details',
      path: '/customer/address',
      component: screens.MyAccount,
      meta: signedIn,
      props: { activeBlock: 'MyShippingDetails' },
    },
    {
      name: 'my-requisites',
      path: '/customer/requisites',
      component: screens.MyAccount,
      meta: signedIn,
      props: { activeBlock: 'MyRequisites' },
    },
    {
      name: 'my-orders',
      path: '/customer/order-history',
      component: screens.MyAccount,
      meta: signedIn,
      props: { activeBlock: 'MyOrders' },
    },
    {
      name: 'my-order',
      path: '/customer/order-view/order_id/:orderId',
      component: screens.MyAccount,
      meta: signedIn,
      props: { activeBlock: 'MyOrder' },
    },
    {
      name: 'my-returns',
      path: '/customer/returns',
      component: screens.MyAccount,
      meta: signedIn,
      props: { activeBlock: 'MyReturns' },
    },
    {
      name: 'customer-returns',
      path: '/customer/returns/:returnId',
      component: screens.MyAccount,
      meta: signedIn,
      props: { activeBlock: 'RequestStatus' },
    },
    {
      name: 'my-return-request',
      path: '/customer/request-return',
      component: screens.MyAccount,
      meta: signedIn,
      props: { activeBlock: 'RequestReturn' },
    },
    {
      name: 'push-notifications',
      path: '/customer/push-notifications',
      component: screens.MyAccount,
      meta: signedIn,
      props: { activeBlock: 'PushNotificationsPage' },
    },
    {
      name: 'my-promocodes',
      path: '/customer/promocodes',
      component: screens.MyAccount,
      meta: signedIn,
      props: { activeBlock: 'MyPromocodes' },
    },
    { name: 'my-account-menu', path: '/customer', component: screens.MobileMenu, meta: signedIn },
    { name: 'wishlist', path: '/wishlist', component: screens.Wishlist, meta: { rootComponent: 'wishlist' } },
    {
      name: 'atelier',
      path: '/:prefix_url?/services/atelier',
      component: screens.Atelier,
      props: { page: 'services/atelier', title: 'Atelier', pageClass: 'page-full services-atelier' },
    },
    {
      name: 'actions',
      path: '/:prefix_url?/actions',
      component: screens.ActionsPage,
      meta: { rootComponent: 'actions' },
    },
    {
      name: 'stock',
      path: '/:prefix_url?/catalog/all-actions/:url_key',
      component: screens.StockPage,
      meta: { rootComponent: 'actions' },
    },
    {
      name: 'categoryCmsPage',
      path: '/catalogCms/:slug',
      component: screens.Catalog,
      meta: catalog,
      props: { title: 'Catalog' },
      alias: ['/:slug(catalog)', '/:prefix_url?/:slug(catalog)'],
    },
    { name: 'category', path: '/:prefix_url?/catalog/:slug(.+)', component: screens.Category, meta: catalog },
    { name: 'brandsList', path: '/:prefix_url?/brands', component: screens.Brands, meta: catalog },
    { name: 'brands', path: '/:prefix_url?/brands/:slug(.+)', component: screens.Brand, meta: catalog },
    { name: 'search', path: '/:prefix_url?/catalogsearch/result', component: screens.Search, meta: catalog },
    {
      name: 'filtered-search',
      path: '/:prefix_url?/catalogsearch/result/:searchFilters(.+)',
      component: screens.Search,
      meta: catalog,
    },
    {
      name: 'product',
      path: '/:prefix_url?/product/:url_key(.+)',
      component: screens.ProductPage,
      meta: { rootComponent: 'product' },
    },
    { name: 'error', path: '/error', component: screens.Error },
    { name: 'cms-page', path: '/i/:slug', component: screens.CmsHtmlPage },
    {
      name: 'payment',
      path: '/:prefix_url?/payment',
      component: screens.InfoPage,
      props: { page: 'payment-pwa', title: 'Payment ', slug: 'payment-pwa' },
    },
    {
      name: 'lookbook-limited-edition',
      path: '/lookbook:rest(.*)?',
      component: screens.PageBuilderPage,
      props: { page: 'lookbook-limited-edition', title: 'lookbook-limited-edition' },
    },
    {
      name: 'dostavka-tovarov',
      path: '/:prefix_url?/dostavka-tovarov',
      component: screens.DeliveryPage,
      meta: { rootComponent: 'delivery' },
    },
    infoPage('return', 'Return terms'),
    infoPage('reserv', 'Pick up at the store'),
    infoPage('helpbasket', 'How to make an order?'),
    infoPage('sale-condition', 'Public offer'),
    infoPage('privacy', 'Agreement for the processing of personal data'),
    {
      name: 'personal-data-pwa',
      path: '/:prefix_url?/personal-data',
      component: screens.InfoPage,
      props: { page: 'personal-data', title: 'Personal data processing policy', slug: 'personal-data-pwa' },
    },
    infoPage('sizes', 'Sizes table'),
    infoPage('tax-free', 'Service Tax Free'),
    {
      name: 'loyalty-program',
      path: '/:prefix_url?/loyalty-program',
      component: screens.InfoPage,
      props: { page: 'loyalty-program', title: 'Loyalty program rules', slug: 'loyalty-program' },
    },
    {
      name: 'about-contacts',
      path: '/:prefix_url?/about/contacts',
      component: screens.ContactPage,
      props: { page: 'page-content', title: 'Contacts', slug: 'about/contacts-pwa' },
    },
    {
      name: 'job-view',
      path: '/:prefix_url?/job/view',
      component: screens.ContactPage,
      props: { page: 'job-view', title: 'Job in Velmora' },
    },
    {
      name: 'about',
      path: '/:prefix_url?/about',
      component: screens.PageStatic,
      props: { page: 'about', title: 'About us', pageClass: 'page-full', slug: 'about-pwa' },
    },
    {
      name: 'services-discount',
      path: '/:prefix_url?/club',
      component: screens.PageStatic,
      props: { page: 'services/discount', title: 'Lumeris Club', pageClass: 'page-full services-club', slug: 'club' },
    },
    {
      name: 'services-cards',
      path: '/:prefix_url?/services/cards',
      component: screens.PageStatic,
      props: { page: 'services/cards', title: 'Gift card', pageClass: 'page-full', slug: 'services/cards-pwa' },
    },
    {
      name: 'rassrochka-cards',
      path: '/:prefix_url?/rassrochka-cards',
      component: screens.PageStatic,
      props: {
        page: 'rassrochka-cards',
        title: 'Credit cards',
        pageClass: 'page-wide about-cards',
        showTitle: true,
        slug: 'rassrochka-cards-pwa',
      },
    },
    {
      name: 'services',
      path: '/services',
      component: screens.PageStatic,
      props: { page: 'services', title: '', pageClass: 'page-wide', showTitle: true, slug: 'services' },
    },
    {
      name: 'about-markirovka',
      path: '/about/markirovka-pwa',
      component: screens.PageStatic,
      props: { page: 'about-markirovka', title: '', slug: 'about/markirovka-pwa' },
      alias: everywhere('/about/markirovka'),
    },
    {
      name: 'services-halva',
      path: '/services/halva',
      component: screens.PageStatic,
      props: { page: 'services-halva', title: '', pageClass: 'page-landing', slug: 'services/halva-pwa' },
    },
    {
      name: 'services-russki-standart',
      path: '/services/russki-standart-pwa',
      component: screens.PageStatic,
      props: {
        page: 'services-russki-standart-pwa',
        title: '',
        pageClass: 'page-landing',
        slug: 'services/russki-standart-pwa',
      },
    },
    {
      name: 'cookies-policy',
      path: '/cookies-policy',
      component: screens.OnePageColumn,
      props: { page: 'cookies-policy', title: '' },
    },
    {
      name: 'reward-points',
      path: '/reward-points',
      component: screens.OnePageColumn,
      props: { page: 'reward-points', title: '', showTitle: true },
    },
    { name: 'dcards', path: '/dcards', component: screens.OnePageColumn, props: { page: 'dcards', showTitle: true } },
    {
      name: 'services-credit',
      path: '/:prefix_url?/services/credit',
      component: screens.OnePageColumn,
      props: { page: 'services-credit', title: '' },
    },
    {
      name: 'guarantee',
      path: '/guarantee-pwa',
      component: screens.OnePageColumn,
      props: { page: 'guarantee', title: '', showTitle: true },
      alias: everywhere('/guarantee'),
    },
    {
      name: 'shops',
      path: '/:prefix_url?/shops',
      component: screens.OurAddressesPage,
      props: { page: 'shops', title: 'Shops Velmora' },
    },
    {
      name: 'shop-card',
      path: '/:prefix_url?/shops/:shop',
      component: screens.ShopCardPage,
      props: { page: 'shop-card', title: 'Shop Velmora' },
    },
    { name: 'pwainstall', path: '/install', component: screens.PWAInsall, meta: { title: 'Установка PWA' } },
    {
      name: 'checkout',
      path: '/checkout',
      component: screens.Checkout,
      meta: { ...checkout, requiresAuth: true, title: 'Вельмора - Оформление заказа' },
    },
    { name: 'feedback', path: '/feedback/:caseId/:rating', component: screens.Feedback, meta: { layout: 'empty' } },
    {
      name: 'delete-instruction',
      path: '/delete-instruction',
      component: screens.DeleteInstruction,
      meta: { layout: 'empty' },
    },
    {
      name: 'home',
      path: '/:prefix_url?',
      component: screens.Home,
      meta: { rootComponent: 'home' },
      alias: ['/pwa.html'],
    },
    { name: 'page-not-found', path: '/:pathMatch(.*)*', component: screens.PageNotFound },
  ]
}

/** The same page answers at its bare path and behind every city's prefix. */
export function contentRoute(config: BuildConfig, route: CmsRoute): RouteRecordRaw {
  const prefix = cityPrefixPaths(config).find(start => `${route.path}/`.startsWith(`${start}/`)) ?? ''
  const path = route.path.slice(prefix.length) || '/'
  return {
    name: route.path,
    meta: route.meta,
    path,
    component: screens.DynamicCmsPage,
    alias: cityPrefixPaths(config, path),
  }
}

/**
 * The router ranks `/:prefix_url?` above `/:prefix_url?/brands` for "/brands", so a path with the optional city segment
 * also gets its bare form as an alias.
 */
function withBarePath(route: RouteRecordRaw): RouteRecordRaw {
  const segment = '/:prefix_url?'
  if (!route.path.startsWith(`${segment}/`)) return route
  return { ...route, alias: [route.path.slice(segment.length), ...(route.alias ?? [])] }
}

/** Every screen of the app, the first to match an address first. */
export const createRoutes = (config: BuildConfig, cmsRoutes: CmsRoute[]): RouteRecordRaw[] =>
  [
    { name: 'dynamic_page', path: '/page-one-column-pwa', component: screens.DynamicCmsPage },
    ...cmsRoutes.map(route => contentRoute(config, route)),
    ...fixedRoutes(config),
  ].map(withBarePath)

/** Whether a fixed route stands for this address. The home page takes any single segment, but means only cities. */
export const isClaimed = (
  { name, params }: RouteLocationNormalized | RouteLocationResolved,
  { bxCity }: BuildConfig,
) =>
  name === 'home'
    ? !params.prefix_url || bxCity.cityList.some(city => city.prefix_url === params.prefix_url)
    : name !== 'page-not-found'
