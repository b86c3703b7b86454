import type { DeliveryMethodInfo, DeliveryPriceRow } from '@/data/records/delivery'

export interface PriceBand extends DeliveryPriceRow {
  /** The price if the order is paid online; `delivery_price` is the one for payment on receipt. */
  prepayment: string
}

const bandOf = ({ cart_total_amount_from: from, cart_total_amount_to: to }: DeliveryPriceRow) => `${from}-${to ?? ''}`

/** Puts both prices for the same sum into one row. Without any price, the row is left out. */
export function deliveryPrices(rows: (DeliveryPriceRow | null)[]): PriceBand[] {
  const all = rows.filter(row => !!row)
  const isOnReceipt = ({ payment_type }: DeliveryPriceRow) => payment_type === 'payment_on_delivery'
  const online = new Map(all.filter(row => !isOnReceipt(row)).map(row => [bandOf(row), row.delivery_price]))
  return all.filter(isOnReceipt).flatMap(row => {
    const prepayment = online.get(bandOf(row))
    return prepayment === undefined ? [] : [{ ...row, prepayment }]
  })
}

export function deliveryPrice(price: string) {
  if (price === '0') return 'бесплатно'
  return price === '-1' ? 'Нет доставки' : `${price} руб.`
}

export const priceRangeHeader = (from: number, to?: number | '' | null) =>
  to ? `от ${from} до ${to} руб.` : `от ${from} руб.`

type Days = Pick<DeliveryMethodInfo, 'min_delivery_date' | 'max_delivery_date'>

export function deliveryTime({ min_delivery_date: min, max_delivery_date: max }: Days) {
  if (!max) return 'Нет точных данных'
  if (!min || min === max) return `до ${max} ${max === 1 ? 'дня' : 'дней'}`
  return `от ${min} до ${max} дней`
}

/** The ways to pay for an order; empty if it can't be delivered. */
export function paymentText(rows: DeliveryPriceRow[]) {
  if (!rows.length) return 'Нет данных'
  const isPossible = (type: DeliveryPriceRow['payment_type']) =>
    rows.some(({ payment_type, delivery_price }) => payment_type === type && delivery_price !== '-1')
  const [online, onReceipt] = [isPossible('prepayment'), isPossible('payment_on_delivery')]
  if (online && onReceipt) return 'Оплата при получении и предоплата'
  if (online) return 'Предоплата'
  return onReceipt ? 'Оплата при получении' : ''
}
