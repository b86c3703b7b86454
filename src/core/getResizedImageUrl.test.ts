/*
 * Checks the address of a resized picture against a test store: how path and size are written into
 * it, when the placeholder or the bare path is used instead, and that the address follows changes
 * of the store.
 */
import { createTestStore } from '@tests/createTestStore'
import { expect, test } from 'vitest'
import { computed } from 'vue'
import { buildConfig } from './config'
import { getResizedImageUrl } from './getResizedImageUrl'

const images = {
  ...buildConfig.images,
  baseUrl: 'https://shop.example/mobile-img/',
  baseStaticUrl: 'https://static.example/img/',
  productPlaceholder: '/none.png',
}

// Sizes are cut to whole pixels: "150px" gives 150 and 225.9 gives 225. A full address is encoded,
// so that its own "?" doesn't begin the query of the outer one; a plain path is appended as it is.
test.for([
  ['/a.jpg', 150, 225, 'https://shop.example/mobile-img/150/225/resize/a.jpg'],
  ['/a.jpg', '150px', 225.9, 'https://shop.example/mobile-img/150/225/resize/a.jpg'],
  [
    'https://b.example/a.jpg?v=1',
    1,
    2,
    'https://shop.example/mobile-img/1/2/resizehttps%3A%2F%2Fb.example%2Fa.jpg%3Fv%3D1',
  ],
  ['/catalog/productno_selection', 1, 2, '/none.png'],
  ['', 1, 2, '/none.png'],
  [undefined, 1, 2, '/none.png'],
] as const)('%s, %s x %s', ([path, width, height, url]) => {
  createTestStore({ images })
  expect(getResizedImageUrl(path, width, height)).toBe(url)
})

test('the address follows what the browser can show and where pictures are served', async () => {
  const store = createTestStore({ images })
  // Both expectations read the same computed value, so the second holds only if the store's
  // changes reach it.
  const url = computed(() => getResizedImageUrl('/a.jpg', 1, 2))
  expect(url.value).toContain('/resize/')
  await store.dispatch('client-device/updSupportWebPStatus', true)
  store.state.configs.isStaticDomainActive = true
  expect(url.value).toBe('https://static.example/img/1/2/resizeWebP/a.jpg')
})

test('pictures may be used as they are', () => {
  createTestStore({ images: { ...images, useExactUrlsNoProxy: true } })
  expect(getResizedImageUrl('/a.jpg', 1, 2)).toBe('/a.jpg')
})
