export interface DateTimeFormProps {
  /** On which the courier can come. */
  deliveryDays?: { date: string; intervals: string[] }[]
  /** In one line. */
  courierAddress?: string
  /** The shipment's quote. */
  cartId?: number
}
