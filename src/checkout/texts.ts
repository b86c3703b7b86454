import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    paymentSuccess: 'Оплата прошла успешна.',
    paymentError: 'Произошла ошибка во время оплаты.',
  },
})

/** How the customer is told of the end of a payment. */
export const paymentMessageKeys = { success: 'paymentSuccess', error: 'paymentError' } as const
