import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { getSortedAvailableSizes } from '@/data/products/getSortedAvailableSizes'
import { prepareProducts } from '@/data/products/prepareProduct'
import type { ProductListReply } from '@/data/records/product'
import ProductLookContent from './ProductLookContent.vue'

test('the chosen sizes go into the cart once; what the storefront refuses stays chosen', async () => {
  const { store, router, storefront, esTaskClient, mount } = await openApp()
  await store.need('product')
  const path = '/elastic/product/load-products-for-catalog'
  const { items } = await esTaskClient.post<ProductListReply>(path, { categoryIds: [], size: 3 })
  const relatedProducts = prepareProducts({ products: items, baseUrl: '', prefixUrl: '' }).map(product => ({
    ...product,
    sortedAvailableSizes: getSortedAvailableSizes(product),
  }))
  const look = mount(ProductLookContent, { props: { relatedProducts } })
  const lines = look.findAll('li')
  const isTicked = () => lines.map(line => line.get<HTMLInputElement>('input').element.checked)

  await lines[0].get('input').setValue(true) // without a size it means nothing
  expect(isTicked()).toEqual([false, false, false])
  await lines[0].findAll('.size-tile')[0].trigger('click')
  await lines[1].findAll('.size-tile')[0].trigger('click')
  await lines[1].findAll('.size-tile')[1].trigger('click')
  expect(isTicked()).toEqual([true, true, false])

  await storefront.sellOut(relatedProducts[1].sortedAvailableSizes[1].entity_id)
  const button = look.get('[data-testid=lookAddToCart]')
  await Promise.all([button.trigger('click'), button.trigger('click')])
  await expect.poll(isTicked).toEqual([false, true, false])
  expect(await storefront.getCalls('/api/cart/add-items')).toHaveLength(1)
  expect(store.getters['notification/notifications']).toMatchObject([{ type: 'warning' }])

  await lines[1].findAll('.size-tile')[0].trigger('click')
  await button.trigger('click')
  await expect.poll(() => router.currentRoute.value.path).toBe('/cart')
})
