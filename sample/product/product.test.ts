/*
 * Compares what customers are told in one place with the sums behind it, over the whole
 * assortment: discounts against the price drop, and generated reviews against the rating on the
 * tile.
 */
import { expect, test } from 'vitest'
import { getProducts } from '../assortment/products'
import { reviewsOf } from './reviewsOf'
import { sizeInCity } from './sizeInCity'

test('what each size tells adds up', () => {
  for (const product of getProducts()) {
    const { regular_price, price_rule, discount_info } = sizeInCity(product, product.sizes[0], 1)
    const told = discount_info.reduce((sum, { amount }) => sum + amount!, 0)
    expect(regular_price - price_rule!).toBe(told)
  }
})

test('there are as many reviews as the tile says, with its average', () => {
  for (const product of getProducts()) {
    const { rating_count, rating_summary } = product.record
    const reviews = reviewsOf(product)
    expect(reviews).toHaveLength(rating_count!)
    const sum = reviews.reduce((sum, review) => sum + review.rating_summary, 0)
    // With no reviews the left side is 0 instead of NaN from 0 / 0, so such a product needs a
    // rating of 0.
    expect(reviews.length && Math.round(sum / reviews.length)).toBe(rating_summary)
  }
})
