import { type Answers, type Call, Refusal } from '../answers'

interface Device {
  token: string
  customer_id: number | null
}
/** Devices that take push messages, by the id of their registration. */
const newDevices = () => new Map<number, Device>()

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

  /** What became of a push message. */
  'POST /api/ext/bx-user/notification-status': () => true,
  /** The link by which the phone app was first opened. */
  'POST /api/ext/bx-user/send-link': () => true,
}
