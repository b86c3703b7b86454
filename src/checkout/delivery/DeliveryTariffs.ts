interface Prices {
  courier: string
  pickupPoint: string
}
interface Band {
  /** Sum of the order in roubles, from which these prices apply. */
  from: number
  /** The last band has no upper end. */
  to?: number
  onlinePayment: Prices
  cashOnDelivery: Prices
}

/** A group of regions with the same prices. */
export interface TariffGroup {
  key: string
  tabName: string
  /** From this sum on, delivery is free. */
  freeDelivery: number
  /** From this sum on, orders have to be paid online. */
  footerFullOnlinePayment: number
  /** Ids of the districts to which the cities belong. */
  regionsIdList: number[]
  value: Band[]
}

const free: Prices = { courier: 'Бесплатно', pickupPoint: 'Бесплатно' }
const none: Prices = { courier: 'нет доставки', pickupPoint: 'нет доставки' }
const paid = (courier: number, pickupPoint: number): Prices => ({
  courier: `${courier} руб`,
  pickupPoint: `${pickupPoint} руб`,
})

/** For near regions: small orders are paid online, and from 5000 roubles on delivery is free. */
const near = (price: Prices, fullOnlinePayment: number): Band[] => [
  { from: 1000, to: 2999, onlinePayment: price, cashOnDelivery: none },
  { from: 3000, to: 4999, onlinePayment: price, cashOnDelivery: price },
  { from: 5000, to: fullOnlinePayment - 1, onlinePayment: free, cashOnDelivery: free },
  { from: fullOnlinePayment, onlinePayment: free, cashOnDelivery: none },
]
/** For far regions: small orders aren't delivered. */
const far = (price: Prices, middleOnReceipt: Prices): Band[] => [
  { from: 1000, to: 2999, onlinePayment: none, cashOnDelivery: none },
  { from: 3000, to: 7999, onlinePayment: price, cashOnDelivery: none },
  { from: 8000, to: 29_999, onlinePayment: free, cashOnDelivery: middleOnReceipt },
  { from: 30_000, onlinePayment: free, cashOnDelivery: none },
]

const groups: TariffGroup[] = [
  {
    key: 'inMoscow',
    tabName: 'Москва и Московская область',
    freeDelivery: 5000,
    footerFullOnlinePayment: 50_000,
    regionsIdList: [525, 526],
    value: near(paid(199, 149), 50_000),
  },
  {
    key: 'inPetersburg',
    tabName: 'Санкт-Петербург и Ленинградская область',
    freeDelivery: 5000,
    footerFullOnlinePayment: 50_000,
    regionsIdList: [520, 542],
    value: near(paid(249, 199), 50_000),
  },
  {
    key: 'inOtherRegions',
    tabName: 'ЦФО, ЗФО, ПФО, ЮФО, УФО, Крым',
    freeDelivery: 5000,
    footerFullOnlinePayment: 30_000,
    regionsIdList: [
      485, 489, 490, 491, 492, 493, 495, 496, 497, 498, 499, 502, 503, 505, 506, 507, 508, 510, 511, 513, 514, 515, 516,
      518, 519, 521, 523, 524, 527, 528, 529, 530, 533, 534, 535, 536, 538, 539, 540, 541, 543, 546, 547, 548, 549, 550,
      551, 552, 554, 556, 557, 558, 561, 562, 563, 564, 566, 567, 666, 667,
    ],
    value: near(paid(299, 249), 30_000),
  },
  {
    key: 'inSiberia',
    tabName: 'Сибирский федеральный округ',
    freeDelivery: 8000,
    footerFullOnlinePayment: 30_000,
    regionsIdList: [486, 487, 504, 512, 517, 531, 532, 553, 555, 560],
    value: far(paid(499, 449), free),
  },
  {
    key: 'inFarEast',
    tabName: 'Дальневосточный федеральный округ',
    freeDelivery: 8000,
    footerFullOnlinePayment: 30_000,
    regionsIdList: [488, 494, 500, 501, 509, 522, 537, 544, 545, 559, 565],
    value: far(paid(599, 549), none),
  },
]

/**
 * The prices of delivery in the regions, as the shop announces them. No page shows them now, since the storefront
 * estimates the price for the customer's city. They are kept for a page with all prices.
 */
export const DeliveryTariffs = {
  list: groups.map(({ key }) => key),
  ...Object.fromEntries(groups.map(group => [group.key, group])),
} as { list: string[] } & Record<string, TariffGroup>

/** The group of a city's district, if it is in any. */
export const findTariffGroup = (districtId?: number) =>
  groups.find(({ regionsIdList }) => regionsIdList.includes(districtId!))
