/*
 * Links the page names that routes give to functions that import the pages. A page's code loads
 * only when its function is called.
 */
import type { Component } from 'vue'

/**
 * An import gives a module with the component as its `default`; a loader may also give the
 * component itself.
 */
type AccountPage = () => Promise<Component | { default: Component }>

/**
 * The account's pages, by the name that their routes give. Each begins with an `AccountTitle`, whose `open-menu` it
 * passes on.
 */
export const accountPages = {
  MyLoyaltyProgram: () => import('../loyalty/MyLoyaltyProgram.vue'),
  MyOrder: () => import('../orders/SingleOrder.vue'),
  MyOrders: () => import('../orders/MyOrders.vue'),
  MyProfile: () => import('../profile/MyProfile.vue'),
  MyPromocodes: () => import('../promocodes/MyPromocodes.vue'),
  MyRequisites: () => import('../requisites/MyRequisites.vue'),
  MyReturns: () => import('../returns/MyReturns.vue'),
  MyReviews: () => import('../reviews/MyReviews.vue'),
  MyShippingDetails: () => import('@/delivery/address/MyShippingDetails.vue'),
  PushNotificationsPage: () => import('../notifications/PushNotificationsPage.vue'),
  RequestReturn: () => import('../returns/RequestReturnPage.vue'),
  RequestStatus: () => import('../returns/RequestStatus.vue'),
} satisfies Record<string, AccountPage>

/**
 * `satisfies` checks the entries without widening their keys, so this type is the exact set of
 * names and follows the object.
 */
export type AccountPageName = keyof typeof accountPages
