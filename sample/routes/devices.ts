import type { PushNotification } from '@/data/modules/push-notifications'
import { type Answers, type Call, Refusal } from '../answers'
import { customerOf } from '../customers/customerOf'
import { readmeCustomerId, type StoredCustomer } from '../customers/customers'
import { moscowTime } from '../moscowTime'
import type { Shop } from '../Shop'

interface Device {
  token: string
  customer_id: number | null
  /** The one that gets the customer's codes. */
  is_main_device?: boolean
}
/** Devices that take push messages, by the id of their registration. */
const newDevices = () => new Map<number, Device>()

/** Customers whose main device is the one that registers next. */
const newChoices = () => new Set<number | null>()
export const chooseNextDevice = (shop: Shop, customerId: number) => void shop.keep(newChoices).add(customerId)

/** Pushes to single customers, the newest first, with what became of them: 5 is received, 6 opened. */
interface SentPush extends PushNotification {
  customerId: number
  status?: number
}
const newPushes = (): SentPush[] => []
export const getPushes = (shop: Shop) => shop.keep(newPushes)
export function sendPush(shop: Shop, push: Omit<SentPush, 'id'>) {
  const id = shop.newId()
  getPushes(shop).unshift({ id, sent_at: moscowTime(shop.now()), ...push })
  shop.keep(newClosedPushes).delete(push.customerId)
  return id
}
const pushesOf = (shop: Shop, { record }: StoredCustomer) =>
  getPushes(shop).filter(({ customerId }) => customerId === record.id)

/** What went to all customers in the last year, the newest first. */
const oldPushes: PushNotification[] = [
  {
    id: 12,
    title: 'Минус 10% на весь заказ',
    body: 'Промокод DRESS10 действует и на распродажу',
    sent_at: '2026-12-20 12:00:00',
    coupon_code: 'DRESS10',
    click_action: '/catalog/rasprodazha',
  },
  ...[
    ['2026-12-18', 'Магазины работают 31 декабря до 18:00'],
    ['2026-11-27', 'Пальто и пуховики: четыре дня со скидкой'],
    ['2026-10-30', 'Трикотаж, в котором тепло и на улице'],
    ['2026-10-02', 'Осенние туфли пришли во все магазины'],
    ['2026-09-04', 'Жакеты для первого рабочего дня'],
    ['2026-08-14', 'Последние летние платья: размеров осталось мало'],
    ['2026-07-10', 'Лён, который не нужно гладить'],
    ['2026-06-05', 'Сумки для отпуска и для дороги'],
    ['2026-05-08', 'Ателье подошьёт брюки за день'],
    ['2026-04-03', 'Плащи снова в продаже'],
  ].map(([day, body = ''], index) => ({ id: 11 - index, body, sent_at: `${day} 12:00:00` })),
]

/** Customers who have closed their last push message. */
const newClosedPushes = () => new Set<number>()

/** The push message that every customer begins with. */
const firstPush = ({ record }: StoredCustomer): PushNotification => ({
  id: record.id,
  title: 'Новая коллекция уже здесь',
  body: `${record.firstname}, посмотрите платья и жакеты этого сезона`,
  sent_at: record.created_at,
  campaign_image: '',
  click_action: '/catalog/novinki',
  coupon_code: '',
})

export const devices: Answers = {
  /** A customer's first device becomes the main one. */
  'POST /api/ext/bx-user/assign': ({ shop, body }: Call<Device & { id: number | string | null }>) => {
    const devices = shop.keep(newDevices)
    const id = Number(body.id) || Math.max(0, ...devices.keys()) + 1
    const others = [...devices].flatMap(([other, device]) =>
      other !== id && device.customer_id === body.customer_id ? [device] : [],
    )
    const isChosen = shop.keep(newChoices).delete(body.customer_id)
    if (isChosen) for (const other of others) other.is_main_device = false
    const is_main_device = isChosen || !others.some(other => other.is_main_device)
    const device = { token: body.token, customer_id: body.customer_id, is_main_device }
    devices.set(id, device)
    return { id, ...device, can_send_push: true }
  },

  'GET /api/ext/bx-user/deactivate/:id': ({ shop, params }) => {
    if (!shop.keep(newDevices).delete(Number(params.id))) throw new Refusal('Такого устройства нет')
    return true
  },

  /** Whether a device takes push messages. */
  'POST /api/ext/bx-user/send-push-status': () => true,

  /** The last push message, until the customer closes it. */
  'GET /api/ext/bx-user/push-notifications/last-active/:customerId': call => {
    const customer = customerOf(call)
    if (call.shop.keep(newClosedPushes).has(customer.id)) return { id: 0, success: true, body: '' }
    return { success: true, ...(pushesOf(call.shop, customer)[0] ?? firstPush(customer)) }
  },
  /** All push messages, in pages of ten. Only the README's customer has the old ones. */
  'GET /api/ext/bx-user/push-notifications/list/:customerId/:page': call => {
    const customer = customerOf(call)
    const all = [
      ...pushesOf(call.shop, customer),
      firstPush(customer),
      ...(customer.id === readmeCustomerId ? oldPushes : []),
    ]
    const start = Number(call.params.page) * 10
    return {
      notifications: all.slice(start, start + 10),
      total: all.length,
      lastPageNumber: Math.floor((all.length - 1) / 10),
    }
  },
  'POST /api/ext/bx-user/push-notifications/close-last-push': call => {
    call.shop.keep(newClosedPushes).add(customerOf(call).id)
    return true
  },

  /** Whether a push message was received or opened. */
  'POST /api/ext/bx-user/notification-status': ({ shop, body }: Call<{ id: number | string; status: number }>) => {
    const push = getPushes(shop).find(({ id }) => id === Number(body.id))
    if (push) push.status = body.status
    return true
  },
  /** The link by which the phone app was first opened. */
  'POST /api/ext/bx-user/send-link': () => true,

  /** Whether the phone app may renew its pages by itself, and the version of the app in the App Store. */
  'GET /api/ext/bx-mobile/live-update': () => ({ enabled: true }),
  'GET /api/ext/bx-mobile/check-version': () => ({ version: '2.0.0' }),
}
