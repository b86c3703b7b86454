import { randomUUID } from 'node:crypto'
import type { ApplyBonusInfo } from '@/data/modules/bonuses'
import type { CalculatedPriceByBonuses } from '@/data/records/product'
import { type Answers, type Call, Refusal } from '../answers'
import { priceOfAll, sumOf } from '../cart/calculateTotals'
import { priceQuote, quoteOf } from '../checkout/quotes'
import { getCodes, purposes, sendCode, useCode } from '../customers/codes'
import { customerOf } from '../customers/customerOf'
import { phoneOf } from '../customers/customers'

/** Bonus roubles that every member of the programme has. */
const balance = 1500
/** They pay at most a tenth of a price. */
const payable = (price: number) => Math.min(balance, Math.floor(price / 10))

/** Whose token it is that stands in for a code. */
const newSpendingTokens = () => new Map<string, number>()

/** Takes a token, or a code: then the customer gets a token. Without either, a code goes out. */
function allowSpending(call: Call, confirmation: string | null, isResend: boolean) {
  const { shop } = call
  const customer = customerOf(call)
  const tokens = shop.keep(newSpendingTokens)
  if (confirmation && tokens.get(confirmation) === customer.id) return confirmation

  const phone = phoneOf(customer)
  if (!confirmation || isResend) {
    sendCode(shop, phone, purposes.bonuses)
    return ''
  }
  const sent = getCodes(shop).find(code => code.phone === phone && code.purpose === purposes.bonuses)
  useCode(shop, purposes.bonuses, { token: sent?.token ?? '', phone, code: confirmation })
  const token = randomUUID()
  tokens.set(token, customer.id)
  return token
}

export const bonuses: Answers = {
  'GET /api/ext/bx-bonuses/user-bonuses': () => ({
    amount: balance,
    balance_by_type: [{ type_text: 'cashback', amount: balance, expiration_date: '' }],
  }),

  'POST /api/ext/bx-bonuses/apply': (
    call: Call<{ cartId: number; bonuses: number; confirmationCode: string | null }>,
  ): Partial<ApplyBonusInfo> => {
    const { cartId, bonuses, confirmationCode } = call.body
    const quote = quoteOf(call, cartId)
    const amount = Math.floor(Number(bonuses))
    if (!(amount > 0 && amount <= payable(priceOfAll(priceQuote(call, quote))))) {
      throw new Refusal('Столько бонусов списать нельзя')
    }
    const token = allowSpending(call, confirmationCode, call.headers['x-notify-type'] === 'sms')
    if (!token) return { amount: 0, is_need_confirmation: true, quote_id: quote.id, result: false }
    quote.bonuses = amount
    return { amount, is_need_confirmation: false, quote_id: quote.id, result: true, token }
  },
  'POST /api/ext/bx-bonuses/remove': (call: Call<{ quoteId: number }>) => {
    quoteOf(call, call.body.quoteId).bonuses = 0
    return true
  },

  /** Five percent come back. The price arrives in kopecks. */
  'POST /api/ext/bx-bonuses/product': ({ body }: Call<{ productInfo: { price: string } }>) => ({
    Amount: Math.floor(Number(body.productInfo.price) / 2000),
  }),

  'POST /api/ext/bx-bonuses/cart': ({
    body: { quoteList, items },
  }: Call<{ quoteList: number[]; items: { price: number }[] }>) =>
    quoteList.map(quote_id => ({ quote_id, amount: Math.floor(sumOf(items.map(({ price }) => price)) / 20) })),

  'POST /api/ext/bx-bonuses/get-pay-calc-by-cart': ({ body }: Call<{ items: { price: number }[] }>) => ({
    max_available_amount: payable(sumOf(body.items.map(({ price }) => price))),
  }),

  'POST /api/ext/bx-bonuses/get-pay-calc-by-product': ({
    body,
  }: Call<{ idmfc: string; price: number }>): CalculatedPriceByBonuses => {
    const price = Number(body.price)
    const amount = payable(price)
    return { idmfc: body.idmfc, price, amount, price_after_bonuses: price - amount }
  },
}
