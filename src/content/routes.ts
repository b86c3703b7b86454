/*
 * Maps the addresses of the content pages to components, each fetched by a dynamic import once its
 * route is opened. The records hand over a fixed `props` object, which lets one component serve
 * several addresses; path parameters don't enter that object and have to be read from the route.
 * `infoPage` builds the plainest records from a single word, and `defineRoutes` takes the whole
 * list. Many paths accept an optional first segment `prefix_url`: "/privacy" and "/kazan/privacy"
 * open the same page.
 */
import { defineRoutes } from '@/core/defineRoutes'

/**
 * `infoPage('return', ...)` gives the name "return", the path "/:prefix_url?/return" and the slug
 * "return-pwa". Three records with this component are spelled out because they break that pattern:
 * `payment` passes the page "payment-pwa", `personal-data-pwa` has a name unlike its path, and
 * `loyalty-program` has a slug without "-pwa".
 */
const InfoPage = () => import('./pages/InfoPage.vue')
const AkitPage = () => import('./AkitPage.vue')
const Atelier = () => import('./shops/Atelier.vue')
const ActionsPage = () => import('./promotions/PromotionsPage.vue')
const StockPage = () => import('./promotions/PromotionPage.vue')
/**
 * Needs a record of its own: otherwise "/error" would fit "/:prefix_url?" and open the home page
 * with the prefix "error".
 */
const ErrorPage = () => import('./Error.vue')
/**
 * One record serves every slug: "/i/rules" opens it with `route.params.slug` equal to "rules".
 */
const CmsHtmlPage = () => import('./CmsHtmlPage.vue')
/**
 * The pattern `:rest(.*)?` lets it answer "/lookbook", "/lookbook-summer" and "/lookbook/a/b"
 * alike, with the same props.
 */
const PageBuilderPage = () => import('./builder/PageBuilderPage.vue')
/**
 * Its `rootComponent`, "delivery", is also a key of `modules.lazyLoad` in the configuration, so
 * the two have to be renamed together.
 */
const DeliveryPage = () => import('./pages/DeliveryPage.vue')
const ContactPage = () => import('./pages/ContactPage.vue')
/**
 * The slug can't be derived from the path or the page: "/club" has the page "services/discount"
 * and the slug "club", while "/about" has the slug "about-pwa".
 */
const PageStatic = () => import('./pages/PageStatic.vue')
const OnePageColumn = () => import('./pages/OnePageColumn.vue')
/**
 * `useShopSearch` looks for "shops" in the route's name to decide whether the typed words count,
 * so renaming this route changes the search.
 */
const OurAddressesPage = () => import('./shops/OurAddressesPage.vue')
/**
 * The name "shop-card" doesn't contain "shops", which keeps typed words out of the search here.
 * `useShopCard` lowers the code in `:shop` before it compares, so either case will do.
 */
const ShopCardPage = () => import('./shops/ShopCardPage.vue')
const PWAInsall = () => import('./install/PWAInsall.vue')
const Feedback = () => import('./feedback/Feedback.vue')
const DeleteInstruction = () => import('./DeleteInstruction.vue')
const Home = () => import('./home/Home.vue')

/** The route of a page with information, which the editors write. */
const infoPage = <Page extends string>(page: Page, title: string) => ({
  name: page,
  path: `/:prefix_url?/${page}`,
  component: InfoPage,
  props: { page, title, slug: `${page}-pwa` },
})

/**
 * vue-router ranks paths by how specific they are, not by their place in the list: "/akit" reaches
 * its own record although "/:prefix_url?" fits it too. A single segment that no other route claims
 * ends at `home`, as a prefix. An alias opens the same record without a redirect, so
 * "/guarantee-pwa" stays in the address bar.
 */
export const contentRoutes = defineRoutes([
  { name: 'akit', path: '/akit', component: AkitPage },
  {
    name: 'atelier',
    path: '/:prefix_url?/services/atelier',
    component: Atelier,
    props: { page: 'services/atelier', title: 'Atelier', pageClass: 'page-full services-atelier' },
  },
  {
    name: 'actions',
    path: '/:prefix_url?/actions',
    component: ActionsPage,
  },
  {
    name: 'stock',
    path: '/:prefix_url?/catalog/all-actions/:url_key',
    component: StockPage,
  },
  { name: 'error', path: '/error', component: ErrorPage },
  { name: 'cms-page', path: '/i/:slug', component: CmsHtmlPage },
  {
    name: 'payment',
    path: '/:prefix_url?/payment',
    component: InfoPage,
    props: { page: 'payment-pwa', title: 'Payment ', slug: 'payment-pwa' },
  },
  {
    name: 'lookbook-limited-edition',
    path: '/lookbook:rest(.*)?',
    component: PageBuilderPage,
    props: { page: 'lookbook-limited-edition', title: 'lookbook-limited-edition' },
  },
  {
    name: 'dostavka-tovarov',
    path: '/:prefix_url?/dostavka-tovarov',
    component: DeliveryPage,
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
    component: InfoPage,
    props: { page: 'personal-data', title: 'Personal data processing policy', slug: 'personal-data-pwa' },
  },
  infoPage('sizes', 'Sizes table'),
  infoPage('tax-free', 'Service Tax Free'),
  {
    name: 'loyalty-program',
    path: '/:prefix_url?/loyalty-program',
    component: InfoPage,
    props: { page: 'loyalty-program', title: 'Loyalty program rules', slug: 'loyalty-program' },
  },
  {
    name: 'about-contacts',
    path: '/:prefix_url?/about/contacts',
    component: ContactPage,
    props: { page: 'page-content', title: 'Contacts', slug: 'about/contacts-pwa' },
  },
  {
    name: 'job-view',
    path: '/:prefix_url?/job/view',
    component: ContactPage,
    meta: { description: 'Работа в магазинах и офисе «Вельмора»: чем она хороша и как с нами связаться.' },
    props: { page: 'job-view', title: 'Job in Velmora' },
  },
  {
    name: 'about',
    path: '/:prefix_url?/about',
    component: PageStatic,
    props: { page: 'about', title: 'About us', pageClass: 'page-full', slug: 'about-pwa' },
  },
  {
    name: 'services-discount',
    path: '/:prefix_url?/club',
    component: PageStatic,
    props: { page: 'services/discount', title: 'Lumeris Club', pageClass: 'page-full services-club', slug: 'club' },
  },
  {
    name: 'services-cards',
    path: '/:prefix_url?/services/cards',
    component: PageStatic,
    props: { page: 'services/cards', title: 'Gift card', pageClass: 'page-full', slug: 'services/cards-pwa' },
  },
  {
    name: 'rassrochka-cards',
    path: '/:prefix_url?/rassrochka-cards',
    component: PageStatic,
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
    component: PageStatic,
    props: { page: 'services', title: '', pageClass: 'page-wide', showTitle: true, slug: 'services' },
  },
  {
    name: 'about-markirovka',
    path: '/:prefix_url?/about/markirovka',
    component: PageStatic,
    props: { page: 'about-markirovka', title: '', slug: 'about/markirovka-pwa' },
    alias: ['/about/markirovka-pwa'],
  },
  {
    name: 'services-halva',
    path: '/services/halva',
    component: PageStatic,
    props: { page: 'services-halva', title: '', pageClass: 'page-landing', slug: 'services/halva-pwa' },
  },
  {
    name: 'services-russki-standart',
    path: '/services/russki-standart-pwa',
    component: PageStatic,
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
    component: OnePageColumn,
    props: { page: 'cookies-policy', title: '' },
  },
  {
    name: 'reward-points',
    path: '/reward-points',
    component: OnePageColumn,
    props: { page: 'reward-points', title: '', showTitle: true },
  },
  { name: 'dcards', path: '/dcards', component: OnePageColumn, props: { page: 'dcards', showTitle: true } },
  {
    name: 'services-credit',
    path: '/:prefix_url?/services/credit',
    component: OnePageColumn,
    props: { page: 'services-credit', title: '' },
  },
  {
    name: 'guarantee',
    path: '/:prefix_url?/guarantee',
    component: OnePageColumn,
    props: { page: 'guarantee', title: '', showTitle: true },
    alias: ['/guarantee-pwa'],
  },
  {
    name: 'shops',
    path: '/:prefix_url?/shops',
    component: OurAddressesPage,
    meta: { description: 'Адреса, телефоны и часы работы магазинов «Вельмора», на карте и списком.' },
    props: { page: 'shops', title: 'Shops Velmora' },
  },
  {
    name: 'shop-card',
    path: '/:prefix_url?/shops/:shop',
    component: ShopCardPage,
    props: { page: 'shop-card', title: 'Shop Velmora' },
  },
  { name: 'pwainstall', path: '/install', component: PWAInsall, meta: { title: 'Установка PWA' } },
  { name: 'feedback', path: '/feedback/:caseId/:rating', component: Feedback, meta: { layout: 'empty' } },
  {
    name: 'delete-instruction',
    path: '/delete-instruction',
    component: DeleteInstruction,
    meta: { layout: 'empty' },
  },
  {
    name: 'home',
    path: '/:prefix_url?',
    component: Home,
    meta: { rootComponent: 'home' },
    alias: ['/pwa.html'],
  },
])
