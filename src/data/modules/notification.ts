import { isServer } from '@/core/application'
import { isCartGone } from '../clients/isCartGone'
import { isSessionOver } from '../clients/isSessionOver'
import { lateAnswerText } from '../clients/lateAnswerText'
import { logToElk } from '../log/logToElk'
import type { Store } from '../store'

/** A short notice to the customer: the outcome of what they did. */
export interface NotificationRecord {
  type: 'success' | 'error' | 'warning' | 'info'
  /** The same text twice in a row is shown once. */
  message: string
  /** Where it comes from, for the log: "Корзина :: Удаление товара". */
  context?: string
  action1?: NotificationAction
  action2?: NotificationAction
  /** It stays until it is closed. */
  hasNoTimeout?: boolean
  /** Milliseconds; 5000 by default. */
  timeToLive?: number
}

export interface NotificationAction {
  label: string
  /** Any action also closes the notice. */
  action?: 'close' | (() => unknown)
  /** The page that it opens. Once that is open, the notice goes. */
  page?: string
}

interface NotificationState {
  /** The newest last. */
  notifications: NotificationRecord[]
}

export const notification = {
  state: (): NotificationState => ({ notifications: [] }),
  getters: {
    notifications: (state: NotificationState) => state.notifications,
  },
  mutations: {
    add(state: NotificationState, record: NotificationRecord) {
      state.notifications.push(record)
    },
    remove(state: NotificationState, index: number) {
      state.notifications.splice(index, 1)
    },
  },
  actions: {
    spawnNotification({ state, commit }: Store, record: NotificationRecord) {
      const { notifications } = state.notification
      const { message, context, hasNoTimeout, timeToLive } = record
      const isKnown = isSessionOver(message) || isCartGone(message)
      if (notifications.at(-1)?.message === message || message.includes(lateAnswerText) || isKnown) return

      const shown = { ...record } // a notice of its own, also when the caller shows one record again
      commit('notification/add', shown)
      // A notice made on the server stays until the customer closes it.
      if (!hasNoTimeout && !isServer) {
        setTimeout(() => {
          const index = notifications.indexOf(shown)
          if (index >= 0) commit('notification/remove', index)
        }, timeToLive || 5000)
      }
      logToElk({ type: 'info', tags: ['showNotificationsForUser', ...(context ? [context] : [])], message })
    },
    /** Without an index, the newest goes. */
    removeNotification({ state, commit }: Store, index?: number) {
      const { length } = state.notification.notifications
      if (length) commit('notification/remove', index ?? length - 1)
    },
  },
}

declare module '@/data/store' {
  interface Modules {
    notification: typeof notification
  }
}
