import { date } from '@/core/date'
import { getProductImageUrl } from '@/core/getProductImageUrl'
import { moscowTime } from '@/core/moscowTime'
import { shopTime } from '@/core/shopTime'
import { getProductActualPrice, getProductOldPrice } from './productPrices'
import { stripMarkup } from './stripMarkup'
import type { AnyTileProduct } from './tileFields'

export interface PreparedLabel {
  name: string
  /** Its address; empty if it has no picture. */
  image: string
}

interface Derived {
  absoluteSeoImage: string
  preparedMetaDescription: string
  actualPrice: number
  /** Before the discount. */
  originalPrice: number
  absoluteSeoUrl: string
  avaibilityStatus: 'InStock' | 'OutOfStock'
  /** Where the tile leads: the product's page in the current city. */
  productLinkWithPrefix: string
  preparedLabels: PreparedLabel[]
  /** Until when the special price holds, "DD.MM"; empty when it has no end or is over. */
  timeOfSpecialPrice: string
}
/** A product with what tiles show of it. */
export type Prepared<Product> = Product & Derived

export const PRODUCT_IMAGE_SIZE = { width: 600, height: 900 }
export const PRODUCT_IMAGE_SIZE_LARGE = { width: 1000, height: 1500 }

interface Preparation {
  /** The shop's origin. */
  baseUrl: string
  /** The current city's; empty for the default city. */
  prefixUrl: string
  currentTimeStamp: number
}

export function prepareProduct<T extends AnyTileProduct>({
  product,
  ...given
}: Preparation & { product: T }): Prepared<T> {
  const { baseUrl, prefixUrl, currentTimeStamp } = given
  const { url_key, special_to_date } = product
  const image = getProductImageUrl(product.image, 628, 942)
  const isSpecialPriceOn = !!special_to_date && moscowTime(special_to_date) > currentTimeStamp
  return {
    ...product,
    absoluteSeoImage: image.startsWith('/') ? baseUrl + image : image,
    preparedMetaDescription: stripMarkup(product.description || product.short_description || ''),
    actualPrice: getProductActualPrice(product),
    originalPrice: getProductOldPrice(product),
    absoluteSeoUrl: `${baseUrl}/product/${url_key}`,
    avaibilityStatus: product.stock?.is_in_stock ? 'InStock' : 'OutOfStock',
    productLinkWithPrefix: url_key && `${prefixUrl && `/${prefixUrl}`}/product/${url_key}`,
    preparedLabels: (product.labels ?? []).map(({ name, image }) => ({
      name,
      image: image ? `${baseUrl}/media/${image}` : '',
    })),
    timeOfSpecialPrice: isSpecialPriceOn ? date(special_to_date, 'DD.MM') : '',
  }
}

/** All with the same clock. */
export const prepareProducts = <T extends AnyTileProduct>({
  products,
  ...given
}: Omit<Preparation, 'currentTimeStamp'> & { products: T[] }): Prepared<T>[] => {
  const currentTimeStamp = shopTime()
  return products.map(product => prepareProduct({ product, currentTimeStamp, ...given }))
}
