/*
 * Plays the bank to which customers are sent to pay for an order. The order is found by the
 * payment id in the path, and its standing at that moment decides whether the page offers buttons
 * or just says why it can't be paid. The buttons post back here, where a payment is noted on the
 * order, and the customer is sent on to the shop.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify'
import { standOf } from '../orders/life'
import { getOrders, type StoredOrder } from '../orders/orders'

const styles = `body{margin:0;min-height:100vh;display:grid;place-items:center;background:#eef1f5;color:#1c2733;
font:16px/1.5 Roboto,Arial,sans-serif}main{box-sizing:border-box;width:min(100vw,400px);padding:32px;background:#fff;
border-radius:12px;text-align:center}h1{margin:0 0 8px;font-size:20px}strong{display:block;margin:16px 0 24px;
font-size:32px}button,a{box-sizing:border-box;display:block;width:100%;margin-top:12px;padding:12px;border:1px solid
#1d5fa8;border-radius:6px;background:#fff;color:#1d5fa8;font:inherit;text-decoration:none;cursor:pointer}
.main{background:#1d5fa8;color:#fff}a{border-color:transparent}`

/**
 * A form makes the browser send a POST, so that merely opening an address can't pay for an order.
 */
const button = (action: string, text: string, look = '') =>
  `<form method="post" action="${action}"><button class="${look}">${text}</button></form>`

function drawPage({ number, total, paymentId }: StoredOrder, { isPaid, canBePaid }: ReturnType<typeof standOf>) {
  const path = `/media/bank/${paymentId}`
  // Shown in place of the buttons when the order can't be paid, with a different sentence for a
  // paid order.
  const outcome = isPaid ? 'Этот заказ уже оплачен' : 'Этот заказ больше нельзя оплатить'
  return `<!doctype html><html lang="ru"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Оплата заказа ${number}</title><style>${styles}</style>
<main><h1>Учебный банк</h1>Velmora, заказ № ${number}<strong>${total.toLocaleString('ru-RU')} ₽</strong>
${canBePaid ? button(`${path}/pay`, 'Оплатить', 'main') + button(`${path}/refuse`, 'Отклонить платёж') : outcome}
<a href="/checkout/payment">Вернуться в магазин</a></main></html>`
}

/** The bank's page, on which customers pay or refuse to. Then it leads back to the shop. */
export function addBank(server: FastifyInstance) {
  type Payment = { Params: { id: string } }
  // Works out the standing anew at each request, since it depends on the time. An unknown payment
  // id gives undefined, which the routes turn into a "not found" reply.
  const find = ({ shop, params }: FastifyRequest<Payment>) => {
    const order = getOrders(shop).find(({ paymentId }) => paymentId === params.id)
    return order && { order, stand: standOf(order, shop.now()) }
  }
  server.get<Payment>('/media/bank/:id', (request, reply) => {
    const found = find(request)
    // A stored copy could still offer the buttons after the order was paid.
    reply.header('cache-control', 'no-store')
    return found ? reply.type('text/html').send(drawPage(found.order, found.stand)) : reply.callNotFound()
  })
  for (const action of ['pay', 'refuse'] as const) {
    server.post<Payment>(`/media/bank/:id/${action}`, (request, reply) => {
      const found = find(request)
      if (!found) return reply.callNotFound()
      const { order, stand } = found
      // Checked again here, because the page may have been open for a while. A second payment
      // therefore doesn't move the time of the first, and a refusal changes nothing on the order.
      if (action === 'pay' && stand.canBePaid) order.paidAt = request.shop.now()
      // After several orders, the shop itself shows which are still to be paid.
      const outcome = order.paidAt ? '/success' : '/error'
      // The outcome follows from the order, not from the button: refusing an order that is already
      // paid still leads to success. Status 303 makes the browser open the shop's page with GET
      // after the POST.
      return reply.redirect(`/checkout/payment${order.isSplit ? '' : outcome}`, 303)
    })
  }
}
