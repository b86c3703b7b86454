/*
 * Lets customers send back things from their orders and follow those returns. The form offers the
 * lines that returnableLines yields, and a new return is checked against the same function, so the
 * two agree on what may go back. Photo names wait in a map by order line until a return is
 * created, so photos have to be uploaded first. A created return goes into the ledger, and both
 * reading routes get it from there through returnsOf, which works out the status afresh at each
 * call.
 */
import type {
  ReturnableItem,
  ReturnableOrder,
  ReturnPhotos,
  ReturnRequest,
  ReturnRequestForm,
  ReturnRequestPayload,
} from '@/data/records/return'
import { type Answers, type Call, Refusal } from '../answers'
import { cityById } from '../assortment/cities'
import { shops } from '../assortment/shops'
import { priceOfAll } from '../cart/calculateTotals'
import { customerOf } from '../customers/customerOf'
import { moscowTime } from '../moscowTime'
import { linesOf } from '../orders/figures'
import { ledgerOf } from '../orders/ledger'
import { standOf } from '../orders/life'
import { orderNumber } from '../orders/orderNumber'
import type { StoredOrder } from '../orders/orders'
import { orderOf, ordersOf } from '../orders/ownOrders'
import { returnLabels, returnStandOf, type StoredReturn } from '../orders/returns'
import { returnableLines } from '../orders/stateOf'

/**
 * The keys are the ids the form sends back. A stored return keeps the text, so changing a label
 * here leaves earlier returns as they were.
 */
const reasons: Record<string, string> = {
  1: 'Не подошел размер',
  2: 'Не понравился товар',
  3: 'Брак',
  4: 'Прислали другой товар',
}

/**
 * Days are compared as strings when a return is created, which holds only while moscowTime starts
 * with year, month and day in that order, each padded with zeros.
 */
const dayOf = (moment: number) => moscowTime(moment).slice(0, 10)

/**
 * Both amounts are the total of the whole line after discount, not the price of one piece. A
 * missing size or color becomes an empty string.
 */
const toReturnable = (line: StoredOrder['lines'][number]): ReturnableItem => ({
  item_id: line.item_id,
  sku: line.sku,
  name: line.name,
  product_idfmc: line.idmfc,
  size: line.size ?? '',
  color: line.color ?? '',
  price: line.row_total_with_discount,
  return_amount: line.row_total_with_discount,
  image: line.image,
  url_key: line.url_key,
})

/** Orders of which something can still be sent back. */
function returnableOrders(call: Call): ReturnableOrder[] {
  // One moment serves all orders, so their limits are judged alike even if the clock moves on. An
  // order with nothing left to return yields an empty array, which flatMap drops.
  const now = call.shop.now()
  return ordersOf(call).flatMap(order => {
    const lines = returnableLines(call.shop, order)
    if (!lines.length) return []
    const { at, returnableUntil } = standOf(order, now)
    return {
      entity_id: order.id,
      increment_id: order.number,
      complete_at: moscowTime(at),
      min: dayOf(now),
      max: dayOf(returnableUntil),
      items: lines.map(toReturnable),
    }
  })
}

/** Names of uploaded photos, by the id of the order's line. */
const newPhotos = () => new Map<number, string[]>()
/**
 * In bytes, 2 * 1,048,576 = 2,097,152, measured on the decoded picture. A photo of exactly this
 * size still passes.
 */
const largestPhoto = 2 * 2 ** 20

/**
 * Joins the stored return with the order lines it covers. Without a store the name is empty and
 * the address is just the city. The email is passed in because it comes from the customer's
 * record, not from the return.
 */
function toRequest(entry: StoredReturn, now: number, email: string): ReturnRequest {
  const { order, store, city, lines: asked } = entry
  const { status } = returnStandOf(entry, now)
  const lines = linesOf(entry)
  return {
    id: entry.id,
    increment_id: entry.number,
    order_id: order.id,
    order_increment_id: order.number,
    created_at: moscowTime(entry.requestedAt),
    status,
    status_label: returnLabels[status],
    store_name: store?.name ?? '',
    address: store?.address ?? city,
    return_date: entry.returnDate,
    grand_total: priceOfAll(lines),
    shipping_amount: 0,
    discount_amount: 0,
    fullname: entry.fullname,
    firstname: entry.firstname,
    lastname: entry.lastname,
    middlename: entry.middlename,
    telephone: entry.telephone,
    customer_email: email,
    bank_name: entry.bank_name,
    ks: entry.ks,
    rs: entry.rs,
    bik: entry.bik,
    items: lines.map(line => {
      // Every line that linesOf gives must have its counterpart among the asked ones, matched by
      // item id; a line without one would make this destructuring throw.
      const { reason, comment, photos } = asked.find(({ itemId }) => itemId === line.item_id)!
      return {
        entity_id: line.item_id,
        name: line.name,
        product_idfmc: line.idmfc,
        return_reason: reason,
        return_amount: line.row_total_with_discount,
        row_total: line.row_total_with_discount,
        comment,
        images: photos.map(file_name => ({ file_name })),
        image: line.image,
        url_key: line.url_key,
      }
    }),
  }
}

/** The returns of the customer who calls, the newest first. */
function returnsOf(call: Call) {
  // The filter makes a new array, so the sort that follows leaves the order of the ledger alone.
  const { id, record } = customerOf(call)
  const now = call.shop.now()
  return ledgerOf(call.shop)
    .returns.filter(({ order }) => order.customerId === id)
    .sort((a, b) => b.requestedAt - a.requestedAt)
    .map(entry => toRequest(entry, now, record.email))
}

/** Where the products are handed in. */
function placeOf({ city_id, store_id, custom_city }: ReturnRequestPayload) {
  // A known shop wins over a typed city. If store_id matches no shop, custom_city is used, and
  // when that is empty too the request is refused.
  const shop = shops.find(({ source_code }) => source_code === store_id)
  if (shop) return { store: { name: shop.name, address: shop.address }, city: cityById(Number(city_id)).title }
  if (!custom_city) throw new Refusal('Выберите, где вы сдадите вещи')
  return { city: custom_city }
}

export const returns: Answers = {
  'GET /api/ext/bx-user/get/order/get-new-request-form-info': (call): ReturnRequestForm => ({
    orders: Object.fromEntries(returnableOrders(call).map(order => [order.entity_id, order])),
    city_stores: Object.fromEntries(
      [...new Set(shops.map(({ city }) => city))].map(city => {
        // Has at least one shop, because the city itself was taken from the shops. The first one's
        // city_id speaks for the whole city.
        const own = shops.filter(shop => shop.city === city)
        const sources = own.map(({ source_code, name }) => ({ stock_id: source_code, name }))
        return [city, { city_id: Number(own[0].city_id), sources }]
      }),
    ),
    reasons,
  }),

  /** A photo replaces an earlier one of the same name. */
  'POST /api/ext/bx-user/return/photo': (call: Call<{ order_item: ReturnPhotos }>) => {
    const { order_item_id, images } = call.body.order_item
    // The line may belong to any order of the caller. The id is turned into a number because the
    // map and the order lines use numbers, and a string would match neither.
    const isOwn = ordersOf(call).some(({ lines }) => lines.some(({ item_id }) => item_id === Number(order_item_id)))
    if (!isOwn) throw new Refusal('Такого товара в ваших заказах нет', 404)
    // All images are checked before any name is stored, so one bad picture rejects the whole
    // upload. The picture itself is not kept, just its name.
    for (const { content } of images) {
      const [, data] = /^data:image\/(?:jpeg|png|webp);base64,(.+)$/.exec(content) ?? []
      if (!data) throw new Refusal('Подойдут только фотографии в формате JPG, PNG или WebP')
      if (Buffer.byteLength(data, 'base64') > largestPhoto) throw new Refusal('Фотография больше 2 Мб')
    }
    const photos = call.shop.keep(newPhotos)
    // A set drops repeated names while keeping the order of first upload: a.png and b.png followed
    // by a.png stay two names. The result is stored as a new array, so a return already created
    // keeps the list it was given.
    const names = new Set([...(photos.get(Number(order_item_id)) ?? []), ...images.map(({ name }) => name)])
    photos.set(Number(order_item_id), [...names])
    return true
  },

  'POST /api/ext/bx-user/create-return-request': (call: Call<{ return: ReturnRequestPayload }>) => {
    const { shop } = call
    const { order_id, items, return_date, fullname, telephone, ...account } = call.body.return
    const order = orderOf(call, order_id)
    const offered = returnableLines(shop, order)
    const isOffered = (id: number) => offered.some(({ item_id }) => item_id === Number(id))
    // The length needs its own test, since every() is true for an empty list.
    if (!items.length || !items.every(({ order_item_id }) => isOffered(order_item_id))) {
      throw new Refusal('Эти вещи уже нельзя вернуть')
    }
    // Object.hasOwn accepts the four listed ids alone; a plain lookup would also find inherited
    // names such as toString.
    if (!items.every(({ return_reason_id }) => Object.hasOwn(reasons, return_reason_id))) {
      throw new Refusal('Укажите причину возврата')
    }
    const until = dayOf(standOf(order, shop.now()).returnableUntil)
    // Today and the last returnable day are both allowed.
    if (return_date < dayOf(shop.now()) || return_date > until) throw new Refusal('Выберите другой день возврата')
    const photos = shop.keep(newPhotos)
    const id = shop.newId()
    const { bank_name, firstname, lastname, middlename, ks, rs, bik } = account
    // placeOf can still refuse while this object is being built. The push comes afterwards, so a
    // refused request leaves nothing in the ledger.
    const entry: StoredReturn = {
      ...{ bank_name, firstname, lastname, middlename, ks, rs, bik },
      ...placeOf(call.body.return),
      id,
      number: orderNumber(id, 'R'),
      order,
      fullname,
      telephone,
      returnDate: return_date,
      lines: items.map(({ order_item_id, return_reason_id, comment }) => ({
        itemId: Number(order_item_id),
        reason: reasons[return_reason_id],
        comment,
        photos: photos.get(Number(order_item_id)) ?? [],
      })),
      requestedAt: shop.now(),
      pace: 60_000,
    }
    ledgerOf(shop).returns.push(entry)
    return { increment_id: entry.number, order_increment_id: order.number }
  },

  'GET /api/ext/bx-user/get/order/get-return-request/:id': call => {
    // The search runs over the caller's own returns, so another customer's id gives the same 404
    // as an unknown one. The path parameter is a string, hence String(id).
    const entry = returnsOf(call).find(({ id }) => String(id) === call.params.id)
    if (!entry) throw new Refusal('Такого возврата нет', 404)
    return entry
  },

  /** Returns in the given states, or in all others. */
  'GET /api/ext/bx-user/get/order/get-return-requests': call => {
    const filter = 'searchCriteria[filterGroups][0][filters][0]'
    // Without a value this is a list holding one empty string. Unless the condition is "in", no
    // real status matches it and all returns pass.
    const statuses = (call.query[`${filter}[value]`] ?? '').split(',')
    const isIn = call.query[`${filter}[conditionType]`] === 'in'
    const fits = returnsOf(call).filter(({ status }) => statuses.includes(status) === isIn)
    const size = Number(call.query['searchCriteria[pageSize]'] ?? 10)
    const page = Number(call.query['searchCriteria[currentPage]'] ?? 1)
    // Page 2 with size 10 takes positions 10 to 19, while total_count covers all pages. A page
    // past the end gives an empty list.
    return { items: fits.slice((page - 1) * size, page * size), total_count: fits.length }
  },
}
