/*
 * Works out for one shipment which way of delivery applies, on which days it can come and what
 * text says so. The values build on one another: the method is found first, its days follow from
 * it, and these decide how the date is worded. The shipment comes as a function, so that reading
 * it inside the computed values keeps them up to date.
 */
import { computed } from 'vue'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { isPickup } from '@/data/modules/vl-checkout/checkoutRules'
import type { ChildEstimate, ChildQuote } from '@/data/records/checkout'
import { useStore } from '@/data/store'
import { dayTitle } from '../slots/dayTitle'
import { formatDeliveryDateRange } from '../slots/formatDeliveryDateRange'

/** A cart that isn't split is one shipment, without a price of its own. */
export type Shipment = Pick<ChildQuote, 'quote_id' | 'items'> & Partial<ChildQuote>

/** How and when one shipment comes. */
export function useShipment(shipment: () => { quote: Shipment; estimate?: ChildEstimate }) {
  const { state } = useStore()
  const checkout = checkoutOf(state)

  const hasEstimates = computed(() => !!shipment().estimate?.quote_id)
  /** The chosen way of delivery, or the courier's until one is chosen. */
  const chosenMethod = computed(() => {
    const { estimate } = shipment()
    // The shipment's own estimates count only if the estimate has a `quote_id`; otherwise the
    // methods of the whole checkout are searched.
    const methods = (hasEstimates.value && estimate?.estimates) || checkout.shippingMethods
    const key = isPickup(checkout.method_code) ? checkout.method_code : 'carrier'
    return methods.find(({ method_code }) => method_code.includes(key))
  })
  const deliveryDays = computed(() => chosenMethod.value?.extension_attributes.delivery_days ?? [])

  const selectedDate = computed(() => {
    const { delivery_date, delivery_time_interval } = checkout.singleOrderShippingTime[shipment().quote.quote_id] ?? {}
    if (!delivery_date) return ''
    const hours = delivery_time_interval && ` в промежутке: ${delivery_time_interval}`
    return dayTitle(delivery_date) + (hours || '')
  })
  const getFormattedDeliveryDate = computed(() => {
    if (!checkout.method_code || checkout.loader) return ''
    // With days to choose from, the text is the chosen slot, and stays empty until there is one.
    return deliveryDays.value.length
      ? selectedDate.value
      : formatDeliveryDateRange(chosenMethod.value?.extension_attributes)
  })
  const title = computed(() => chosenMethod.value?.method_title || 'Отдельное отправление')
  return { hasEstimates, chosenMethod, deliveryDays, title, getFormattedDeliveryDate }
}
