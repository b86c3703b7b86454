import type { AvailableFilters, SortedFilterGroup } from '../records/category'

/** These filters come first, in this order; all others follow as the server sent them. */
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

export function sortFilters(filters: AvailableFilters): SortedFilterGroup[] {
  const codes = Object.keys(filters)
  return [
    ...fixedFilterOrder.filter(code => Object.hasOwn(filters, code)),
    ...codes.filter(code => !fixedFilterOrder.includes(code)),
  ].map(attributeCode => ({ attributeCode, attributes: filters[attributeCode] }))
}
