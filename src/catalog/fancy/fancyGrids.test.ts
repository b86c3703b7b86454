/*
 * Checks by index which CSS class and image size a product gets in the two grid builders, one with
 * phone rows that start afresh on each page, one with rows set by `view_type`. The methods go to
 * `map` without their grid, so they must work detached from it.
 */
import { expect, test } from 'vitest'
import type { FancyViewShowRule } from '@/data/records/category'
import { FancyGridBuilder } from '../view/FancyGridBuilder'
import { FancyViewGridBuilder } from './FancyViewGridBuilder'

test('on a phone each page of a listing repeats the rows of its category', () => {
  const rules = [
    { products_in_row: 3, is_full_width_slider: true },
    { products_in_row: 2, is_small_left: true },
    { products_in_row: 2 },
    { products_in_row: 1 },
  ]
  const grid = new FancyGridBuilder({ fancyShowRules: rules, isMobile: true, productsPerPage: 12 })
  const classes = ['is-full-width-slider', 'min-left', 'more-right', 'half-left', 'half-right', 'full-row', '']
  expect(classes.map((_, index) => grid.getClass(index))).toEqual(classes)
  // The slider takes one place, so the four rules fill places 0 to 5. With 12 products a page, 15
  // and 27 are both place 3 of their page.
  expect([15, 27].map(grid.getClass)).toEqual(['half-left', 'half-left'])
  expect([13, 3].map(grid.getImageSize)).toEqual([{ imageWidth: 240, imageHeight: 360 }, undefined])
  expect([0, 1, 2, 4, 5].map(grid.getPlaceOfRow)).toEqual([0, 1, 3, 6, undefined])
})

test('a row that contradicts itself spoils no other', () => {
  const rules = [
    { products_in_row: 4, view_type: 'TWO_BIG' },
    { products_in_row: 3, view_type: 'TWO_BIG_ONE_SMALL' },
  ] as FancyViewShowRule[]
  const grid = new FancyViewGridBuilder({ fancyShowRules: rules })
  // The first row gets no class but still takes indexes 0 to 3, so the second starts at 4.
  expect([0, 3, 4, 6, 7].map(grid.getClass)).toEqual([
    '',
    '',
    'two-big-one-small first-column',
    'two-big-one-small third-column',
    '',
  ])
  expect([3, 4, 6, 7].map(index => grid.getImageSize(index).imageWidth)).toEqual([614, 614, 298, 614])
})
