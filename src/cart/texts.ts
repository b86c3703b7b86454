/*
 * Registers the Russian cart texts as a side effect of being imported. Each text holds three
 * plural forms divided by bars, for counts such as 1, 2 and 5: "1 товар", "2 товара", "5 товаров".
 */
import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    product: '{count} товар | {count} товара | {count} товаров',
    available: 'доступен | доступно | доступно',
    unavailable: 'недоступен | недоступно | недоступно',
    rubles: 'рубль | рубля | рублей',
    // For texts that the storefront doesn't send:
    'cart-available-item-line':
      '{count} товар, доступен для заказа с одного склада | {count} товара, доступны для заказа с одного склада | {count} товаров, доступны для заказа с одного склада',
    'cart-ended-item-line':
      '{count} товар, не доступен для оформления курьерской доставкой | {count} товара, не доступны для оформления курьерской доставкой | {count} товаров, не доступны для оформления курьерской доставкой',
  },
})
