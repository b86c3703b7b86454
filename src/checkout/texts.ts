import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    /** An order's status has changed. */
    paymentSuccess: 'Оплата прошла успешно.',
    /** The bank has said so. */
    paymentResultSuccess: 'Оплата прошла успешна.',
    paymentError: 'Произошла ошибка во время оплаты.',
  },
})
