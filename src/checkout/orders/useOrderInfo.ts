/*
 * Derives what one order card shows from two sources: the order that the getter gives, and the
 * record of the same order in the checkout's state, matched by `entity_id`. That record's quote
 * and shipping method lead on to a delivery estimate, which supplies the title, the dates and the
 * options. Where the record or the estimate is missing, the values fall back to the order, to 0 or
 * to an empty list. All of them are computed, so they follow both sources.
 */
import { computed } from 'vue'
import { moscowTime } from '@/core/moscowTime'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import type { Order } from '@/data/records/order'
import { useStore } from '@/data/store'
import { dayTitle } from '../delivery/slots/dayTitle'
import { formatDeliveryDateRange } from '../delivery/slots/formatDeliveryDateRange'
import { useProductDelivery } from '../useProductDelivery'

/**
 * What the card of an order shows. The order has its present state; what it lacks about the delivery comes from the
 * checkout.
 */
export function useOrderInfo(order: () => Order) {
  const { state } = useStore()
  const checkout = computed(() => checkoutOf(state))
  const { isProductDelivery } = useProductDelivery()

  const currentCreatedOrder = computed(() =>
    checkout.value.createdOrderList.find(({ entity_id }) => entity_id === order().entity_id),
  )
  const currentEstimateQuoteId = computed(() => currentCreatedOrder.value?.quote_id ?? 0)
  // The quote picks the shipment, then the first estimate whose `method_code` is contained in
  // `shipping_method` wins: the method "a_b" matches the code "a" as well as "a_b". A quote id of
  // 0 means there is no record, and ends the search.
  const currentEstimate = computed(() => {
    const { shipping_method } = currentCreatedOrder.value ?? {}
    if (!currentEstimateQuoteId.value || !shipping_method) return
    const shipment = checkout.value.childEstimates.find(({ quote_id }) => quote_id === currentEstimateQuoteId.value)
    return shipment?.estimates.find(({ method_code }) => shipping_method.includes(method_code))
  })

  // An empty title also gives way to the order's description, hence `||` and not `??`.
  const deliveryTitle = computed(() => currentEstimate.value?.method_title || order().shipping_description)
  // The exact text needs both the day and the time; with only one of them, the estimate's range is
  // shown.
  const shippingDate = computed(() => {
    const { customer_delivery_date: date, customer_delivery_time: time } = currentCreatedOrder.value ?? order()
    if (date && time) return `${dayTitle(date)} в промежутке: ${time}`
    return formatDeliveryDateRange(currentEstimate.value?.extension_attributes, moscowTime(order().created_at))
  })

  /** Without the line for the delivery, which shows elsewhere. */
  const currentQuoteProductList = computed(() =>
    order()
      .items.filter(line => !isProductDelivery(line))
      .map(line => ({
        ...line,
        item_id: line.product_id,
        idmfc: line.product_idfmc,
        size: line.product_size_text,
      })),
  )
  // A stored count of 0 is kept. Without a record, lines with 2 and 3 pieces give 5, and the
  // delivery line isn't counted.
  const productQty = computed(
    () =>
      currentCreatedOrder.value?.total_item_count ??
      currentQuoteProductList.value.reduce((sum, { qty }) => sum + qty, 0),
  )
  const deliveryFrom = computed(() => order().items[0]?.available_stocks[0]?.frontend_title ?? '')
  const shippingAmount = computed(() => currentCreatedOrder.value?.shipping_amount ?? 0)
  const grandTotalAmount = computed(() => currentCreatedOrder.value?.grand_total ?? order().grand_total)
  const availableOptions = computed(() => currentEstimate.value?.extension_attributes.available_options ?? [])

  // Empty unless both city and street are known; the house is optional.
  const orderAddress = computed(() => {
    const { city, street, house } = order().shipping_address ?? {}
    return city && street ? `${city}, ${street}${house ? `, дом ${house}` : ''}` : ''
  })
  const recipientInfo = computed(() => {
    const { lastname = '', firstname = '', telephone = '' } = order().shipping_address ?? {}
    return `${lastname} ${firstname}, ${telephone}`
  })
  return {
    currentEstimateQuoteId,
    deliveryTitle,
    shippingDate,
    currentQuoteProductList,
    productQty,
    deliveryFrom,
    shippingAmount,
    grandTotalAmount,
    availableOptions,
    orderAddress,
    recipientInfo,
  }
}
