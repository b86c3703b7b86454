/*
 * Mounts the look's list in a test app with three products from the storefront's catalogue and
 * works it as a customer would, by size tiles, boxes and the cart button. The tests then compare
 * the ticks, the store's cart, the route and the calls that reached the storefront. `openLook`
 * prepares all of this and lets a test change the raw products before they are prepared.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { getSortedAvailableSizes } from '@/data/products/getSortedAvailableSizes'
import { prepareProducts } from '@/data/products/prepareProduct'
import type { Product } from '@/data/records/product'
import ProductLookContent from './ProductLookContent.vue'

/** Three products to choose from. */
async function openLook(change = (product: Product) => product) {
  const app = await openApp()
  await app.store.need('product')
  const path = '/elastic/product/load-products-for-catalog'
  const { items } = await app.esTaskClient.post<{ items: Product[] }>(path, { categoryIds: [], size: 3 })
  const products = items.map(change)
  const relatedProducts = prepareProducts({ products, baseUrl: '', prefixUrl: '' }).map(product => ({
    ...product,
    sortedAvailableSizes: getSortedAvailableSizes(product),
  }))
  const look = app.mount(ProductLookContent, { props: { relatedProducts } })
  const lines = look.findAll('li')
  const isTicked = () => lines.map(line => line.get<HTMLInputElement>('input').element.checked)
  return { ...app, relatedProducts, look, lines, isTicked }
}

test('a size that is gone can not be chosen, and the last one that is left chooses itself', async () => {
  // Leaves each product only its second size, so that a press on the box has exactly one size to
  // take.
  const { lines, isTicked } = await openLook(product => ({
    ...product,
    configurable_children: product.configurable_children?.map((size, index) => ({
      ...size,
      childAvailableForOnlineBuy: index === 1,
    })),
  }))
  // The first tile is a size that is gone: pressing it must not tick the product.
  await lines[0].findAll('.size-tile')[0].trigger('click')
  expect(isTicked()).toEqual([false, false, false])
  await lines[0].get('input').setValue(true)
  expect(isTicked()).toEqual([true, false, false])
  expect(lines[0].findAll('.size-tile:not(.gone)[aria-pressed=true]')).toHaveLength(1)
})

test('the page’s own thing goes along in the chosen size, unless it is in the cart', async () => {
  const { store, look, mount, relatedProducts, router } = await openLook()
  // This look was mounted before the store had a current product. It is mounted again below, once
  // the page's own product and size are set.
  look.unmount()
  await store.dispatch('product/fetchOriginalProduct', { url_key: relatedProducts[0].url_key })
  const size = relatedProducts[0].sortedAvailableSizes.findLast(({ isGone }) => !isGone)!
  await store.dispatch('product/setupProduct', { selectSize: size.id })
  // Leaves out the first product, which is now the page's own and would otherwise be offered
  // twice.
  const open = () => mount(ProductLookContent, { props: { relatedProducts: relatedProducts.slice(1) } })
  const first = open()
  expect(first.get('.look-header').text()).toContain(`Размер ${size.label}`)
  await first.get('[data-testid=lookAddToCart]').trigger('click')
  await expect.poll(() => router.currentRoute.value.path).toBe('/cart')
  // Nothing in the list was ticked, so the page's own size is all that may have gone into the
  // cart.
  expect(store.state.basket.productIdsInCart).toEqual([size.entity_id])
  first.unmount()
  // With its own thing in the cart and nothing ticked, a newly opened look has nothing to add.
  const button = open().get('[data-testid=lookAddToCart]')
  expect(button.attributes('disabled')).toBeDefined()
  // Fills the cart's items in the store, from which the next line takes the one to remove.
  await store.dispatch('basket/fetchItems')
  await store.dispatch('basket/removeItem', { product: store.state.basket.items.items[0] })
  await expect.poll(() => button.attributes('disabled')).toBeUndefined()
})

test.for(['comes', 'is lost'])(
  'the chosen sizes go into the cart once; what is refused stays chosen: the answer %s',
  async answer => {
    const { store, router, storefront, relatedProducts, look, lines, isTicked } = await openLook()
    // The fault strikes once, so the second attempt further down gets its answer. Both cases
    // expect the same ticks, calls and warning.
    if (answer === 'is lost') await storefront.addFault({ path: '/api/cart/add-items', do: 'lose', times: 1 })

    await lines[0].get('input').setValue(true) // a tick without a size chooses nothing
    expect(isTicked()).toEqual([false, false, false])
    await lines[0].findAll('.size-tile')[0].trigger('click')
    await lines[1].findAll('.size-tile')[0].trigger('click')
    // Another size of the same product replaces the one before, since a product is chosen in one
    // size at most.
    await lines[1].findAll('.size-tile')[1].trigger('click')
    expect(isTicked()).toEqual([true, true, false])

    // Sells out the size only after it was chosen, so the refusal comes from the storefront and
    // not from a disabled tile.
    await storefront.sellOut(relatedProducts[1].sortedAvailableSizes[1].entity_id)
    const button = look.get('[data-testid=lookAddToCart]')
    // Two presses at once: the second must not send another request while the first is running.
    await Promise.all([button.trigger('click'), button.trigger('click')])
    // The first product went into the cart and loses its tick; the refused one keeps its own.
    await expect.poll(isTicked).toEqual([false, true, false])
    expect(await storefront.getCalls('/api/cart/add-items')).toHaveLength(1)
    expect(store.getters['notification/notifications']).toMatchObject([{ type: 'warning' }])

    // Swaps the refused size for one still on sale. Now nothing is refused, and the cart opens.
    await lines[1].findAll('.size-tile')[0].trigger('click')
    await button.trigger('click')
    await expect.poll(() => router.currentRoute.value.path).toBe('/cart')
  },
)
