import type { Getters } from '@/data/store'

/** Names what is missing first; its block has this element id. */
export interface CheckoutError {
  block: 'details' | 'recipient' | 'shipping' | 'date' | 'email-agreement' | 'payment'
  text: string
}

/** The first thing that keeps the order from being placed, in the order in which the page is filled in. */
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
