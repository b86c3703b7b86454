/*
 * Checks the addresses of a product's thumbnail for wide windows and phones, with default and
 * custom sizes. The composable runs in the `setup` of an empty component, because it needs the
 * store that the plugin provides.
 */
import { createTestStore } from '@tests/createTestStore'
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { category } from '@/data/modules/category/category'
import { type ImageSizes, useThumbnailSize } from './useThumbnailSize'

const custom = { width: { default: 300, mobile: 250 }, height: { default: 450, mobile: 400 } }

// With one card in a row the phone's size is 420/666 even where custom sizes say 250/400, while
// the wide size stays 300/450. A product without an image still gets an address, which ends after
// "product".
test.for<[string, ImageSizes | undefined, number, string, string]>([
  ['/a.jpg', undefined, 2, '628/942', '348/552'],
  ['/a.jpg', custom, 2, '300/450', '250/400'],
  ['/a.jpg', custom, 1, '300/450', '420/666'],
  ['', undefined, 2, '628/942', '348/552'],
])('%s, sizes %o, %i in a row', ([image, customImageSizes, inRow, desktop, mobile]) => {
  const store = createTestStore()
  store.register('category', category)
  store.state.category.view.selectedNumberOfCards = inRow
  const page = mount(
    {
      setup: () => useThumbnailSize({ product: image ? { image } : {}, customImageSizes }),
      render: () => null,
    },
    { global: { plugins: [store] } },
  )
  const path = `/resize/catalog/product${image}`
  expect(page.vm.thumbnailPicture).toEqual({
    src: `/mobile-img/${desktop}${path}`,
    mobile: `/mobile-img/${mobile}${path}`,
  })
})
