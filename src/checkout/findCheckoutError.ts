import type { Getters } from '@/data/store'

/** The first thing that is missing. `block` is the id of its element on the page. */
export interface CheckoutError {
  block: 'details' | 'recipient' | 'shipping' | 'date' | 'email-agreement' | 'payment'
  text: string
}

/** Finds the first thing that prevents the order, from the top of the page down. */
export function findCheckoutError(getters: Getters): CheckoutError | undefined {
  const hasDetails =
    getters['vl-checkout/isCorrectPhone'] &&
    getters['vl-checkout/isCorrectFirstName'] &&
    getters['vl-checkout/isCorrectLastName']
  const checks: [boolean, CheckoutError['block'], string][] = [
    [hasDetails, 'details', 'Введены некорректные данные'],
    [getters['vl-checkout/isCorrectShipping'], 'shipping', 'Не выбран способ доставки'],
    [getters['vl-checkout/isSelectedShippingDate'], 'date', 'Не выбрана дата и время доставки'],
    [!getters['vl-checkout/isRecipientMissing'], 'recipient', 'Введены некорректные данные'],
    [getters['vl-checkout/isEmailAgreement'], 'email-agreement', 'Не выбрана почта для получения чека'],
    [getters['vl-checkout/isCorrectPayment'], 'payment', 'Не выбран способ оплаты'],
  ]
  const failed = checks.find(([isCorrect]) => !isCorrect)
  return failed && { block: failed[1], text: failed[2] }
}
