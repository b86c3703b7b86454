import type { RouteLocationNormalized, RouteLocationResolved, RouteRecordRaw } from 'vue-router'
import type { BuildConfig } from './config'
import { type PlaceholderName, placeholder } from './placeholders'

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

/** A content page that the server publishes at a path of its own. */
export interface CmsRoute {
  /** May begin with a city's prefix. */
  path: string
  meta?: RouteRecordRaw['meta']
}

type Extras = Record<string, unknown>
type Lazy = () => Promise<unknown>

/** For every city that has a prefix: "/kazan" and what is put behind it. */
export const cityPrefixPaths = (config: BuildConfig, postfix = '') =>
  config.bxCity.cityList.flatMap(({ prefix_url }) => (prefix_url ? [`/${prefix_url}${postfix}`] : []))

/**
 * The router ranks `/:prefix_url?` above `/:prefix_url?/brands` for "/brands", so a record with the optional city
 * segment also gets its bare path as an alias.
 */
function record(name: string, path: string, component: Lazy, meta: Extras = {}, props?: Extras, alias: string[] = []) {
  const bare = path.startsWith('/:prefix_url?/') ? [path.slice('/:prefix_url?'.length)] : []
  return { name, path, component, meta, props, alias: [...bare, ...alias] } as RouteRecordRaw
}

/** A screen that one of its properties tells apart: sign-in, account. */
const block = (activeBlock: string) => ({ activeBlock })
const cart = { rootComponent: 'cart' }
const catalog = { rootComponent: 'catalog' }
const account = { rootComponent: 'myAccount' }
const signedIn = { ...account, requiresAuth: true }
const accountTitled = (title: string) => ({ ...account, title })

const screen = (name: PlaceholderName): Lazy => placeholder(name)

/** A page of information that the editors write. */
const infoPage = (page: string, title: string) =>
  record(page, `/:prefix_url?/${page}`, screen('InfoPage'), {}, { page, title, slug: `${page}-pwa` })

function fixedRoutes(config: BuildConfig): RouteRecordRaw[] {
  const everywhere = (path: string) => [path, ...cityPrefixPaths(config, path)]
  return [
    record('akit', '/akit', screen('AkitPage')),
    record('cart', '/cart', screen('Cart'), cart),
    record('ty-page', '/checkout/payment/success', screen('ThankYouPage'), { ...cart, layout: 'empty' }),
    record('payment-page', '/checkout/payment', screen('OrdersPaymentList'), { ...cart, layout: 'empty' }),
    record('error-page', '/checkout/payment/error', screen('ThankYouPage'), { ...cart, layout: 'empty' }),
    record(
      'login',
      '/customer/account/login:rest(.*)',
      screen('LoginPage'),
      accountTitled('Вход / Регистрация'),
      block('Login'),
    ),
    record(
      'reset-password',
      '/customer/account/reset-password',
      screen('LoginPage'),
      accountTitled('Восстановление пароля'),
      block('Login'),
    ),
    record('registration', '/registration', screen('LoginPage'), accountTitled('Регистрация'), block('Registration')),
    record(
      'forgotpass',
      '/customer/account/createpassword',
      screen('LoginPage'),
      accountTitled('Восстановление пароля'),
      block('ForgotPass'),
    ),
    record(
      'confirm-email',
      '/customer/account/confirm_email',
      screen('ConfirmEmail'),
      accountTitled('Подтверждение почты'),
    ),
    record(
      'loyalty-card',
      '/loyalty-card',
      screen('LoginPage'),
      accountTitled('Регистрация по карте лояльности'),
      block('LoyaltyCard'),
    ),
    record('my-account', '/customer/account', screen('MyAccount'), signedIn, block('MyProfile')),
    record('my-account-loyalty-program', '/customer/loyalty', screen('MyAccount'), signedIn, block('MyLoyaltyProgram')),
    record('my-reviews', '/customer/reviews', screen('MyAccount'), signedIn, block('MyReviews')),
    record('my-shipping-details', '/customer/address', screen('MyAccount'), signedIn, block('MyShippingDetails')),
    record('my-requisites', '/customer/requisites', screen('MyAccount'), signedIn, block('MyRequisites')),
    record('my-orders', '/customer/order-history', screen('MyAccount'), signedIn, block('MyOrders')),
    record('my-order', '/customer/order-view/order_id/:orderId', screen('MyAccount'), signedIn, block('MyOrder')),
    record('my-returns', '/customer/returns', screen('MyAccount'), signedIn, block('MyReturns')),
    record('customer-returns', '/customer/returns/:returnId', screen('MyAccount'), signedIn, block('RequestStatus')),
    record('my-return-request', '/customer/request-return', screen('MyAccount'), signedIn, block('RequestReturn')),
    record(
      'push-notifications',
      '/customer/push-notifications',
      screen('MyAccount'),
      signedIn,
      block('PushNotificationsPage'),
    ),
    record('my-promocodes', '/customer/promocodes', screen('MyAccount'), signedIn, block('MyPromocodes')),
    record('my-account-menu', '/customer', screen('MobileMenu'), signedIn),
    record('wishlist', '/wishlist', screen('Wishlist'), { rootComponent: 'wishlist' }),
    record(
      'atelier',
      '/:prefix_url?/services/atelier',
      screen('Atelier'),
      {},
      { page: 'services/atelier', title: 'Atelier', pageClass: 'page-full services-atelier' },
    ),
    record('actions', '/:prefix_url?/actions', screen('ActionsPage'), { rootComponent: 'actions' }),
    record('stock', '/:prefix_url?/catalog/all-actions/:url_key', screen('StockPage'), { rootComponent: 'actions' }),
    record('categoryCmsPage', '/catalogCms/:slug', screen('Catalog'), catalog, { title: 'Catalog' }, [
      '/:slug(catalog)',
      '/:prefix_url?/:slug(catalog)',
    ]),
    record('category', '/:prefix_url?/catalog/:slug(.+)', screen('Category'), catalog),
    record('brandsList', '/:prefix_url?/brands', screen('Brands'), catalog),
    record('brands', '/:prefix_url?/brands/:slug(.+)', screen('Brand'), catalog),
    record('search', '/:prefix_url?/catalogsearch/result', screen('Search'), catalog),
    record('filtered-search', '/:prefix_url?/catalogsearch/result/:searchFilters(.+)', screen('Search'), catalog),
    record('product', '/:prefix_url?/product/:url_key(.+)', screen('ProductPage'), { rootComponent: 'product' }),
    record('error', '/error', screen('Error')),
    record('cms-page', '/i/:slug', screen('CmsHtmlPage')),
    record(
      'payment',
      '/:prefix_url?/payment',
      screen('InfoPage'),
      {},
      { page: 'payment-pwa', title: 'Payment ', slug: 'payment-pwa' },
    ),
    record(
      'lookbook-limited-edition',
      '/lookbook:rest(.*)',
      screen('PageBuilderPage'),
      {},
      { page: 'lookbook-limited-edition', title: 'lookbook-limited-edition' },
    ),
    record(
      'dostavka-tovarov',
      '/:prefix_url?/dostavka-tovarov',
      screen('InfoPage'),
      { rootComponent: 'delivery' },
      { page: 'dostavka-tovarov', title: 'Shipping' },
    ),
    infoPage('return', 'Return terms'),
    infoPage('reserv', 'Pick up at the store'),
    infoPage('helpbasket', 'How to make an order?'),
    infoPage('sale-condition', 'Public offer'),
    infoPage('privacy', 'Agreement for the processing of personal data'),
    record(
      'personal-data-pwa',
      '/:prefix_url?/personal-data',
      screen('InfoPage'),
      {},
      { page: 'personal-data', title: 'Personal data processing policy', slug: 'personal-data-pwa' },
    ),
    infoPage('sizes', 'Sizes table'),
    infoPage('tax-free', 'Service Tax Free'),
    record(
      'loyalty-program',
      '/:prefix_url?/loyalty-program',
      screen('InfoPage'),
      {},
      { page: 'loyalty-program', title: 'Loyalty program rules', slug: 'loyalty-program' },
    ),
    record(
      'about-contacts',
      '/:prefix_url?/about/contacts',
      screen('ContactPage'),
      {},
      { page: 'page-content', title: 'Contacts', slug: 'about/contacts-pwa' },
    ),
    record(
      'job-view',
      '/:prefix_url?/job/view',
      screen('ContactPage'),
      {},
      { page: 'job-view', title: 'Job in Velmora' },
    ),
    record(
      'about',
      '/:prefix_url?/about',
      screen('PageStatic'),
      {},
      { page: 'about', title: 'About us', pageClass: 'page-full', slug: 'about-pwa' },
    ),
    record(
      'services-discount',
      '/:prefix_url?/club',
      screen('PageStatic'),
      {},
      { page: 'services/discount', title: 'Lumeris Club', pageClass: 'page-full services-club', slug: 'club' },
    ),
    record(
      'services-cards',
      '/:prefix_url?/services/cards',
      screen('PageStatic'),
      {},
      { page: 'services/cards', title: 'Gift card', pageClass: 'page-full', slug: 'services/cards-pwa' },
    ),
    record(
      'rassrochka-cards',
      '/:prefix_url?/rassrochka-cards',
      screen('PageStatic'),
      {},
      {
        page: 'rassrochka-cards',
        title: 'Credit cards',
        pageClass: 'page-wide about-cards',
        showTitle: true,
        slug: 'rassrochka-cards-pwa',
      },
    ),
    record(
      'services',
      '/services',
      screen('PageStatic'),
      {},
      { page: 'services', title: '', pageClass: 'page-wide', showTitle: true },
    ),
    record(
      'about-markirovka',
      '/about/markirovka-pwa',
      screen('PageStatic'),
      {},
      { page: 'about-markirovka', title: '' },
      everywhere('/about/markirovka'),
    ),
    record(
      'services-halva',
      '/services/halva',
      screen('PageStatic'),
      {},
      { page: 'services-halva', title: '', pageClass: 'page-landing', slug: 'services/halva-pwa' },
    ),
    record(
      'services-russki-standart',
      '/services/russki-standart-pwa',
      screen('PageStatic'),
      {},
      {
        page: 'services-russki-standart-pwa',
        title: '',
        pageClass: 'page-landing',
        slug: 'services/russki-standart-pwa',
      },
    ),
    record('cookies-policy', '/cookies-policy', screen('OnePageColumn'), {}, { page: 'cookies-policy', title: '' }),
    record(
      'reward-points',
      '/reward-points',
      screen('OnePageColumn'),
      {},
      { page: 'reward-points', title: '', showTitle: true },
    ),
    record('dcards', '/dcards', screen('OnePageColumn'), {}, { page: 'dcards', showTitle: true }),
    record(
      'services-credit',
      '/:prefix_url?/services/credit',
      screen('OnePageColumn'),
      {},
      { page: 'services-credit', title: '' },
    ),
    record(
      'guarantee',
      '/guarantee-pwa',
      screen('OnePageColumn'),
      {},
      { page: 'guarantee', title: '', showTitle: true },
      everywhere('/guarantee'),
    ),
    record('shops', '/:prefix_url?/shops', screen('OurAddressesPage'), {}, { page: 'shops', title: 'Shops Velmora' }),
    record(
      'shop-card',
      '/:prefix_url?/shops/:shop',
      screen('ShopCardPage'),
      {},
      { page: 'shop-card', title: 'Shop Velmora' },
    ),
    record('pwainstall', '/install', screen('PWAInsall'), { title: 'Установка PWA' }),
    record('checkout', '/checkout', screen('Checkout'), {
      ...cart,
      layout: 'empty',
      requiresAuth: true,
      title: 'Вельмора - Оформление заказа',
    }),
    record('feedback', '/feedback/:caseId/:rating', screen('Feedback'), { layout: 'empty' }),
    record('delete-instruction', '/delete-instruction', screen('DeleteInstruction'), { layout: 'empty' }),
    record('home', '/:prefix_url?', screen('Home'), { rootComponent: 'home' }, undefined, ['/pwa.html']),
    record('page-not-found', '/:pathMatch(.*)*', () => import('./frame/PageNotFound.vue')),
  ]
}

/** The same page answers at its bare path and behind every city's prefix. */
export function contentRoute(config: BuildConfig, route: CmsRoute): RouteRecordRaw {
  const prefix = cityPrefixPaths(config).find(start => `${route.path}/`.startsWith(`${start}/`)) ?? ''
  const path = route.path.slice(prefix.length) || '/'
  const page = record(route.path, path, screen('DynamicCmsPage'), {}, undefined, cityPrefixPaths(config, path))
  return { ...page, ...(route as object), path }
}

/** Every screen of the app, the first to match an address first. */
export const createRoutes = (config: BuildConfig, cmsRoutes: CmsRoute[]): RouteRecordRaw[] => [
  record('dynamic_page', '/page-one-column-pwa', screen('DynamicCmsPage')),
  ...cmsRoutes.map(route => contentRoute(config, route)),
  ...fixedRoutes(config),
]

/** Whether a fixed route stands for this address. The home page takes any single segment, but means only cities. */
export const isClaimed = (
  { name, params }: RouteLocationNormalized | RouteLocationResolved,
  { bxCity }: BuildConfig,
) =>
  name === 'home'
    ? !params.prefix_url || bxCity.cityList.some(city => city.prefix_url === params.prefix_url)
    : name !== 'page-not-found'
