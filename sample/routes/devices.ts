import { type Answers, type Call, Refusal } from '../answers'
import { customerOf } from '../customers/customerOf'

interface Device {
  token: string
  customer_id: number | null
}
/** Devices that take push messages, by the id of their registration. */
const newDevices = () => new Map<number, Device>()

/** Customers who have closed their last push message. */
const newClosedPushes = () => new Set<number>()

export const devices: Answers = {
  /** A customer's first device becomes the main one. */
  'POST /api/ext/bx-user/assign': ({ shop, body }: Call<Device & { id: number | string | null }>) => {
    const devices = shop.keep(newDevices)
    const id = Number(body.id) || Math.max(0, ...devices.keys()) + 1
    const device = { token: body.token, customer_id: body.customer_id }
    const isOther = [...devices].some(([other, { customer_id }]) => other !== id && customer_id === body.customer_id)
    devices.set(id, device)
    return { id, ...device, is_main_device: !isOther, can_send_push: true }
  },

  'GET /api/ext/bx-user/deactivate/:id': ({ shop, params }) => {
    if (!shop.keep(newDevices).delete(Number(params.id))) throw new Refusal('Такого устройства нет')
    return true
  },

  /** Whether a device takes push messages. */
  'POST /api/ext/bx-user/send-push-status': () => true,

  /** Everybody has got one message, until they close it. */
  'GET /api/ext/bx-user/push-notifications/last-active/:customerId': call => {
    const { id, record } = customerOf(call)
    if (call.shop.keep(newClosedPushes).has(id)) return { id: 0, success: true, body: '' }
    return {
      id,
      success: true,
      title: 'Новая коллекция уже здесь',
      body: `${record.firstname}, посмотрите платья и жакеты этого сезона`,
      sent_at: record.created_at,
      campaign_image: '',
      click_action: '/catalog/novinki',
      coupon_code: '',
    }
  },
  'POST /api/ext/bx-user/push-notifications/close-last-push': call => {
    call.shop.keep(newClosedPushes).add(customerOf(call).id)
    return true
  },

  /** What became of a push message. */
  'POST /api/ext/bx-user/notification-status': () => true,
  /** The link by which the phone app was first opened. */
  'POST /api/ext/bx-user/send-link': () => true,
}
