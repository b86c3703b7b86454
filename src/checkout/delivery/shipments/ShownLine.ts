import type { CartItemData } from '@/data/records/cart'

/** A product of a shipment: a line of a cart, or of an order, which has fewer fields. */
export type ShownLine = Pick<CartItemData, 'item_id' | 'product_id' | 'name' | 'qty' | 'idmfc' | 'row_correct_total'> &
  Omit<Partial<CartItemData>, 'available_stocks'> & { available_stocks: { frontend_title: string }[] }
