/*
 * Keeps the delivery terms of one place, the text and the choice of the place search, and the list
 * of delivery tabs. At first no method is available and no city is set; the actions change this
 * through the mutations. The actions are named here beside a dynamic import of their code.
 */
import type { AddressDetails } from '../../records/address'
import type { DeliveryMethodInfo, DeliveryMethods, DeliveryTab, DeliveryType } from '../../records/delivery'
import { setterOf } from '../../setterOf'
import { lazyActions } from '../../store'

/**
 * A function, so each method gets its own arrays and no two states share them.
 */
const noMethod = (): DeliveryMethodInfo => ({
  is_available: false,
  min_delivery_date: 0,
  max_delivery_date: 0,
  prices: [],
  points: [],
})
/**
 * Names all three methods, which makes it a full reset even through the mutation that merges.
 */
export const noMethods = (): DeliveryMethods => ({ courier: noMethod(), vl_pickup: noMethod(), tk_pickup: noMethod() })

export interface DeliveryState {
  deliveryMethods: DeliveryMethods
  /** The place that they are for. */
  shippingCity: string
  /** What stands in the search field. */
  searchCityDelivery: string
  /**
   * Two of the tabs use the same DeliveryMap component; type says which delivery method each is
   * for.
   */
  componentsCheckbox: DeliveryTab[]
  /** The place that was chosen from the suggestions; empty for the customer's own city. */
  deliveryLocation: AddressDetails
}

const set = setterOf<DeliveryState>()

/** On what terms we deliver to a place. */
export const delivery = {
  state: (): DeliveryState => ({
    deliveryMethods: noMethods(),
    shippingCity: '',
    searchCityDelivery: '',
    componentsCheckbox: [
      { component: 'DeliveryInfo', type: 'courier', name: 'Курьерская доставка', tabKey: '' },
      { component: 'DeliveryMap', type: 'vl_pickup', name: 'Самовывоз из магазина', tabKey: 'Магазины' },
      { component: 'DeliveryMap', type: 'tk_pickup', name: 'Пункты выдачи заказов', tabKey: 'Пункты выдачи' },
    ],
    deliveryLocation: { city: '' },
  }),
  getters: {
    getDeliveryInfo: (state: DeliveryState) => (type: DeliveryType) => state.deliveryMethods[type],
    // Reads without a check, so each type must be present in the state.
    isAvailableMethods: (state: DeliveryState) => (type: DeliveryType) => state.deliveryMethods[type].is_available,
    deliveryMethods: (state: DeliveryState) => state.deliveryMethods,
    deliveryLocation: (state: DeliveryState) => state.deliveryLocation,
    searchCityDelivery: (state: DeliveryState) => state.searchCityDelivery,
    componentsCheckbox: (state: DeliveryState) => state.componentsCheckbox,
  },
  mutations: {
    'delivery/SET_SEARCH_CITY_DELIVERY': set('searchCityDelivery'),
    'delivery/SET_DELIVERY_LOCATION': set('deliveryLocation'),
    'delivery/SET_SHIPPING_CITY': set('shippingCity'),
    'delivery/SET_DELIVERY_METHODS'(state: DeliveryState, methods: Partial<DeliveryMethods>) {
      // Merges by type: an update with courier alone replaces courier and leaves both pickups as
      // they were. Within a type nothing is merged, so a method must come with all its fields.
      state.deliveryMethods = { ...state.deliveryMethods, ...methods }
    },
  },
  actions: {
    ...lazyActions(
      () => import('./delivery.actions'),
      'setSearchCityDelivery',
      'setDeliveryLocation',
      'setDeliveryMethodsDefault',
      'loadCityShippingInfo',
      'setCityShippingInfo',
    ),
  },
}

declare module '../../store' {
  interface Modules {
    delivery: typeof delivery
  }
}
