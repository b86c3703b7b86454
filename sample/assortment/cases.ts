import { getProducts, instalment, type StockedProduct } from './products'
import { shops } from './shops'

type Shape = (product: StockedProduct) => void

const everyShop = shops.map(({ source_code }) => source_code)
const shopsOf = (...cityIds: number[]) =>
  shops.filter(({ city_id }) => cityIds.includes(Number(city_id))).map(({ source_code }) => source_code)

/** Puts so many pieces of each size into the warehouse, and the size into these shops. */
const stock =
  (inWarehouse: number, inShops: string[] = everyShop): Shape =>
  ({ sizes }) => {
    for (const size of sizes) Object.assign(size, { inWarehouse, inShops })
  }
const describe =
  (fields: Partial<StockedProduct['record']>): Shape =>
  ({ record }) =>
    void Object.assign(record, fields)
const asItIs: Shape = () => {}

/**
 * A product for each case that a product's page must cope with: "soldOut" opens as /product/sample-sold-out. Each is
 * first a product for women without a discount, with a dozen pieces of each size in the warehouse and some in every
 * shop; then its function changes it.
 */
const shapes = {
  plain: asItIs,

  // Prices. Every product without a discount is cheaper for members of the loyalty programme.
  specialPrice: describe({ special_price: 4490, sale_price: 4490, price_rule: 4490, price: 4490 }),
  catalogRule: describe({ special_price: 4490, sale_price: 4490, price_rule: 3990, price: 3990 }),
  /** Each size costs 100 roubles more than the one before. */
  priceBySize: asItIs,

  // Promotions with a strip.
  stripWithTimer: asItIs,
  stripWithoutTimer: asItIs,
  /** Ends 20 seconds after the page has asked for the price. */
  stripEnding: asItIs,
  stripEnded: asItIs,
  /** The page asks the server whether this customer may see it: only members of the loyalty programme may. */
  stripForMembers: asItIs,
  /** For those who installed the phone app within the last week. */
  stripForNewApps: asItIs,
  /** Only guests see the strip. Signed-in customers see the price that it tells in place of the one before. */
  stripForGuests: asItIs,
  /** The page shows the price before the discount, the strip tells what the customer pays. */
  stripAsOwnPrice: asItIs,
  /** The page lists the discounts of these two one by one. */
  stripWithRules: asItIs,
  stripInDetail: asItIs,
  /** The discount of a member's level comes on top. */
  stripWithLevels: asItIs,

  // Sizes and stock.
  oneSize({ record, sizes }) {
    sizes.length = 1
    record.configurable_children!.length = 1
    sizes[0].label = record.configurable_children![0].product_size_simple = 'One size'
  },
  twelveSizes({ record, sizes }) {
    const [first] = sizes
    const [child] = record.configurable_children!
    for (let index = sizes.length; index < 12; index++) {
      const own = { id: record.id * 100 + index, sku: `${record.sku}-${56 + index}` }
      const label = String(Number(sizes[index - 1].label) + 2)
      sizes.push({ ...first, ...own, value: 5000 + Number(label), label })
      record.configurable_children!.push({
        ...child,
        ...own,
        product_size: 5000 + Number(label),
        product_size_simple: label,
      })
    }
  },
  /** The page says how few pieces are left. */
  lastPieces: stock(2),
  /** Every other size is gone everywhere, one more is left in shops only. */
  someSizesGone({ sizes }) {
    sizes.forEach((size, index) => {
      if (index % 2) Object.assign(size, { inWarehouse: 0, inShops: [] })
    })
    Object.assign(sizes[2], { inWarehouse: 0, inShops: everyShop })
  },
  soldOut: stock(0, []),
  onlyInShops: stock(0),
  /** Shops have it, but none in Moscow. */
  onlyInOtherCities: stock(0, shopsOf(3, 5)),
  onlyOnline: stock(12, []),
  /** Customers can ask to be told when the missing size is back. */
  backInStock(product) {
    product.record.product_collection = 'SS27'
    Object.assign(product.sizes[0], { inWarehouse: 0, inShops: [] })
  },

  // Texts and pictures.
  longName({ record }) {
    record.name +=
      ' с водогрязепылеветронепроницаемой отделкой и съёмным воротником &laquo;Достопримечательность&raquo;'
  },
  markup: describe({
    name: 'Модель &laquo;A &amp; B&raquo; &lt;b&gt;"миди"&lt;/b&gt;',
    /** Other products leave both texts to the templates. */
    meta_title: 'Модель &laquo;A &amp; B&raquo; в Вельморе',
    meta_description: 'Миди "A & B" <с подкладом>',
    description: '<p>Свет & тень. <b>Подклад</b> "в цвет".</p><script>document.title = "broken"</script>',
  }),
  onePicture({ record }) {
    record.media_gallery!.length = 1
  },
  noPicture: describe({ image: '', media_gallery: [] }),
  fewTexts({ record }) {
    Object.assign(record, { description: '', short_description: '', produced_from: '', measurement: '', labels: [] })
    for (const size of record.configurable_children!) size.measurement = ''
  },
  noReviews: describe({ rating_summary: 0, rating_count: 0 }),
  noRelated: describe({ related_products_idmfc: [] }),
  noOtherColours: describe({ models: [] }),

  // The sister shop.
  sisterShop: describe({ site: 'kv' }),
  bothShops: describe({ site: 'cross' }),

  // Reviews: five pages of them.
  manyReviews: describe({ rating_summary: 84, rating_count: 47 }),
} satisfies Record<string, Shape>

export type ProductCase = keyof typeof shapes

/** Takes its products from the middle of the assortment, so that the first pages of listings stay as they come. */
export function shapeCases(products: StockedProduct[]) {
  const free = products
    .slice(products.length / 3)
    .filter(({ record, sizes, categories }) => categories[0].id === 101 && sizes.length > 5 && !record.video)
  for (const [name, shape] of Object.entries(shapes) as [ProductCase, Shape][]) {
    const product = free.shift()
    if (!product) throw new Error(`The assortment has no product left for the case "${name}"`)
    Object.assign(product, { case: name })
    describe({
      url_key: `sample-${name.replace(/[A-Z]/g, letter => `-${letter.toLowerCase()}`)}`,
      ...{ regular_price: 4990, price: 4990, price_rule: 4990, special_price: null, sale_price: null },
      special_to_date: undefined,
    })(product)
    stock(12)(product)
    shape(product)
    const { regular_price, special_price } = product.record
    product.record.credit_price = instalment(product.record.price!)
    for (const child of product.record.configurable_children!)
      Object.assign(child, { price: regular_price, special_price })
  }
}

export const caseProduct = (name: ProductCase) => getProducts().find(product => product.case === name)!
