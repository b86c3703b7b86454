import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    product: '{count} товар | {count} товара | {count} товаров',
    trackNumberCopied: 'Трек номер заказа скопирован',
    // How an order is paid, where the storefront says no more.
    rbs: 'Онлайн-оплата картой',
    cashondelivery: 'Оплата наличными',
  },
})
