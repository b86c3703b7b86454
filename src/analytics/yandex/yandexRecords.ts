import type { AnalyticsProduct, PlacedOrder } from '../ecommerce/analyticsProducts'

interface Products {
  preparedProducts: AnalyticsProduct[]
}
interface Banner {
  title: string
  id: number | string
  position: number
}

const currencyCode = 'RUB'

const promotion = ({ title: name, id, position }: Banner) => ({ name, id, position, creative: 'MainPageBanner' })

/** The products with only these fields, and with their places in the list. */
const numbered = (products: AnalyticsProduct[], ...members: (keyof AnalyticsProduct)[]) =>
  products.map((product, index) => ({
    ...Object.fromEntries(members.flatMap(name => (product[name] === undefined ? [] : [[name, product[name]]]))),
    position: index + 1,
  }))

/** The records that each event of the shop adds to the counter's list. */
export const yandexRecords = {
  ecommercePromoView: (banners: Banner[]) => [{ promoView: { promotions: banners.map(promotion) } }],
  ecommercePromoClick: (banner: Banner) => [{ promoClick: { promotions: [promotion(banner)] } }],
  ecommerceProductListViews: ({ preparedProducts: impressions }: Products) => [{ currencyCode, impressions }],
  ecommerceProductClicks: ({ preparedProducts: products }: Products) => [{ currencyCode, click: { products } }],
  ecommerceDetail: ({ preparedProducts }: Products) =>
    preparedProducts.map(product => {
      const products = numbered([product], 'id', 'name', 'price', 'brand', 'category', 'variant', 'list')
      return { currencyCode, detail: { products } }
    }),
  ecommerceAdd: ({ preparedProducts }: Products) => {
    const products = numbered(preparedProducts, 'id', 'name', 'price', 'brand', 'category', 'variant', 'list')
    return [{ currencyCode, add: { products } }]
  },
  ecommerceRemove: ({ preparedProducts }: Products) => {
    const products = numbered(preparedProducts, 'id', 'name', 'category', 'quantity', 'list')
    return [{ currencyCode, remove: { products } }]
  },
  /**
   * The first record is null, which empties what the list remembers: otherwise, the order before would be added to this
   * one.
   */
  ecommerceCheckoutOrderPlaced: (placed: { orderListWithPreparedProducts: PlacedOrder[] }) =>
    placed.orderListWithPreparedProducts.flatMap(({ increment_id: id, preparedItems }) => {
      const members = ['id', 'name', 'price', 'brand', 'category', 'quantity', 'variant', 'list'] as const
      const products = numbered(preparedItems, ...members)
      return [null, { currencyCode, purchase: { actionField: { id }, products } }]
    }),
}
