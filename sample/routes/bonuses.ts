/*
 * Answers questions about a customer's bonuses and lets them be spent on a quote. The same limit,
 * taken from the balance and the price, holds for offers on product and cart pages and for the
 * actual spending. Spending also needs a confirmation: a code is sent to the customer's phone and
 * exchanged for a token, which is kept in the shop's state for later requests.
 */
import { randomUUID } from 'node:crypto'
import type { ApplyBonusInfo } from '@/data/modules/bonuses/bonuses'
import type { CalculatedPriceByBonuses } from '@/data/records/product'
import { type Answers, type Call, Refusal } from '../answers'
import { priceOfAll, sumOf } from '../cart/calculateTotals'
import { withBonuses } from '../cart/coupons'
import { priceQuote, quoteOf } from '../checkout/quotes'
import { getCodes, purposes, sendCode, useCode } from '../customers/codes'
import { customerOf } from '../customers/customerOf'
import { phoneOf } from '../customers/customers'
import { bonusAccountOf, earnedBy } from '../orders/bonusAccount'
import { toBonusHistory, toBonusInfo } from '../orders/toBonusHistory'

const accountOf = (call: Call) => bonusAccountOf(call.shop, customerOf(call).id)

/** Bonuses pay at most a tenth of a price. */
const payable = (call: Call, price: number) => Math.min(accountOf(call).balance, Math.floor(price / 10))

/** By the token that the customer sends in place of a code. */
const newSpendingTokens = () => new Map<string, { customerId: number; until: number }>()

/** Gives a token that allows spending. `confirmation` is such a token or a code; without it, a code is sent first. */
function allowSpending(call: Call, confirmation: string | null, isResend: boolean) {
  const { shop } = call
  const customer = customerOf(call)
  const tokens = shop.keep(newSpendingTokens)
  const allowed = tokens.get(confirmation ?? '')
  // A token counts only for the customer who got it and until its time is up. It is handed back as
  // it is, without more time, and even a request to resend sends no code then.
  if (confirmation && allowed?.customerId === customer.id && shop.now() < allowed.until) return confirmation

  const phone = phoneOf(customer)
  // The empty result tells the caller that the customer still has to enter a code.
  if (!confirmation || isResend) {
    sendCode(shop, phone, purposes.bonuses)
    return ''
  }
  const sent = getCodes(shop).find(code => code.phone === phone && code.purpose === purposes.bonuses)
  // Comes before the token is made: if useCode throws, no token exists and nothing can be spent.
  useCode(shop, purposes.bonuses, { token: sent?.token ?? '', phone, code: confirmation })
  const token = randomUUID()
  // Valid for 30 minutes by the shop's clock.
  tokens.set(token, { customerId: customer.id, until: shop.now() + 30 * 60_000 })
  return token
}

export const bonuses: Answers = {
  'GET /api/ext/bx-bonuses/user-bonuses': call => toBonusInfo(accountOf(call)),
  'GET /api/ext/bx-bonuses/user-bonus-details': call => toBonusHistory(accountOf(call), call.shop.now()),

  'POST /api/ext/bx-bonuses/apply': (
    call: Call<{ cartId: number; bonuses: number; confirmationCode: string | null }>,
  ): Partial<ApplyBonusInfo> => {
    // Takes up to three kinds of request. The first has no confirmation and is answered with
    // is_need_confirmation, the next brings the code and gets a token, and later ones bring that
    // token and need no new code.
    const { cartId, bonuses, confirmationCode } = call.body
    const quote = quoteOf(call, cartId)
    const amount = Math.floor(Number(bonuses))
    // Written as a negation so that NaN, from a value that isn't a number, is refused too. For a
    // price of 4990 the limit is 499 bonuses, or 300 if the balance is 300. The check precedes the
    // confirmation, so no code is sent for an amount that can't be spent.
    if (!(amount > 0 && amount <= payable(call, priceOfAll(priceQuote(call, quote))))) {
      throw new Refusal('Столько бонусов списать нельзя')
    }
    const token = allowSpending(call, confirmationCode, call.headers['x-notify-type'] === 'sms')
    if (!token) return { amount: 0, is_need_confirmation: true, quote_id: quote.id, result: false }
    // Set only once the spending is confirmed. Until then the quote keeps the bonuses it had.
    quote.bonuses = amount
    return { amount, is_need_confirmation: false, quote_id: quote.id, result: true, token }
  },
  'POST /api/ext/bx-bonuses/remove': (call: Call<{ quoteId: number }>) => {
    quoteOf(call, call.body.quoteId).bonuses = 0
    return true
  },

  /** The price arrives in kopecks. */
  'POST /api/ext/bx-bonuses/product': ({ body }: Call<{ productInfo: { price: string } }>) => ({
    Amount: earnedBy(Number(body.productInfo.price) / 100),
  }),

  /** What is paid with bonuses earns none. */
  'POST /api/ext/bx-bonuses/cart': (call: Call<{ quoteList: number[] }>) =>
    call.body.quoteList.map(quote_id => {
      const quote = quoteOf(call, quote_id)
      // The quote's bonuses are taken off its lines first, and each line then earns by what is
      // left of its price.
      const lines = withBonuses(priceQuote(call, quote), quote.bonuses)
      return { quote_id, amount: sumOf(lines.map(line => earnedBy(line.row_total_with_discount))) }
    }),

  'POST /api/ext/bx-bonuses/get-pay-calc-by-cart': (call: Call<{ items: { price: number }[] }>) => ({
    max_available_amount: payable(call, sumOf(call.body.items.map(({ price }) => price))),
  }),

  'POST /api/ext/bx-bonuses/get-pay-calc-by-product': (
    call: Call<{ idmfc: string; price: number }>,
  ): CalculatedPriceByBonuses => {
    const { idmfc } = call.body
    const price = Number(call.body.price)
    // With a price of 2590 and a balance of 1000 this is 259, which leaves 2331 to pay.
    const amount = payable(call, price)
    return { idmfc, price, amount, price_after_bonuses: price - amount }
  },
}
