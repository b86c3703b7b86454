/*
 * Registers Russian plural forms for the words that count bonuses and products.
 */
import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    bonus: 'бонус | бонуса | бонусов',
    bonus_rub: 'бонусный рубль | бонусных рубля | бонусных рублей',
    product: '{count} товар | {count} товара | {count} товаров',
  },
})
