import type { CalculatedPriceByBonuses } from '@/data/records/product'
import type { Answers, Call } from '../answers'

/** Bonus roubles that every member of the programme has. */
const balance = 1500

export const bonuses: Answers = {
  /** Five percent come back. The price arrives in kopecks. */
  'POST /api/ext/bx-bonuses/product': ({ body }: Call<{ productInfo: { price: string } }>) => ({
    Amount: Math.floor(Number(body.productInfo.price) / 2000),
  }),

  /** Bonuses pay at most a tenth of a price. */
  'POST /api/ext/bx-bonuses/get-pay-calc-by-product': ({
    body,
  }: Call<{ idmfc: string; price: number }>): CalculatedPriceByBonuses => {
    const price = Number(body.price)
    const amount = Math.min(balance, Math.floor(price / 10))
    return { idmfc: body.idmfc, price, amount, price_after_bonuses: price - amount }
  },
}
