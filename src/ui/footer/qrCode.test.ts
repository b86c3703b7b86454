/*
 * Paints the path into a bitmap and lets a decoder read it back, so the drawing is judged by its
 * text.
 */
import jsQR from 'jsqr'
import { expect, test } from 'vitest'
import { qrCode } from './qrCode'

test.for([
  'https://apps.apple.com',
  'https://play.google.com/store/apps/details?id=shop.velmora&hl=ru&referrer=utm_source%3Dsite',
])('a phone reads %s', link => {
  const { size, path } = qrCode(link)
  const scale = 4
  const side = size * scale
  const picture = new Uint8ClampedArray(side * side * 4).fill(255)
  // At scale 4 the square at "M5 6" covers the pixels 20 to 23 across and 24 to 27 down.
  for (const [, x, y] of path.matchAll(/M(\d+) (\d+)/g)) {
    for (let dot = 0; dot < scale * scale; dot++) {
      const left = Number(x) * scale + (dot % scale)
      const top = Number(y) * scale + Math.floor(dot / scale)
      // Only the three colour bytes turn black; the fourth, opacity, stays 255.
      picture.fill(0, (top * side + left) * 4, (top * side + left) * 4 + 3)
    }
  }
  expect(jsQR(picture, side, side)?.data).toBe(link)
})
