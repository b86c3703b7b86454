import { getStore } from '@/core/application'
import { i18n } from '@/core/i18n'
import type { NotificationRecord } from './modules/notification'

/**
 * Tells the customer how something went. `context` says in the log where: "Корзина :: Удаление товара". The notice has
 * an "OK" that closes it; `more` can give it another button, or more time.
 */
export const notify = (
  type: NotificationRecord['type'],
  message: string,
  context: string,
  more: Partial<NotificationRecord> = {},
) =>
  getStore().dispatch('notification/spawnNotification', {
    type,
    message,
    context,
    action1: { label: i18n.t('OK'), action: 'close' },
    ...more,
  })
