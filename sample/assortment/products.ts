import type { Product } from '@/data/records/product'
import { optionValue, sizeLabel } from './attributes'
import { type Brand, brands } from './brands'
import { type ProductCase, shapeCases } from './cases'
import { type Category, categoryBySlug, pathOf } from './categories'
import { type ColorName, colors } from './colors'
import { createRandom } from './createRandom'
import { type FabricName, fabrics } from './fabrics'
import { type Garment, garments, type Pattern } from './garments'
import { shops } from './shops'
import { transliterate } from './transliterate'
import { videoOf } from './videos'

/** A product's record, which the app gets, with what only the storefront knows. */
export interface StockedProduct {
  /** The same in every city. */
  record: Product
  /** Its category and those above it. */
  categories: Category[]
  sizes: StockedSize[]
  /** Option values by attribute code, for filters. Those of sizes and shops follow from the stock. */
  values: Record<string, string>
  /** Pieces sold, by which "popular" is sorted. */
  sold: number
  /** The case that it shows: see cases.ts. */
  case?: ProductCase
}

export interface StockedSize {
  id: number
  sku: string
  /** Option value of the size. */
  value: number
  label: string
  /** Pieces in the warehouse, which serves every city. */
  inWarehouse: number
  /** Codes of the shops that have it. */
  inShops: string[]
}

const total = 400
const random = createRandom(20270101)

const patternNames: Record<Pattern, [suffix: string, option: string]> = {
  plain: ['', 'Без рисунка'],
  stripe: [' в полоску', 'Полоска'],
  check: [' в клетку', 'Клетка'],
  dots: [' в горошек', 'Горошек'],
}
const sleeves = { long: 'Длинный', short: 'Короткий', none: 'Без рукавов' }
const makers = ['Россия', 'Беларусь', 'Турция', 'Узбекистан', 'Португалия']
const sexes = { women: 'Женский', men: 'Мужской', children: 'Детский' }
/** The monthly payment, for products that are expensive enough. */
export const instalment = (price: number) => (price >= 6000 ? Math.ceil(price / 6) : undefined)

/** Marks on pictures of products; the image is a file under "/media/". */
export const labels = {
  new: { name: 'Новинка', image: 'labels/novinka.svg' },
  choice: { name: 'Выбор стилиста', image: 'labels/vybor-stilista.svg' },
  natural: { name: 'Натуральная ткань', image: 'labels/naturalnaya-tkan.svg' },
}
/** Products of the collection "CAPSULE" bear such a name, in quotation marks written as "&laquo;" and "&raquo;". */
const properNames = ['Тишина', 'Прованс', 'Белые ночи', 'Соль', 'Поздний август', 'Сад', 'Перрон', 'Июль']

/** What a model's products have in common: they differ only in colour. */
interface Model {
  garment: Garment
  fabric: FabricName
  pattern: Pattern
  brand: Brand
  colors: ColorName[]
  articule: string
  name: string
  regularPrice: number
  discount: number
  collection: string
  rating: number
  reviews: number
  isNew: boolean
}

const notForMen: ColorName[] = ['powder', 'lavender']

function createModel(garment: Garment, number: number): Model {
  const fabric = random.pick(garment.fabrics)
  const pattern = random.pick<Pattern>(garment.patterns ?? ['plain'])
  const brand = random.pick(brands)
  const collection = random.pick(['BASIC', 'BASIC', 'AW26', 'SS27', 'SS27', 'CAPSULE'])
  const properName = collection === 'CAPSULE' ? ` &laquo;${random.pick(properNames)}&raquo;` : ''
  const price = random.between(...garment.price) * brand.factor
  return {
    garment,
    fabric,
    pattern,
    brand,
    collection,
    colors: random
      .shuffle(fabrics[fabric].colors.filter(color => garment.audience !== 'men' || !notForMen.includes(color)))
      .slice(0, random.between(2, 4)),
    articule: `VM-${1000 + number}`,
    name: `${garment.name} ${fabrics[fabric].of}${patternNames[pattern][0]}${properName}`,
    regularPrice: Math.round(price / 500) * 500 - 10,
    discount: random.isTrue(0.3) ? random.pick([10, 15, 20, 30, 40, 50]) : 0,
    reviews: random.isTrue(0.8) ? random.between(1, 240) : 0,
    rating: random.between(72, 100),
    isNew: collection === 'SS27' && random.isTrue(0.7),
  }
}

/** A price with so many percent off, in whole tens. */
const reduce = (price: number, percent: number) =>
  Math.round((price * (100 - percent)) / 1000) * 10 - (percent ? 10 : 0)

/** The end of the day in so many days, by Moscow's clock. Counted from today, so that promotions never lapse. */
export function dayAhead(days: number, now = Date.now()) {
  const moscow = new Date(now + days * 86_400_000 + 3 * 3_600_000)
  return `${moscow.toISOString().slice(0, 10)} 23:59:59`
}

function createProduct(model: Model, color: ColorName, id: number): StockedProduct {
  const { garment, brand, pattern, regularPrice, discount } = model
  const fabric = fabrics[model.fabric]
  const { name: colorName, seo, value: colorValue } = colors[color]
  const categories = pathOf(categoryBySlug(garment.category)!)
  const category = categories.at(-1)!
  const sku = `${model.articule}-${seo.slice(0, 3).toUpperCase()}`
  const picture = (view: string) =>
    `/${garment.audience}/${garment.drawing}/${fabric.finish}-${pattern}-${color}-${view}.svg`

  // On phones, the listing for children shows four pictures of some products.
  const views = ['front', 'back', 'detail', ...(garment.audience === 'children' ? ['cloth'] : [])]

  const specialPrice = discount ? reduce(regularPrice, discount) : null
  const ruledPrice = random.isTrue(0.12) ? reduce(specialPrice ?? regularPrice, 10) : null
  const price = ruledPrice ?? specialPrice ?? regularPrice

  // A few are sold out, a few are left in shops only.
  const fate = random.between(1, 100)
  const sizes = garment.sizes.map((size, index): StockedSize => {
    const isGone = fate <= 4 || (garment.sizes.length > 1 && random.isTrue(0.2))
    return {
      id: id * 100 + index,
      sku: `${sku}-${size || 'OS'}`,
      value: Number(optionValue('product_size', sizeLabel(size))),
      label: sizeLabel(size),
      inWarehouse: isGone || fate <= 9 ? 0 : random.between(1, 20),
      inShops: isGone ? [] : shops.filter(() => random.isTrue(0.25)).map(({ source_code }) => source_code),
    }
  })
  const measurement = (index: number) =>
    Object.entries(garment.measures)
      .map(([title, [first, step]]) => `${title}:${first + step * index} см`)
      .join(',')

  const values = {
    manufacturer: brand.value,
    color_swatches: colorValue,
    pexo_category: optionValue('pexo_category', category.name),
    pexo_s137: optionValue('pexo_s137', fabric.material),
    season: optionValue('season', fabric.season),
    pattern: optionValue('pattern', patternNames[pattern][1]),
    ...(garment.sleeve && { sleve_length: optionValue('sleve_length', sleeves[garment.sleeve]) }),
    country_trademark: optionValue('country_trademark', brand.country),
    country_manufacturer: optionValue('country_manufacturer', random.pick(makers)),
  }
  const video = videoOf(picture('front'))
  const record = {
    id,
    sku,
    name: model.name,
    url_key: `${transliterate(model.name)}-${seo}-${id}`,
    product_idfmc: String(200_000_000 + id * 7),
    product_articule: model.articule,
    gtin: String(4_600_000_000_000 + id * 137),
    site: 'vl',
    category_id: category.id,
    category: categories.map(({ id, name }) => ({ category_id: id, name })),
    manufacturer_id: brand.value,
    option_text_manufacturer: brand.name,
    option_text_color_swatches: colorName,
    product_collection: model.collection,
    description: `<p>${garment.text}</p><p>${fabric.care}</p>`,
    short_description: `${garment.text} ${fabric.care}`,
    produced_from: fabric.composition,
    measurement: measurement(0),
    image: picture('front'),
    media_gallery: views.map(view => ({ image: picture(view), typ: 'image' })),
    ...(video && { video, videofile_actions: 'ready', is_video_cover: true }),
    labels: [
      ...(model.isNew ? [labels.new] : []),
      ...(model.reviews > 200 ? [labels.choice] : []),
      ...(['linen', 'silk'].includes(model.fabric) ? [labels.natural] : []),
    ],
    // An average that whole stars can have.
    rating_summary: model.reviews && Math.round((Math.round((model.rating * model.reviews) / 20) * 20) / model.reviews),
    rating_count: model.reviews,
    price,
    regular_price: regularPrice,
    special_price: specialPrice,
    sale_price: specialPrice,
    price_rule: price,
    special_to_date: specialPrice && random.isTrue(0.7) ? dayAhead(random.between(5, 40)) : undefined,
    credit_price: instalment(price),
    configurable_options: [{ attribute_code: 'product_size', attribute_id: 174 }],
    configurable_children: sizes.map(({ id, sku, value, label }, index) => ({
      id,
      sku,
      name: `${model.name}, ${label}`,
      price: regularPrice,
      special_price: specialPrice,
      product_size: value,
      product_size_simple: label,
      measurement: measurement(index),
      status: 1,
      visibility: 1,
    })),
    ...values,
  } as Product
  return {
    record,
    categories,
    sizes,
    values: { ...values, sex: optionValue('sex', sexes[garment.audience]) },
    sold: random.between(0, 900),
  }
}

function createProducts() {
  const planned: [Model, ColorName][] = []
  for (let number = 0; planned.length < total; number++) {
    const model = createModel(garments[number % garments.length], number)
    planned.push(...model.colors.map((color): [Model, ColorName] => [model, color]))
  }
  // Mixed, so that neighbours on a listing are not the colours of one model.
  const made = random.shuffle(planned.slice(0, total)).map(([model, color], index) => ({
    model,
    product: createProduct(model, color, 20_001 + index),
  }))

  shapeCases(made.map(({ product }) => product))
  for (const { model, product } of made) {
    const siblings = made.filter(other => other.model === model).map(({ product }) => product.record)
    product.record.models ??= siblings.map(({ id, image, url_key, product_idfmc }) => ({
      id,
      image,
      url_key,
      product_idfmc,
    }))
    // Products that go with it: for the same audience, of other categories.
    const look = made.filter(
      other =>
        other.model.garment.audience === model.garment.audience &&
        other.model.garment.category !== model.garment.category,
    )
    product.record.related_products_idmfc ??= random
      .shuffle(look)
      .slice(0, 4)
      .map(({ product }) => product.record.product_idfmc)
  }
  return made.map(({ product }) => product)
}

let made: StockedProduct[] | undefined
/** The whole assortment, made once for all shops of the process. */
export const getProducts = () => (made ??= createProducts())

/** By the id of the product or of one of its sizes. */
export const findProduct = (id: number) =>
  getProducts().find(({ record, sizes }) => record.id === id || sizes.some(size => size.id === id))
