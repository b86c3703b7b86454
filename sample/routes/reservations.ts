/*
 * Answers two requests on a product page's size: holding a piece in a shop, and asking to be told
 * when a size is back. Each handler validates the body, reads its own collection through
 * shop.keep, looks there for a clash and then adds to it. Later requests see the addition only if
 * keep hands back the same collection for the same factory.
 */
import { type Answers, type Call, Refusal } from '../answers'
import { shops } from '../assortment/shops'
import { getStockedProducts } from '../cart/stock'
import { toPhone } from '../customers/customers'
import { sizeInCity } from '../product/sizeInCity'

interface Reservation {
  id: number
  phone: string
  sizeId: number
  shopCode: string
}
const newReservations = (): Reservation[] => []
/** Requests to be told when a size is back, such as "anna@example.com VM-1000-BLA-42". */
const newSubscriptions = () => new Set<string>()

const piecesADay = 3
/**
 * Counts 27 hours ahead in UTC, which is the next calendar day at UTC+3: 22:00 UTC on 1 May gives
 * 3 May, since it is already 2 May there.
 */
const tomorrow = () => new Date(Date.now() + 27 * 3_600_000).toISOString().slice(0, 10)

export const reservations: Answers = {
  'POST /api/cart/reserve': ({
    shop,
    body,
  }: Call<{ sku: string; option_value: number | string; source_code: string; phone: string }>) => {
    const phone = toPhone(body.phone)
    if (phone.length < 10) throw new Refusal('Укажите номер телефона')
    const product = getStockedProducts(shop).find(({ record }) => record.sku === body.sku)
    const size = product?.sizes.find(({ value }) => value === Number(body.option_value))
    const place = shops.find(({ source_code }) => source_code === body.source_code)
    const kept = shop.keep(newReservations)
    // Each shop has one piece of a size.
    const isTaken = kept.some(({ sizeId, shopCode }) => sizeId === size?.id && shopCode === body.source_code)
    // An unknown size leaves isTaken false, so the missing product, size and place are tested here
    // too.
    if (!product || !size || !place || !size.inShops.includes(place.source_code) || isTaken) {
      throw new Refusal('В этом магазине такого размера уже нет. Выберите другой магазин')
    }
    // With three kept for the phone, 3 >= 3 refuses the fourth.
    if (kept.filter(other => other.phone === phone).length >= piecesADay) {
      throw new Refusal(`За день можно забронировать не больше трёх вещей. Следующую — с ${tomorrow()}`)
    }
    const id = shop.newId()
    kept.push({ id, phone, sizeId: size.id, shopCode: place.source_code })
    const { price_rule } = sizeInCity(product, size, Number(place.city_id))
    return { success: true, increment_id: `R${id}`, grand_total: price_rule }
  },

  'POST /api/ext/bx-user/product/admission': ({
    shop,
    body,
  }: Call<{ sku: string; idfmc: string; email: string; city_id: number }>) => {
    const title = 'Уведомить о поступлении'
    if (!/^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(body.email)) throw new Refusal('Проверьте адрес электронной почты')
    const wishes = shop.keep(newSubscriptions)
    // Lower case makes repeats of one address match; idfmc steps in when sku is empty.
    const wish = `${body.email.toLowerCase()} ${body.sku || body.idfmc}`
    if (wishes.has(wish)) return { title, message: 'Вы уже подписаны на этот размер.', success: false }
    wishes.add(wish)
    return { title, message: 'Мы <b>напишем</b>, как только размер появится.', success: true }
  },
}
