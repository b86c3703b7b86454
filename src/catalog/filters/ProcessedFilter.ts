import type { SortedFilterGroup } from '@/data/records/category'

/** A filter as the list of all filters shows it. */
export interface ProcessedFilter {
  attributeCode: string
  attributeLabel: string
  /** For the price, its range. */
  attributeOptions: SortedFilterGroup['attributes']
}
