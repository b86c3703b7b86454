import type {
  CheckoutErrorMessage,
  CheckoutTotals,
  ChildEstimate,
  ChosenCart,
  CourierAddressPayload,
  CreatedOrder,
  OriginalProductInformation,
  PaymentMethod,
  PersonalDetails,
  PickupAvailability,
  PickupPoint,
  ShippingMethodEstimate,
  ShippingTimeChoice,
} from '../../records/checkout'
import type { CustomerAddress } from '../../records/customer'
import type { SentOrder } from './sentOrder'

type AddressId = number | null

/** Blocks of the checkout page. */
export type CheckoutBlock = '' | 'payment' | 'shipping' | (string & {})

export interface CheckoutState {
  /** Ways of delivery for the whole checkout. */
  shippingMethods: ShippingMethodEstimate[]
  /** The same for each shipment, when there are several. */
  childEstimates: ChildEstimate[]
  /** How this delivery can be paid. */
  paymentMethods: PaymentMethod[]
  /** The storefront has answered the last choice of a delivery. */
  paymentMethodsLoaded: boolean
  /** By city title. */
  pickupPointsByCity: Record<string, PickupPoint[]> | null
  /** What the server says of the last city's points. */
  pickupPointsMessage: string
  /** Somebody else than the buyer receives the order. */
  isAnotherRecipient: boolean
  /** The buyer is told of the shipment by SMS, and so is another recipient. */
  isSendSmsAboutShipping: boolean
  isSendSmsRecipientShipping: boolean
  /** Where the courier goes. */
  chosenAddress: CustomerAddress | null
  pickupPoint: PickupPoint | null
  shippingPersonalDetails: PersonalDetails
  /** The buyer. */
  billingPersonalDetails: PersonalDetails
  /** Highlighted on the map. */
  preSelectedPickupPoint: PickupPoint | null
  /** Where the last order went: the delivery step begins with it. */
  preselectedAddressPoint: PickupPoint | null
  preselectedAddressCarrier: AddressId
  /** What is filled in once the customer chooses pickup, or a courier. */
  dataPointForSelect: { cityTitle: string; pointId: string } | null
  dataAddressCarrierForSelect: AddressId
  /** Empty until there is one. */
  createdOrder: Partial<CreatedOrder>
  paymentBlockError: string
  paymentMethod: PaymentMethod | null
  /** The chosen way of delivery. */
  carrier_code: string
  method_code: string
  /** The checkout's quote: every call names it. */
  cartId: number
  chosenCart: ChosenCart | null
  originalProductInformation: OriginalProductInformation | null
  /** The cart has changed on the server meanwhile. */
  isCartBeChanged: boolean
  /** Calls of the checkout are under way: nothing can be ordered. */
  loader: boolean
  /** How many pieces of work keep the loader on. */
  worksUnderWay: number
  availableCartBonusesLoader: boolean
  /** Bonus roubles that this checkout can be paid with. */
  maxAvailableBonuses: number
  isThankYouPage: boolean
  totals: CheckoutTotals | null
  /** The bank's page for the created order. */
  paymentLink: string | null
  /** Whose points the map shows, with its centre: latitude, longitude. */
  pickupChosenCity: string
  pickupChosenCityCoordinates: number[]
  /** The courier's address as it is sent: with the recipient, and with the buyer. */
  shippingAddress: CourierAddressPayload | null
  billingAddress: CourierAddressPayload | null
  /** The delivery with its recipient, in JSON, that the storefront has taken last; empty while that isn't sure. */
  knownShipping: string
  /** This page's last mark on the device: see `isChangedElsewhere`. Empty before it has sent anything. */
  lastChange: string
  /** For the trackers: how the order is paid and delivered. */
  eventLabel: string
  emailAgreement: boolean
  /** The page points at what is missing. */
  checkingErrors: boolean
  errorBlock: CheckoutBlock
  /** The getters `isCorrect...` find nothing wrong before it is true. */
  showErrors: boolean
  /** How the highlighted shop can hand the order over; null while that is asked. */
  extendedPickupPoint: PickupAvailability[] | null
  availability: PickupAvailability | null
  /** Why the chosen delivery can't be paid. */
  paymentError: string
  pickupLoader: boolean
  /** The slot that was chosen last, and that of each shipment by its quote. */
  shippingTime: ShippingTimeChoice
  singleOrderShippingTime: Record<string, ShippingTimeChoice>
  /** The orders of several shipments. */
  createdOrderList: CreatedOrder[]
  /** When the checkout opened, the customer's newest order had this id; 0 without any, null while that isn't known. */
  newestOrderId: number | null
  /** The order that this page has sent, while its answer is missing. Other tabs may have an order of their own. */
  sentOrder: SentOrder | null
  /** What the customer's orders say of it: it isn't there yet, or they don't load. Empty while nobody has asked. */
  sentOrderStatus: '' | 'missing' | 'unclear'
  /** The texts by which an error tells that the cart has changed. */
  messagesCheckoutError: CheckoutErrorMessage[]
}

export const noSlot = (): ShippingTimeChoice => ({ delivery_date: '', delivery_time_interval: '' })

export const noOtherRecipient = {
  another_recipient_firstname: '',
  another_recipient_lastname: '',
  another_recipient_telephone: '',
}

export const newCheckout = (): CheckoutState => ({
  shippingMethods: [],
  childEstimates: [],
  paymentMethods: [],
  paymentMethodsLoaded: false,
  pickupPointsByCity: null,
  pickupPointsMessage: '',
  isAnotherRecipient: false,
  isSendSmsAboutShipping: true,
  isSendSmsRecipientShipping: true,
  chosenAddress: null,
  pickupPoint: null,
  shippingPersonalDetails: { firstname: '', lastname: '', telephone: '', ...noOtherRecipient },
  billingPersonalDetails: { firstname: '', lastname: '', telephone: '' },
  preSelectedPickupPoint: null,
  preselectedAddressPoint: null,
  preselectedAddressCarrier: null,
  dataPointForSelect: null,
  dataAddressCarrierForSelect: null,
  createdOrder: {},
  paymentBlockError: '',
  paymentMethod: null,
  carrier_code: '',
  method_code: '',
  cartId: 0,
  chosenCart: null,
  originalProductInformation: null,
  isCartBeChanged: false,
  loader: false,
  worksUnderWay: 0,
  availableCartBonusesLoader: false,
  maxAvailableBonuses: 0,
  isThankYouPage: false,
  totals: null,
  paymentLink: '',
  pickupChosenCity: '',
  pickupChosenCityCoordinates: [],
  shippingAddress: null,
  billingAddress: null,
  knownShipping: '',
  lastChange: '',
  eventLabel: '',
  emailAgreement: false,
  checkingErrors: false,
  errorBlock: '',
  showErrors: false,
  extendedPickupPoint: [],
  availability: null,
  paymentError: '',
  pickupLoader: false,
  shippingTime: noSlot(),
  singleOrderShippingTime: {},
  createdOrderList: [],
  newestOrderId: null,
  sentOrder: null,
  sentOrderStatus: '',
  messagesCheckoutError: [],
})
