/*
 * Maps the names of screens to functions that import them on demand, so listing a screen here
 * loads nothing yet. `placeholder` makes a function of the same kind, which builds its page from a
 * title once it is called. `satisfies` checks each entry against `Screen` but keeps the exact
 * keys, so a misspelt name fails to compile where it is used.
 */
import type { Component } from 'vue'

/**
 * A loader, not a component: the router calls it when the screen is first needed.
 */
type Screen = () => Promise<Component>

/** Stands in for a screen that is still to be built: a page that shows the title of its route, or this one. */
const placeholder =
  (title = 'Информация'): Screen =>
  async () =>
    (await import('./placeholderPage')).placeholderPage(title)

/** Where each screen lies; `routes.ts` gives it its addresses. */
export const screens = {
  // The paths are written out as literals because the bundler reads them to split the screens into
  // separate files. Key and file may differ: `ActionsPage` is the list in `PromotionsPage.vue`,
  // `StockPage` the single `PromotionPage.vue`.
  ActionsPage: () => import('@/content/promotions/PromotionsPage.vue'),
  AkitPage: () => import('@/content/AkitPage.vue'),
  Atelier: () => import('@/content/shops/Atelier.vue'),
  Brand: () => import('@/catalog/Brand.vue'),
  Brands: () => import('@/catalog/Brands.vue'),
  Cart: () => import('@/cart/Cart.vue'),
  Catalog: () => import('@/catalog/menu/Catalog.vue'),
  Category: () => import('@/catalog/Category.vue'),
  Checkout: () => import('@/checkout/Checkout.vue'),
  CmsHtmlPage: () => import('@/content/CmsHtmlPage.vue'),
  ConfirmEmail: () => import('@/account/profile/ConfirmEmail.vue'),
  ContactPage: () => import('@/content/pages/ContactPage.vue'),
  DeliveryPage: () => import('@/content/pages/DeliveryPage.vue'),
  DeleteInstruction: () => import('@/content/DeleteInstruction.vue'),
  // `routes.ts` imports this file by its own path as well, so moving it means changing both
  // places. The same holds for `PageNotFound`.
  DynamicCmsPage: () => import('@/content/pages/DynamicCmsPage.vue'),
  Error: () => import('@/content/Error.vue'),
  Feedback: () => import('@/content/feedback/Feedback.vue'),
  Home: () => import('@/content/home/Home.vue'),
  InfoPage: () => import('@/content/pages/InfoPage.vue'),
  LoginPage: () => import('@/account/signIn/LoginPage.vue'),
  MobileMenu: () => import('@/account/frame/MobileMenu.vue'),
  MyAccount: () => import('@/account/frame/MyAccount.vue'),
  OnePageColumn: () => import('@/content/pages/OnePageColumn.vue'),
  OrdersPaymentList: () => import('@/checkout/orders/OrdersPaymentList.vue'),
  OurAddressesPage: () => import('@/content/shops/OurAddressesPage.vue'),
  PWAInsall: placeholder(),
  PageBuilderPage: () => import('@/content/builder/PageBuilderPage.vue'),
  PageStatic: () => import('@/content/pages/PageStatic.vue'),
  ProductPage: () => import('@/product/ProductPage.vue'),
  Search: () => import('@/catalog/Search.vue'),
  ShopCardPage: () => import('@/content/shops/ShopCardPage.vue'),
  StockPage: () => import('@/content/promotions/PromotionPage.vue'),
  ThankYouPage: () => import('@/checkout/ThankYouPage.vue'),
  // The wishlist's screen lies in the cart's directory, though its routes come from
  // `@/wishlist/routes`.
  Wishlist: () => import('@/cart/wishlist/Wishlist.vue'),
  PageNotFound: () => import('./frame/PageNotFound.vue'),
} satisfies Record<string, Screen>
