import type { Component } from 'vue'
import { getStore } from '@/core/application'
import type { LazyModuleKey } from '@/data/lazyModules'

type AccountPage = () => Promise<{ default: Component }>

/** Loads a page together with the store's module that only this page needs. */
const withModule =
  (module: LazyModuleKey, load: AccountPage): AccountPage =>
  async () => {
    const [page] = await Promise.all([load(), getStore().need(module)])
    return page
  }

/**
 * The account's pages, by the names that the routes give. Each begins with an `AccountTitle`, and passes on its
 * `open-menu`. Their links are in `ui/header/accountMenuLinks.ts`.
 */
export const accountPages = {
  MyLoyaltyProgram: withModule('bonuses', () => import('../loyalty/MyLoyaltyProgram.vue')),
  MyOrder: () => import('../orders/SingleOrder.vue'),
  MyOrders: () => import('../orders/MyOrders.vue'),
  MyProfile: () => import('../profile/MyProfile.vue'),
  MyPromocodes: () => import('../promocodes/MyPromocodes.vue'),
  MyRequisites: () => import('../requisites/MyRequisites.vue'),
  MyReturns: withModule('returns', () => import('../returns/MyReturns.vue')),
  MyReviews: withModule('reviews', () => import('../reviews/MyReviews.vue')),
  MyShippingDetails: () => import('../addresses/MyShippingDetails.vue'),
  PushNotificationsPage: () => import('../notifications/PushNotificationsPage.vue'),
  RequestReturn: withModule('returns', () => import('../returns/RequestReturnPage.vue')),
  RequestStatus: withModule('returns', () => import('../returns/RequestStatus.vue')),
} satisfies Record<string, AccountPage>

export type AccountPageName = keyof typeof accountPages
