/*
 * Adds the Russian plural forms for a number of shipments.
 */
import '@/cart/texts'
import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    shipping_count: '{count} отправление | {count} отправления | {count} отправлений',
  },
})
