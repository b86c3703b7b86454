import type { FancyShowRule } from '@/data/records/category'

interface ImageSize {
  imageWidth: number
  imageHeight: number
}
const size = (imageWidth: number, imageHeight: number): ImageSize => ({ imageWidth, imageHeight })

const fancyGridImageSizes: Record<'MOBILE' | 'DESKTOP', Record<string, ImageSize>> = {
  MOBILE: {
    'is-full-width-slider': size(748, 1122),
    'full-row': size(748, 1122),
    'min-left': size(240, 360),
    'min-right': size(240, 360),
    'more-left': size(494, 741),
    'more-right': size(494, 741),
  },
  DESKTOP: {
    'first-column-by-three-columns': size(442, 663),
    'second-column-by-three-columns': size(442, 663),
    'third-column-by-three-columns': size(442, 663),
    'half-left': size(678, 1017),
    'half-right': size(678, 1017),
    'half-left small-products-container': size(442, 663),
    'half-right small-products-container': size(442, 663),
    'full-row': size(1386, 2079),
    'full-row small-products-container': size(914, 1371),
  },
}

function getPhoneRow(rule: FancyShowRule) {
  if (rule.is_full_width_slider) return ['is-full-width-slider']
  if (rule.products_in_row !== 2) return ['full-row']
  if (rule.is_small_left) return ['min-left', 'more-right']
  if (rule.is_small_right) return ['more-left', 'min-right']
  return ['half-left', 'half-right']
}
function getWideRow({ products_in_row, is_small_container }: FancyShowRule) {
  if (products_in_row === 3) return ['first', 'second', 'third'].map(place => `${place}-column-by-three-columns`)
  const suffix = is_small_container ? ' small-products-container' : ''
  return (products_in_row === 2 ? ['half-left', 'half-right'] : ['full-row']).map(place => place + suffix)
}

/** Rows of different shapes in a usual listing: a class for each product, and the size of its picture. */
export class FancyGridBuilder {
  private readonly classes: string[]
  private readonly isMobile: boolean
  private readonly productsPerPage: number
  private readonly rules: FancyShowRule[]

  constructor(given: { fancyShowRules: FancyShowRule[]; isMobile: boolean; productsPerPage: number }) {
    this.isMobile = given.isMobile
    this.productsPerPage = given.productsPerPage
    this.rules = given.fancyShowRules
    this.classes = this.rules.flatMap(this.isMobile ? getPhoneRow : getWideRow)
  }

  /** Phones show all pages as one list, where the shapes begin anew with each page. */
  getClass = (index: number) => this.classes[this.isMobile ? index % this.productsPerPage : index] ?? ''

  /** Undefined for the listing's usual size. */
  getImageSize = (index: number): ImageSize | undefined =>
    fancyGridImageSizes[this.isMobile ? 'MOBILE' : 'DESKTOP'][this.classes[index % this.productsPerPage] ?? '']

  /**
   * Where a banner in front of this row stands: the index of the row's first product; undefined if none may stand
   * there.
   */
  getPlaceOfRow = (row: number) => {
    if (row > 19 || row > this.rules.length) return undefined
    const widths = this.rules
      .slice(0, row)
      .map(({ is_full_width_slider, products_in_row }) =>
        !is_full_width_slider && [2, 3].includes(products_in_row) ? products_in_row : 1,
      )
    return widths.reduce((sum, width) => sum + width, 0)
  }
}
