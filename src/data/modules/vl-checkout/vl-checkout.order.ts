import { sendGtmEvent } from '@/analytics/trackers'
import { atMost } from '@/core/atMost'
import { failureText } from '@/core/failureText'
import type { SentList } from '../../answers/listOf'
import { normalizeCreatedOrders } from '../../answers/normalizeCreatedOrders'
import type { Sent } from '../../answers/normalizer'
import { getTaskClient } from '../../clients/client'
import { isRefusal } from '../../clients/isAnswerLost'
import { readGaCookie } from '../../clients/readGaCookie'
import { checkoutEndpoints } from '../../endpoints/checkoutEndpoints'
import { sendLogRecord } from '../../log/sendLogRecord'
import type { CreatedOrder, OrderPlaceData } from '../../records/checkout'
import { keyValueStorage } from '../../storage/keyValueStorage'
import type { Store } from '../../store'
import { forgetProgress, progressHere } from './checkoutCache'
import { checkoutOf } from './checkoutOf'
import { chosenMethod, digitsOf, grandTotal, hasOtherRecipient } from './checkoutRules'
import { checkAddress, sendUnknown } from './confirmPlace'
import { isChangedElsewhere } from './lastChange'
import { missingOrderText, OrderFailure } from './OrderFailure'
import { readMobileGaClientId } from './readMobileGaClientId'
import { logCheckoutError } from './runCheckoutCall'
// Imported, not dispatched: the code for the storefront's answer has to be there before the order goes out.
import { processedErrorCheckout, setCreatedOrder, setCreatedOrderList, setPayment } from './vl-checkout.life'
import {
  findSentOrder,
  followSentOrder,
  forgetSentOrder,
  markOrdered,
  noteSentOrder,
  resumeSentOrder,
} from './vl-checkout.sent'
import { withLoader } from './withLoader'

/** Which catalogue this release shows. */
const catalogVariants: Record<string, string> = { canary: 'bx_ABtest_VisitorSegment_m1_2' }

function buildOrderPlaceData(store: Store, method: string): OrderPlaceData {
  const { config, 'vl-checkout': checkout } = store.state
  const { shippingPersonalDetails } = checkout!
  const { firstname, lastname, telephone, another_recipient_telephone = '' } = shippingPersonalDetails
  const buyer = { firstname, lastname, telephone: digitsOf(telephone) }
  const customer_order_info = hasOtherRecipient(checkout!)
    ? { ...shippingPersonalDetails, ...buyer, another_recipient_telephone: digitsOf(another_recipient_telephone) }
    : buyer
  const reportMissing = (error: string, hint: string) => {
    const prefix = `Ошибка получения ga_cid в мобильном приложении при создании заказа. ${hint}`
    logCheckoutError(store, error, { prefix, tag: 'getMobileGacid', data: { customerOrderInfo: customer_order_info } })
  }
  return {
    customer_order_info,
    payment_method: { method },
    test_variant_catalog: catalogVariants[config.versionName] ?? 'bx_ABtest_VisitorSegment_0',
    ga_cid: (config.isMobileApp ? readMobileGaClientId(reportMissing) : readGaCookie()) || null,
    yandex_metrica_client_id: keyValueStorage.getItem('_ym_uid'),
  }
}

/** The customer orders for the sum that they have read: if it has changed, they see the new one first. */
async function checkSum({ state, dispatch }: Store, read: number) {
  await dispatch('vl-checkout/getTotalsInformation')
  if (grandTotal(checkoutOf(state).totals) === read) return
  await dispatch('vl-checkout/loadSums').catch(() => {}) // the page shows that there is no sum
  throw new OrderFailure('Сумма заказа изменилась. Проверьте её и оформите заказ ещё раз', 'refused')
}

/** Orders that are being made, by store: another press meanwhile waits for the same one. */
const placements = new WeakMap<object, Promise<void>>()

/**
 * Makes one order of the checkout, or one for each shipment. Does nothing if there is one already. Rejects with an
 * `OrderFailure`.
 */
export function placeOrder(store: Store): Promise<void> {
  const { state } = store
  const placement =
    placements.get(state) ?? withLoader(store, () => placeOnce(store)).finally(() => placements.delete(state))
  placements.set(state, placement)
  return placement
}

async function placeOnce(store: Store) {
  const { state, getters, commit, dispatch } = store
  if (getters['vl-checkout/isCartOrdered']) return
  const checkout = checkoutOf(state)
  // An earlier press may have made it after all, or another tab may just be making it.
  if (checkout.sentOrder ? await findSentOrder(store) : await resumeSentOrder(store)) return
  const { cartId } = checkout
  let orderPlaceData: OrderPlaceData | null = null
  let stage: Stage = 'unsent'
  try {
    const sum = grandTotal(checkout.totals)
    await atMost(state.config.retry.delay * 4, dispatch('vl-checkout/noteNewestOrder'))
    await sendUnknown(store)
    await Promise.all([checkAddress(store), checkSum(store, sum)])
    if (isChangedElsewhere(store))
      throw new OrderFailure('Заказ меняется в другой вкладке. Оформите его ещё раз', 'refused')
    const method = chosenMethod(checkout)
    const { paymentMethod } = checkout
    if (!method || !paymentMethod) throw new Error('Не выбран способ доставки или оплаты')
    const label = `${paymentMethod.title} / ${method.method_title}`
    commit('vl-checkout/vl-checkout/SET_EVENT_LABEL_ANALYTIC', label)
    orderPlaceData = buildOrderPlaceData(store, paymentMethod.code)
    const wasSentHere = progressHere(checkout.chosenCart!.quote_id)
    noteSentOrder(store)
    stage = 'lost'
    const reply = await getTaskClient()
      .post<SentList<Sent<CreatedOrder>>>(checkoutEndpoints.placeOrder(cartId), orderPlaceData)
      .catch(failure => {
        if (isRefusal(failure)) stage = 'refused'
        if (stage === 'refused' && !wasSentHere) forgetProgress() // another tab may have ordered the same
        throw failure
      })
    await acceptOrders(store, normalizeCreatedOrders(reply))
  } catch (failure) {
    const data = { cartId, orderPlaceData }
    logCheckoutError(store, failure, { prefix: 'Ошибка при создании заказа', tag: 'placeOrder', data })
    const orderFailure = await explainFailure(store, failure, stage)
    if (!orderFailure) return
    sendGtmEvent({ event: 'havingErrorsPlaceOrder', label: orderFailure.message })
    throw orderFailure
  }
}

/** How far an order has come that failed: "lost" means that the storefront may have made it. */
type Stage = 'unsent' | 'refused' | 'lost'

/**
 * Asks the storefront what has become of the order: its answer may have got lost, or another tab has ordered the same.
 * Gives nothing if the order is there.
 */
async function explainFailure(store: Store, failure: unknown, stage: Stage): Promise<OrderFailure | undefined> {
  const { state } = store
  if (failure instanceof OrderFailure) return failure
  const isLost = stage === 'lost'
  try {
    if (await findSentOrder(store, { isPatient: isLost })) return
  } catch (cause) {
    // With the session over, the storefront has refused the order, and doesn't tell of others.
    if (stage === 'refused' && !state.user.token) {
      return new OrderFailure(failureText(failure), 'refused', { cause: failure })
    }
    const { outcome } = cause as OrderFailure
    if (stage !== 'unsent' && outcome === 'unknown') followSentOrder(store)
    if (stage !== 'unsent' || outcome === 'unpayable') return cause as OrderFailure
  }
  if (isLost) {
    followSentOrder(store)
    return new OrderFailure(missingOrderText, 'missing', { cause: failure })
  }
  if (stage === 'refused') forgetSentOrder(store)
  const text = failureText(failure)
  await processedErrorCheckout(store, text)
  return new OrderFailure(text, 'refused', { cause: failure })
}

/** The checkout has become these orders, whether the storefront said so at once or was asked for them later. */
export async function acceptOrders(store: Store, orders: CreatedOrder[]): Promise<void> {
  const { dispatch } = store
  const [order] = orders
  if (!order) throw new Error('The storefront names no order')
  markOrdered(store, orders)
  // Sent now: before `logToElk` has loaded its code, the page may have left for the bank's.
  sendLogRecord({
    type: 'info',
    tags: ['checkout', 'order-created'],
    message: 'Создание заказа',
    body: { order: orders },
  }).catch(() => {})
  if (orders.length > 1) return setCreatedOrderList(store, orders)

  const { payment, payment_link, payment_status, entity_id } = order
  if (payment.method === 'rbs' && !payment_link && !payment_status) {
    throw new OrderFailure('Произошла ошибка в процессе оформления заказа', 'unpayable')
  }
  setCreatedOrder(store, order)
  if (payment_link && entity_id) setPayment(store, payment_link)
  else await dispatch('basket/updateMonocartInfo', { list: [] }).catch(() => {}) // the order stands all the same
}
