/*
 * Checks that either path stands in for a missing one, be it empty or undefined, and that a
 * leading slash is not doubled in the address.
 */
import { createTestStore } from '@tests/createTestStore'
import { expect, test } from 'vitest'
import { bannerPicture } from './bannerPicture'

test.for([
  ['a.jpg', '/b.jpg', 'a.jpg', 'b.jpg'],
  ['a.jpg', '', 'a.jpg', 'a.jpg'],
  [undefined, 'b.jpg', 'b.jpg', 'b.jpg'],
] as const)('of %s and %s, wide windows get %s, and narrow ones %s', ([wide, narrow, src, mobile]) => {
  createTestStore()
  expect(bannerPicture([wide, narrow], [1920, 868], [768, 512])).toEqual({
    src: `/mobile-img/1920/868/resize/${src}`,
    mobile: `/mobile-img/768/512/resize/${mobile}`,
  })
})
