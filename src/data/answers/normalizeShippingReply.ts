/*
 * Gives a checkout its payment methods as a list whatever form they came in, each titled by its
 * `title` or else its `name`.
 */
import type { PaymentMethod, ShippingInformationReply } from '../records/checkout'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { plainText, plainTextIfAny } from './plainText'

/** How the chosen delivery can be paid. */
export const normalizeShippingReply = normalizer<ShippingInformationReply>({
  payment_methods: listWith(
    normalizer<PaymentMethod>({ title: (title, sent) => plainText(title || sent.name), description: plainTextIfAny }),
  ),
  // Always a text, so readers can test or show it without asking for `null`.
  payment_error: text => text ?? '',
})
