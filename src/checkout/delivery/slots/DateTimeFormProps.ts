export interface DateTimeFormProps {
  /** The days on which the courier can come. */
  deliveryDays?: { date: string; intervals: string[] }[]
  /** The address in one line. */
  courierAddress?: string
  /** The quote of the shipment. */
  cartId?: number
}
