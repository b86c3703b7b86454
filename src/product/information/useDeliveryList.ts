import './texts'
import { computed } from 'vue'
import { i18n } from '@/core/i18n'
import type { DeliveryRate } from '@/data/records/product'
import { useStore } from '@/data/store'

/** How, and how soon, products are delivered to the current city. */
export function useDeliveryList() {
  const { getters } = useStore()
  const info = computed(() => getters['product/deliveryList'][getters['geo/getNearestCityTitle']])
  const deliveryListCurrentCity = computed(() => info.value?.deliveryListWithoutVlPickup ?? [])
  const deliveryMethodsWithDate = computed(() =>
    deliveryListCurrentCity.value.filter(rate => rate.min_delivery_date !== undefined),
  )
  /** In days; -1 while it is unknown. */
  const minDeliveryDate = computed(() => info.value?.minDeviveryDay ?? -1)
  const isCorrectMinDeliveryDate = computed(() => minDeliveryDate.value > -1)
  const textDate = computed(() => (isCorrectMinDeliveryDate.value ? dayText(minDeliveryDate.value) : ''))
  /** The city was asked about, and nothing can be sent there. */
  const isNowhereDelivered = computed(() => !!info.value && !deliveryListCurrentCity.value.length)
  return {
    deliveryListCurrentCity,
    deliveryMethodsWithDate,
    minDeliveryDate,
    isCorrectMinDeliveryDate,
    textDate,
    isNowhereDelivered,
  }
}

const dayText = (days: number) => (days ? i18n.tc('day', days) : 'сегодня')

/** The terms of delivery as rows of a table. */
export function getDeliveryOptions(rates: DeliveryRate[]) {
  const ofRates = rates.flatMap(({ method, min_delivery_date: min, max_delivery_date: max }) => {
    if (max === undefined) return []
    const name = method === 'generalpickup' ? 'Срок доставки в ПВЗ:' : 'Срок доставки курьером:'
    return [{ name, value: min === max ? dayText(max) : `${min || 'сегодня'} - ${dayText(max)}` }]
  })
  return [
    ...ofRates,
    { name: 'Примерка, при доставке курьером:', value: '15 минут' },
    { name: 'Доставка:', value: 'Бесплатно, при заказе в интернет-магазине' },
  ]
}
