import { Refusal } from '../answers'
import { findProduct } from '../assortment/products'
import { boughtThingsOf } from '../orders/boughtThings'
import type { Shop } from '../Shop'
import { fits } from './reviewsOf'

export interface WrittenReview {
  customerId: number
  /** The product's own id, not that of a size. */
  productId: number
  nickname: string
  /** In percent. */
  rating: number
  detail: string
  size: string
  fit: string
  /** Paths on the picture server. */
  images: string[]
  at: number
  answer?: string
  /** It was there from the start, and the product's page doesn't show it. */
  isOld?: boolean
}

/** Reviews by the README's customer, of her oldest purchases. */
function firstReviews(shop: Shop): WrittenReview[] {
  const texts: [number, string, string?][] = [
    [100, 'Ношу уже полгода, выглядит как новая. Цвет не выцвел, швы ровные.'],
    [80, 'Хорошая вещь, но рукава пришлось немного укоротить.', 'Спасибо за отзыв! Передали конструкторам.'],
    [100, 'Села идеально.'],
    [40, 'Ткань плотнее, чем кажется на фото.', 'Жаль, что вещь не подошла. Вернуть её можно в течение 14 дней.'],
    [100, 'Беру такую же в другом цвете.'],
    [60, 'Неплохо, но ожидала большего.'],
  ]
  const things = boughtThingsOf(shop, 500).slice(-texts.length)
  return things.map(({ product_id, product_size, order_date }, index) => ({
    customerId: 500,
    productId: findProduct(product_id)!.record.id,
    nickname: 'Анна',
    rating: texts[index][0],
    detail: texts[index][1],
    answer: texts[index][2],
    size: product_size,
    fit: fits[index % 5 ? 0 : 1],
    images: [],
    isOld: true,
    at: Date.parse(`${order_date.replace(' ', 'T')}+03:00`) + 10 * 86_400_000,
  }))
}

const newReviews = (): { written?: WrittenReview[] } => ({})

/** What customers wrote, the newest last. */
export const getWrittenReviews = (shop: Shop) => (shop.keep(newReviews).written ??= firstReviews(shop))

/** A product's page shows a review a minute after it was written. */
export const shownReviews = (shop: Shop, productId: number) =>
  getWrittenReviews(shop).filter(
    review => review.productId === productId && !review.isOld && review.at + 60_000 <= shop.now(),
  )

/** Photos that came with reviews, by their paths. */
const newUploads = () => new Map<string, { type: string; file: Buffer }>()
export const findUpload = (shop: Shop, path: string) => shop.keep(newUploads).get(path)

const largest = 10 * 2 ** 20

export function keepUploads(shop: Shop, images: { name: string; content: string }[]) {
  if (images.length > 3) throw new Refusal('К отзыву можно приложить не больше трёх фотографий')
  const files = images.map(({ content }) => {
    const [, type, data] = /^data:(image\/(?:jpeg|png|webp));base64,(.+)$/.exec(content) ?? []
    if (!data) throw new Refusal('Подойдут только фотографии в формате JPG, PNG или WebP')
    const file = Buffer.from(data, 'base64')
    if (file.length > largest) throw new Refusal('Фотография больше 10 Мб')
    return { type, file }
  })
  return files.map(upload => {
    const path = `review/${shop.newId()}.${upload.type.split('/')[1]}`
    shop.keep(newUploads).set(path, upload)
    return path
  })
}
