import type { StatusedReviewItem } from '@/data/records/review'
import { findProduct } from '../assortment/products'
import { moscowTime } from '../moscowTime'
import type { Shop } from '../Shop'
import { ledgerOf } from './ledger'
import { standOf } from './life'
import { stateOf } from './stateOf'

/** A product that a customer has received and that the catalogue still has. */
export interface BoughtThing extends StatusedReviewItem {
  item_id: number
  /** The id of the size, or of the product if it was bought in a shop. */
  product_id: number
}

/** Online and in shops, the newest first; of two purchases of one product only the later. */
export function boughtThingsOf(shop: Shop, customerId: number): BoughtThing[] {
  const now = shop.now()
  const { orders, purchases } = ledgerOf(shop)
  const online = orders
    .filter(order => order.customerId === customerId && standOf(order, now).status === 'complete')
    .flatMap(order => {
      const { lineLabels } = stateOf(shop, order)
      return order.lines.map((line, index) => ({
        at: order.placedAt,
        item_id: line.item_id,
        product_id: line.product_id,
        product_size: line.size ?? '',
        row_total: line.row_total_with_discount,
        order_increment_id: order.number,
        order_item_status_label: lineLabels[index],
      }))
    })
  const inShops = purchases
    .filter(purchase => purchase.customerId === customerId)
    .flatMap(({ id, at, lines }) =>
      lines.flatMap(({ productId, size, price }, index) => ({
        at,
        item_id: 100 * id + index,
        product_id: productId ?? 0,
        product_size: size,
        row_total: price,
        order_increment_id: String(id),
        order_item_status_label: 'Куплено в магазине',
      })),
    )
  const seen = new Set<number>()
  return [...online, ...inShops]
    .sort((a, b) => b.at - a.at)
    .flatMap(({ at, ...thing }) => {
      const record = findProduct(thing.product_id)?.record
      if (!record || seen.has(record.id)) return []
      seen.add(record.id)
      return {
        ...thing,
        product_name: record.name,
        product_idfmc: record.product_idfmc,
        product_url_key: record.url_key,
        product_image: record.image ?? '',
        order_date: moscowTime(at),
        order_item_status: 'complete',
      }
    })
}
