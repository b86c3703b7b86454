import { setterOf } from '../setterOf'

export interface PushNotification {
  id: number
  /** Empty when nothing is left to read. */
  body: string
  title?: string
  sent_at?: string
  campaign_image?: string
  /** Path of the page that it leads to. */
  click_action?: string
  coupon_code?: string
}

/** A page of all messages that the customer got. */
export interface PushNotificationList {
  notifications: PushNotification[]
  total: number
  /** The first is 0. */
  lastPageNumber: number
}

interface PushNotificationsState extends PushNotificationList {
  /** The newest message that the customer hasn't closed. */
  lastNotification: PushNotification
  isLoadingLastNotification: boolean
}

export const noNotification = (): PushNotification => ({ id: 0, body: '' })
export const noNotifications = (): PushNotificationList => ({ notifications: [], total: 0, lastPageNumber: 0 })

const set = setterOf<PushNotificationsState>()

/** The messages that the shop has sent to the customer's phone. */
export const pushNotifications = {
  state: (): PushNotificationsState => ({
    ...noNotifications(),
    lastNotification: noNotification(),
    isLoadingLastNotification: false,
  }),
  getters: {
    notifications: (state: PushNotificationsState) => state.notifications,
    lastNotification: (state: PushNotificationsState) => state.lastNotification,
  },
  mutations: {
    SET_LIST_PUSH_NOTIFICATIONS(
      state: PushNotificationsState,
      { notifications, total, lastPageNumber }: PushNotificationList,
    ) {
      Object.assign(state, { notifications, total, lastPageNumber })
    },
    SET_ACTIVE_PUSH_NOTIFICATION: set('lastNotification'),
    SET_LOADING_LAST_PUSH_NOTIFICATION: set('isLoadingLastNotification'),
  },
  actions: () => import('./push-notifications.actions'),
}

declare module '@/data/store' {
  interface Modules {
    'push-notifications': typeof pushNotifications
  }
}
