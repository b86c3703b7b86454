/*
 * Brings the payment methods of a reply into one form. A method whose title is missing or empty
 * goes by its `name`, and an absent `payment_error` becomes an empty text.
 */
import type { PaymentMethod, ShippingInformationReply } from '../records/checkout'
import { listWith } from './listOf'
import { plainText, plainTextIfAny } from './plainText'
import { settler } from './settler'

/** How the chosen delivery can be paid. */
export const settleShippingReply = settler<ShippingInformationReply>({
  payment_methods: listWith(
    settler<PaymentMethod>({ title: (title, sent) => plainText(title || sent.name), description: plainTextIfAny }),
  ),
  payment_error: text => text ?? '',
})
