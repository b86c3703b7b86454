import type { CalculatedPriceByBonuses } from '@/data/records/product'
import type { Answers, Call } from '../answers'
import { sumOf } from '../cart/calculateTotals'

/** Bonus roubles that every member of the programme has. */
const balance = 1500
/** They pay at most a tenth of a price. */
const payable = (price: number) => Math.min(balance, Math.floor(price / 10))

export const bonuses: Answers = {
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
