import type { FancyViewShowRule } from '@/data/records/category'

const size = (imageWidth: number, imageHeight: number) => ({ imageWidth, imageHeight })
const SMALL = size(298, 447)
const MIDDLE = size(456, 684)
const BIG = size(614, 921)

/** Kinds of rows, with the sizes of their products from left to right. */
const patterns: Record<string, (typeof BIG)[]> = {
  SMALL_MIDDLE_BIG_MIDDLE: [SMALL, MIDDLE, BIG, MIDDLE],
  BIG_MIDDLE_SMALL_MIDDLE: [BIG, MIDDLE, SMALL, MIDDLE],
  MIDDLE_BIG_MIDDLE_SMALL: [MIDDLE, BIG, MIDDLE, SMALL],
  TWO_BIG_ONE_SMALL: [BIG, BIG, SMALL],
  THREE_SMALL: [SMALL, SMALL, SMALL],
  TWO_BIG: [BIG, BIG],
}
const columns = ['first-column', 'second-column', 'third-column', 'fourth-column']

/**
 * Rows of two to four products of different sizes. If a row's number of products doesn't fit its kind, they look as in
 * any listing; so do products without a row.
 */
export class FancyViewGridBuilder {
  private readonly tiles: { class: string; size: typeof BIG }[]

  constructor({ fancyShowRules }: { fancyShowRules: FancyViewShowRule[] }) {
    this.tiles = fancyShowRules.flatMap(({ products_in_row: count, view_type }) => {
      const sizes = Object.hasOwn(patterns, view_type) ? patterns[view_type]! : []
      if (sizes.length !== count) return Array.from({ length: count || 1 }, () => ({ class: '', size: BIG }))
      const view = view_type.toLowerCase().replaceAll('_', '-')
      return sizes.map((size, position) => ({ class: `${view} ${columns[position]}`, size }))
    })
  }
  getClass = (index: number) => this.tiles[index]?.class ?? ''
  getImageSize = (index: number) => this.tiles[index]?.size ?? BIG
}
