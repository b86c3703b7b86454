/*
 * Tests how the cart's product dialog and the list of similar products replace a line of the cart.
 * openCart prepares a real cart through the store, and openChange mounts the dialog on its line
 * and adds the taps that the tests need. Faults set on the storefront delay, lose or refuse single
 * requests. The tests then compare the cart's lines and, where repeats matter, the number of
 * add-item calls, which shows whether a retry added anything twice.
 */
import { openApp } from '@tests/openApp'
import { expect, test, vi } from 'vitest'
import { formatPrice } from '@/core/formatPrice'
import type { ProductListReply } from '@/data/records/product'
import { userTokenKey } from '@/data/storage/userKeys'
import { caseProduct, type ProductCase } from '../../../sample/assortment/cases'
import Cart from '../Cart.vue'
import CartSimilarProducts from './CartSimilarProducts.vue'
import ChangeProductModal from './ChangeProductModal.vue'

const level7 = { status: 1, current_level: { percent_discount: 7 } }

/** A cart with three pieces of one size of a product that has others. */
async function openCart() {
  // The product needs at least three sizes that can be bought, so that the line can move to
  // another one.
  const app = await openApp({ path: '/cart' })
  const { store, storefront, esTaskClient } = app
  const { items } = await esTaskClient.post<ProductListReply>('/elastic/product/load-products-for-catalog', { size: 9 })
  const { sku, configurable_children = [] } = items.find(
    ({ configurable_children = [] }) =>
      configurable_children.filter(child => child.childAvailableForOnlineBuy).length > 2,
  )!
  // An index in this list also serves as the number of the size's tile: choose(1) is expected to
  // put sizes[1] into the cart.
  const sizes = configurable_children.filter(child => child.childAvailableForOnlineBuy)
  const { id: childId, sku: childSku, product_size: childProductSize } = sizes[0]
  await store.dispatch('basket/addItem', { product: { sku, childId, childSku, childProductSize }, qty: 3 })
  await store.dispatch('basket/fetchItems')
  const [line] = store.getters['basket/productsInCart']
  return {
    ...app,
    line,
    sizes: sizes.map(({ id }) => id),
    // A line's product_id is the id of its size, so these pairs can be compared with sizes.
    lines: () => store.getters['basket/productsInCart'].map(({ product_id, qty }) => [product_id, qty]),
    notices: () => store.state.notification.notifications.map(({ message }) => message),
    // The addition made by openCart itself counts, so a test starts from 1.
    countAdditions: async () => (await storefront.getCalls('/api/cart/add-item')).length,
  }
}

async function openChange() {
  const cart = await openCart()
  const dialog = cart.mount(ChangeProductModal, { props: { line: cart.line } })
  const save = '[data-testid=saveProduct]'
  await expect.poll(() => dialog.find(save).exists()).toBe(true)
  return {
    ...cart,
    dialog,
    choose: (index: number) => dialog.get(`[data-testid=productSizeTile-${index}]`).trigger('click'),
    async save() {
      // The button may be gone for a while after a choice, so it is awaited before each press.
      await expect.poll(() => dialog.find(save).exists()).toBe(true)
      await dialog.get(save).trigger('click')
    },
    isOpen: () => cart.store.state.ui.activeModalName !== '',
  }
}

test('a tapped size is chosen at once, and "save" waits for it; the line keeps its pieces and its tick', async () => {
  const { store, storefront, dialog, mount, sizes, lines, choose, save, isOpen } = await openChange()
  // The cart's page ticks the lines; without it there would be no tick to carry over to the new
  // line.
  mount(Cart)
  await expect.poll(() => store.getters['basket/selectedProductIds']).toHaveLength(1)
  // The delay keeps the size's data on its way while the tile is checked and "save" is pressed.
  await storefront.addFault({ path: '/elastic/product/load-product-dynamic-info', do: 'delay', ms: 200 })
  await choose(1)
  expect(dialog.get('[data-testid=productSizeTile-1]').attributes('aria-pressed')).toBe('true')
  await save()
  await expect.poll(isOpen).toBe(false)
  expect(lines()).toEqual([[sizes[1], 3]])
  const [line] = store.getters['basket/productsInCart']
  // The new line has an item_id of its own, so the tick has to move to it from the old one.
  expect(store.getters['basket/selectedProductIds']).toEqual([line.item_id])
})

test('nothing is sent without a change', async () => {
  const { save, isOpen, lines, sizes, countAdditions } = await openChange()
  await save()
  await expect.poll(isOpen).toBe(false)
  // The single addition is the one from openCart.
  expect([lines(), await countAdditions()]).toEqual([[[sizes[0], 3]], 1])
})

test('of a change whose answer was lost, only the missing half is done', async () => {
  const { storefront, sizes, lines, choose, save, isOpen, countAdditions } = await openChange()
  // The storefront carries out the addition, but its answer doesn't arrive.
  await storefront.addFault({ path: '/api/cart/add-item', do: 'lose', times: 1 })
  await choose(1)
  await save()
  await expect.poll(isOpen).toBe(false)
  // Two calls are openCart's and the one without an answer. Sending it again would make three
  // calls, and six pieces instead of three.
  expect([lines(), await countAdditions()]).toEqual([[[sizes[1], 3]], 2])
})

test('when the old line could not be removed, the next press only removes it', async () => {
  const { storefront, sizes, lines, choose, save, isOpen, notices, countAdditions } = await openChange()
  await storefront.addFault({ path: '/api/ext/bx-basket/items/', method: 'DELETE', do: 'fail', status: 400, times: 1 })
  await choose(1)
  await save()
  await expect.poll(() => notices().at(-1)).toContain('Новый товар уже в корзине')
  // The addition has worked and the removal hasn't, so both sizes are in the cart until the next
  // press.
  expect(lines()).toEqual([
    [sizes[0], 3],
    [sizes[1], 3],
  ])
  await save()
  await expect.poll(isOpen).toBe(false)
  // Still two additions after two presses: the second one went straight to the removal.
  expect([lines(), await countAdditions()]).toEqual([[[sizes[1], 3]], 2])
})

test('a size that does not come changes nothing, and another colour keeps the chosen one', async () => {
  const { store, storefront, dialog, lines, sizes, choose, save, isOpen, notices } = await openChange()
  const before = lines()
  // Keeps the expected failure out of the test's output.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  await storefront.addFault({ path: '/elastic/product/load-product-dynamic-info', do: 'fail', status: 400, times: 1 })
  await choose(1)
  await save()
  await expect.poll(() => notices().at(-1)).toContain('Не удалось выбрать размер')
  expect([isOpen(), lines()]).toEqual([true, before])

  // The fault was good for one request, so the same tap works now.
  await expect.poll(() => dialog.find('[data-testid=productSizeTile-1]').exists()).toBe(true)
  await choose(1)
  await expect.poll(() => store.state.product.current!.childId).toBe(sizes[1])
  // Read before the colour is tapped, since the new colour replaces the current product in the
  // store.
  const { url_key, product_size_simple } = store.state.product.current!
  await dialog.get('[data-testid=productColorList] button').trigger('click')
  await expect.poll(() => store.state.product.current!.url_key).not.toBe(url_key)
  expect(store.getters['product/chosenSize']!.labelSize).toBe(product_size_simple)
})

// The third value describes a customer to sign in; without it the cart belongs to a guest.
test.for<[ProductCase, string, object?]>([
  ['stripAsOwnPrice', '3\u00a0992 ₽'],
  ['plain', '4\u00a0409 ₽', { need_check_customer_segment: true, loyalty_program: level7 }],
])('the dialog names the price of its line: %s, %s', async ([name, price, customer]) => {
  const { store, storefront, mount } = await openApp({ path: '/cart' })
  if (customer) {
    localStorage.setItem(userTokenKey, (await storefront.signIn(customer)).token)
    await store.dispatch('user/startSession')
    // The line is added only once the customer is known, because the expected price depends on who
    // is buying.
    await expect.poll(() => store.state.user.current).toBeTruthy()
  }
  const { record, sizes } = caseProduct(name)
  const [{ id: childId, sku: childSku, value: childProductSize }] = sizes
  await store.dispatch('basket/addItem', { product: { sku: record.sku, childId, childSku, childProductSize } })
  await store.dispatch('basket/fetchItems')
  const [line] = store.getters['basket/productsInCart']
  // Checks the line's own price first, so that a mismatch in the dialog can't come from a wrong
  // expectation.
  expect(formatPrice(line.row_total_with_discount)).toBe(price)
  const dialog = mount(ChangeProductModal, { props: { line } })
  await expect.poll(() => dialog.find('[data-testid=productPrice] .now').exists()).toBe(true)
  expect(dialog.get('[data-testid=productPrice] .now').text()).toBe(price)
})

test('a product that comes after the dialog has closed is dropped', async () => {
  const { store, storefront, line, mount, notices } = await openCart()
  await storefront.addFault({ path: '/elastic/product/load-product-dynamic-info', do: 'delay', ms: 200 })
  const dialog = mount(ChangeProductModal, { props: { line } })
  // From here the dialog has its original product, while the delayed request can still be under
  // way.
  await expect.poll(() => store.state.product.originalProduct).toBeTruthy()
  dialog.unmount()
  // Twice the delay, so the late answer has come by the time of the check; a shorter wait could
  // pass without testing anything.
  await new Promise(resolve => setTimeout(resolve, 400))
  expect([store.state.product.current, notices()]).toEqual([null, []])
})

test('a similar product takes the place of a line that has sold out', async () => {
  const { store, storefront, line, lines, mount } = await openCart()
  await storefront.sellOut(line.product_id)
  await store.dispatch('basket/fetchItems')
  const path = '/elastic/product/load-replacement-products-for-order'
  await storefront.addFault({ path, do: 'fail', status: 400, times: 1 })

  const similar = mount(CartSimilarProducts, { props: { line } })
  // Similar products are asked for only after a tap, not when the component mounts.
  expect(await storefront.getCalls(path)).toEqual([])
  await similar.get('.text-button').trigger('click')
  await expect.poll(() => similar.text()).toContain('Не удалось загрузить похожие продукты')
  // The fault is used up by the first request, so trying again brings the products.
  await similar.get('.load-failure button').trigger('click')
  await expect.poll(() => similar.find('.slide .button-outline').exists()).toBe(true)
  await similar.get('.slide .button-outline').trigger('click')
  await expect.poll(() => similar.find('[data-testid=addToCartFromRecommendation]').exists()).toBe(true)
  // The similar product opens in the size of the line that it is to replace.
  expect(store.getters['product/chosenSize']!.labelSize).toBe(line.size)
  await similar.get('[data-testid=addToCartFromRecommendation]').trigger('click')
  // The replacement has another product_id and a single piece: the three pieces of the old line
  // aren't carried over.
  await expect.poll(lines).toEqual([[expect.not.toSatisfy(id => id === line.product_id), 1]])
})
