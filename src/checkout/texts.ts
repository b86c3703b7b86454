import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    /** After the state of an order has changed. */
    paymentSuccess: 'Оплата прошла успешно.',
    /** After the bank has reported the payment. */
    paymentResultSuccess: 'Оплата прошла успешна.',
    paymentError: 'Произошла ошибка во время оплаты.',
  },
})
