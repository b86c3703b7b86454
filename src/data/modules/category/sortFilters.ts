import type { AvailableFilters, SortedFilterGroup } from '../../records/category'

/**
 * These filters come first, in this order; all others follow as the server sent them. Wide screens show the first four
 * above the products, with counts.
 */
const fixedFilterOrder = [
  'pexo_category',
  'product_size',
  'price',
  'color_swatches',
  'pexo_s137',
  'pexo_s145',
  'pexo_s142',
  'pexo_s131',
  'source_code',
  'manufacturer',
  'reviewed',
]

const placeOf = (code: string) => fixedFilterOrder.indexOf(code) + 1 || fixedFilterOrder.length + 1

export const sortFilters = (filters: AvailableFilters): SortedFilterGroup[] =>
  Object.entries(filters)
    .map(([attributeCode, attributes]) => ({ attributeCode, attributes }))
    .sort((a, b) => placeOf(a.attributeCode) - placeOf(b.attributeCode))
