/*
 * Derives returns from the orders that are complete at `now`, sending back the first line of each.
 * Faults, refusals and missing shops are spread by the position of the return, so the same orders
 * give the same mix.
 */
import { shops } from '../assortment/shops'
import { moscowTime } from '../moscowTime'
import { standOf } from './life'
import { orderNumber } from './orderNumber'
import type { StoredOrder } from './orders'
import type { StoredReturn } from './returns'

const day = 86_400_000
/**
 * Used in turn, so every fourth return is for a fault and has a comment and photos.
 */
const reasons = ['Не подошел размер', 'Не понравился товар', 'Не подошел размер', 'Брак']

const store = { name: shops[0].name, address: shops[0].address }
const account = {
  bank_name: 'Учебный банк',
  firstname: 'Анна',
  lastname: 'Королёва',
  middlename: 'Сергеевна',
  ks: '30101810400000000225',
  rs: '40817810099910004312',
  bik: '044525225',
}

/**
 * The README's customer sent back one product of most orders. Some returns are still on their way, some were refused.
 */
export function earlierReturns(orders: StoredOrder[], now: number): StoredReturn[] {
  // The orders come oldest first, so the cut leaves the latest received one without a return.
  const received = orders.filter(order => standOf(order, now).status === 'complete').slice(0, -1)
  return received.map((order, index) => {
    // Zero for the newest return.
    const fromEnd = received.length - 1 - index
    // The three newest were requested half a day, 1.5 and 2.5 days ago, whatever the age of their
    // orders, so that some are always under way. The others were requested three days after the
    // order was received.
    const requestedAt = fromEnd < 3 ? now - (fromEnd + 0.5) * day : standOf(order, now).at + 3 * day
    const isFaulty = reasons[index % reasons.length] === 'Брак'
    return {
      ...account,
      id: 201 + index,
      number: orderNumber(201 + index, 'R'),
      order,
      fullname: 'Анна Королёва',
      telephone: '79000000001',
      ...(index % 5 && { store }),
      city: 'Москва',
      returnDate: moscowTime(requestedAt + day).slice(0, 10),
      lines: [
        {
          itemId: order.lines[0].item_id,
          reason: reasons[index % reasons.length],
          comment: isFaulty ? 'Разошёлся шов на левом рукаве' : '',
          photos: isFaulty ? ['photo_tovara_celikom.jpg', 'photo_braka.jpg'] : [],
        },
      ],
      requestedAt,
      ...(index % 9 === 4 && { refusedAt: requestedAt + 2 * day }),
      pace: day,
      isRestocked: fromEnd > 2,
    }
  })
}
