import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    paymentSuccess: 'Оплата прошла успешна.',
    paymentError: 'Произошла ошибка во время оплаты.',
  },
})
