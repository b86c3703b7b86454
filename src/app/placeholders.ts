import type { Component } from 'vue'

/** Screens still to be built. A screen that is there leaves this list. */
export type PlaceholderName =
  | 'ActionsPage'
  | 'AkitPage'
  | 'Atelier'
  | 'Brand'
  | 'Brands'
  | 'Cart'
  | 'Catalog'
  | 'Category'
  | 'Checkout'
  | 'CmsHtmlPage'
  | 'ConfirmEmail'
  | 'ContactPage'
  | 'DeleteInstruction'
  | 'DynamicCmsPage'
  | 'Error'
  | 'Feedback'
  | 'Home'
  | 'InfoPage'
  | 'LoginPage'
  | 'MobileMenu'
  | 'MyAccount'
  | 'OnePageColumn'
  | 'OrdersPaymentList'
  | 'OurAddressesPage'
  | 'PWAInsall'
  | 'PageBuilderPage'
  | 'PageStatic'
  | 'ProductPage'
  | 'Search'
  | 'ShopCardPage'
  | 'StockPage'
  | 'ThankYouPage'
  | 'Wishlist'

/** Places in the root component and the layouts that are still empty: `<EmptyPlace name="MainFooter" />` marks each. */
export type EmptyPlaceName =
  | 'ApprovePushModal'
  | 'AsyncSidebar'
  | 'BarCodeScreen'
  | 'ConfirmEmailModal'
  | 'CookieNotification'
  | 'Copyright'
  | 'GeoIpModal'
  | 'MainFooter'
  | 'MainHeader'
  | 'MinimalHeader'
  | 'MobileSidebarMenu'
  | 'OfflineBadge'
  | 'SubscribeModal'
  | 'Version'

/** Stands in for a screen: a page that shows the route's title. The home page has something to see. */
export const placeholder = (name: PlaceholderName) => async (): Promise<Component> => {
  if (name === 'Home') return (await import('./HomePlaceholder.vue')).default
  const { placeholderPage } = await import('./placeholderPage')
  return placeholderPage(name)
}
