/*
 * Runs the store's "returns" actions against a test storefront that can be told to lose, fail or
 * delay its answers. `openReturns` gives a signed-in app whose return form is loaded, and `ask`
 * builds a return request from one of that form's orders. The tests then compare the module's
 * state, or the calls and log entries that the storefront has kept, with what the customer should
 * end up with. Faults must be added before the action that is to meet them.
 */
import { openApp } from '@tests/openApp'
import { signInFirst } from '@tests/signInFirst'
import { expect, test } from 'vitest'
import type { ReturnableOrder } from '../../records/return'

const account = {
  bank_name: 'Банк',
  firstname: 'Анна',
  lastname: 'Королёва',
  middlename: '',
  ks: '30101810400000000225',
  rs: '40817810099910004312',
  bik: '044525225',
  purpose_of_payment: '',
}
const photo = { name: 'photo_braka.png', content: `data:image/png;base64,${btoa('a torn seam')}` }

/**
 * The form is loaded here because the tests pick their order and line from `returnsData.orders`,
 * which is empty until then.
 */
async function openReturns() {
  const app = await openApp()
  await signInFirst(app)
  const { dispatch, state } = app.store
  await dispatch('returns/getOrderReturnForm')
  return { ...app, state: state.returns!, dispatch }
}
type Returns = Awaited<ReturnType<typeof openReturns>>

/**
 * Asks to return the first line of the order on the earliest day it allows. The bank data of
 * `account` is spread into the request, so the log test has something to look for.
 */
function ask({ dispatch, store }: Returns, order: ReturnableOrder) {
  const [{ item_id }] = order.items
  return dispatch('returns/createReturnRequest', {
    ...account,
    fullname: 'Анна Королёва',
    customer_id: store.state.user.current!.id,
    telephone: '79000000001',
    order_id: order.entity_id,
    return_date: order.min,
    items: [{ order_item_id: item_id, return_reason_id: '3', comment: 'Шов' }],
    city_id: 1,
    store_id: 'VL101',
  })
}

test('a line goes back once, with its photos; a lost answer doesn’t ask for it twice', async () => {
  const app = await openReturns()
  const { state, dispatch, storefront } = app
  const [order] = Object.values(state.returnsData.orders)
  const [{ item_id, sku }] = order!.items
  // The upload is marked repeatable, so one lost answer must not make `addPhoto` reject.
  await storefront.addFault({ path: '/api/ext/bx-user/return/photo', do: 'lose', times: 1 })
  await dispatch('returns/addPhoto', { sku, order_item_id: item_id, images: [photo] })

  // This request must not be repeated. After the lost answer, `findReturn` sees that the line is
  // no longer offered and takes the newest return of the order, so one call is counted and
  // `finalData` is still filled.
  await storefront.addFault({ path: '/api/ext/bx-user/create-return-request', do: 'lose', status: 504, times: 1 })
  await ask(app, order!)
  expect(await storefront.getCalls('/api/ext/bx-user/create-return-request')).toHaveLength(1)
  expect(state.finalData).toMatchObject({ orderId: order!.increment_id, returnId: expect.stringMatching(/^R\d+/) })

  // An empty question means the tab "process", page 1, ten to a page; the return just made is
  // expected at its top.
  await dispatch('returns/getOrderReturnRequests', {})
  const [made] = state.returnList
  expect(made).toMatchObject({ increment_id: state.finalData.returnId, status: 'return_requested' })
  expect(await dispatch('returns/getSingleReturnRequest', made!.id)).toMatchObject({
    items: [{ entity_id: item_id, images: [{ file_name: photo.name }], comment: 'Шов' }],
  })
  // The same line a second time is a real refusal, which must reach the caller instead of passing
  // for the first return.
  await expect(ask(app, order!)).rejects.toThrow('уже нельзя вернуть')
})

test('a return that did not arrive has failed; neither photos nor bank data stand in the log', async () => {
  const app = await openReturns()
  const { state, dispatch, storefront } = app
  const [order] = Object.values(state.returnsData.orders)
  await storefront.addFault({ path: '/api/ext/bx-user/create-return-request', do: 'fail', times: 1 })
  await expect(ask(app, order!)).rejects.toThrow()
  // A GIF is turned down with a message that names JPG. Its content differs from that of `photo`,
  // and is searched for in the log below.
  const gif = { ...photo, content: `data:image/gif;base64,${btoa('GIF89a')}` }
  const photos = { sku: 'VM', order_item_id: order!.items[0]!.item_id, images: [gif] }
  await expect(dispatch('returns/addPhoto', photos)).rejects.toThrow('JPG')
  // Two failed actions give two entries. They are polled for, since an entry may arrive later than
  // the rejection.
  await expect.poll(storefront.getLogs).toHaveLength(2)
  const logs = JSON.stringify(await storefront.getLogs())
  // `addPhoto` reports names in place of contents, so the name is expected and the Base64 text is
  // not.
  expect(logs).toContain(photo.name)
  for (const secret of [account.rs, account.ks, btoa('GIF89a')]) expect(logs).not.toContain(secret)
})

test('what was chosen counts at once, so that the next change begins from it', async () => {
  const { state, dispatch } = await openReturns()
  const [line] = Object.values(state.returnsData.orders)[0]!.items
  // Deliberately not awaited: `setProductList` isn't lazy, so the state has to hold the new line
  // as soon as `dispatch` returns.
  dispatch('returns/setProductList', [{ ...line!, description_type: 'Брак', description: 'Ш', files: [] }])
  expect(state.productList).toMatchObject([{ description: 'Ш' }])
})

test('the list holds what was asked for last; a sign-out leaves nothing', async () => {
  const { state, store, dispatch, storefront } = await openReturns()
  const path = '/api/ext/bx-user/get/order/get-return-requests'
  // Only the first question is delayed, so its answer comes after that of the second and has to be
  // dropped.
  await storefront.addFault({ path, do: 'delay', ms: 200, times: 1 })
  const late = dispatch('returns/getOrderReturnRequests', { tab: 'process' })
  await dispatch('returns/getOrderReturnRequests', { tab: 'history', currentPage: 3 })
  await late
  // Page 3 at ten to a page has entries only if there are more than 20 in all.
  expect(state.returnListCount).toBeGreaterThan(20)
  expect(state.returnList.every(({ status }) => ['complete', 'canceled'].includes(status))).toBe(true)

  // Without `times` the fault isn't limited to one call. `clearReturnsList` sets `listLoader` to
  // true, so false afterwards shows that the failed load has ended the waiting.
  await storefront.addFault({ path, do: 'fail' })
  await dispatch('returns/clearReturnsList')
  await expect(dispatch('returns/getOrderReturnRequests', {})).rejects.toThrow()
  expect(state).toMatchObject({ listLoader: false, returnList: [] })

  // Fills the wizard first, so that the sign-out has something to empty.
  await dispatch('returns/setRequisiteInfo', account)
  await dispatch('returns/getOrder', { orderId: 149 })
  expect(state.chosenReturnOrder).toMatchObject({ entity_id: 149 })
  await store.dispatch('user/logout')
  expect(state).toMatchObject({ requisiteIsReady: false, requisite: { rs: '' }, chosenReturnOrder: null })
})
