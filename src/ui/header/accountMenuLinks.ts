/**
 * Holds the entries of the account's menus as plain data. Two lists lead to the same eight pages,
 * but in an order and under titles of their own, and both end with the same two entries for
 * signing out. A page can have a different `testId` in each list: the orders are "myOrders" in one
 * and "orders" in the other. A new page therefore has to be added to both lists to show up
 * everywhere.
 */
export interface AccountMenuLink {
  title: string
  link: string
  /**
   * Only a name: nothing here calls the method, so whatever shows the menu has to act on it.
   */
  nativeMethod?: 'logout' | 'showLogoutAllModal'
  /** Names the entry in tests. */
  testId: string
}

/**
 * Both lists spread this array, which copies the references and not the objects: a change to an
 * entry shows in both menus.
 */
const signOut: AccountMenuLink[] = [
  { title: 'Выйти', link: '/', nativeMethod: 'logout', testId: 'logout' },
  { title: 'Выйти со всех устройств', link: '/', nativeMethod: 'showLogoutAllModal', testId: 'logoutAll' },
]

/** In the header, in the side menu and beside the account's pages. */
export const accountMenuLinks: AccountMenuLink[] = [
  { title: 'Мои данные', link: '/customer/account', testId: 'myData' },
  { title: 'Мои заказы', link: '/customer/order-history', testId: 'myOrders' },
  { title: 'Мои адреса', link: '/customer/address', testId: 'myAddresses' },
  { title: 'Мои отзывы', link: '/customer/reviews', testId: 'myReviews' },
  { title: 'Мои промокоды', link: '/customer/promocodes', testId: 'myPromocodes' },
  { title: 'Возврат товаров', link: '/customer/returns', testId: 'returnOfGoods' },
  { title: 'Программа лояльности', link: '/customer/loyalty', testId: 'loyaltyProgram' },
  { title: 'Уведомления', link: '/customer/push-notifications', testId: 'notifications' },
  ...signOut,
]

/** The account's menu on phones, a page of its own. */
export const accountPageMenuLinks: AccountMenuLink[] = [
  { title: 'Данные профиля', link: '/customer/account', testId: 'profileData' },
  { title: 'Заказы', link: '/customer/order-history', testId: 'orders' },
  { title: 'Возврат товара', link: '/customer/returns', testId: 'returnOfGood' },
  { title: 'Программа лояльности', link: '/customer/loyalty', testId: 'loyaltyProgram' },
  { title: 'Промокоды', link: '/customer/promocodes', testId: 'promocodes' },
  { title: 'Уведомления', link: '/customer/push-notifications', testId: 'notifications' },
  { title: 'Отзывы', link: '/customer/reviews', testId: 'reviews' },
  { title: 'Адреса для доставки', link: '/customer/address', testId: 'addressesForDelivery' },
  ...signOut,
]
