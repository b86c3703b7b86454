/*
 * Draws every twentieth product at 348 by 522, encodes the drawings as WebP and checks their
 * average size in bytes.
 */
import { expect, test } from 'vitest'
import { getProducts } from '../assortment/products'
import { drawProduct } from './drawProduct'
import { takePhoto } from './takePhoto'

test('photos of tiles weigh about 10 KB, as a shop’s own do', async () => {
  const tiles = getProducts().filter((_, index) => index % 20 === 0)
  const photos = await Promise.all(
    tiles.map(({ record }) => takePhoto(drawProduct(record.image, 348, 522)!, 348, 522, 'webp')),
  )
  // Only the mean counts; single photos may lie outside the range.
  const average = photos.reduce((sum, { length }) => sum + length, 0) / photos.length
  expect(average).toBeGreaterThan(8_000)
  expect(average).toBeLessThan(13_000)
})
