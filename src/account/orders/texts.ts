import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    product: '{count} товар | {count} товара | {count} товаров',
    trackNumberCopied: 'Трек номер заказа скопирован',
    // How an order is paid, if the storefront sends no text for it.
    rbs: 'Онлайн-оплата картой',
    cashondelivery: 'Оплата наличными',
  },
})
