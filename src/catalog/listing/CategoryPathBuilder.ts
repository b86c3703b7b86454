/*
 * Hands the store's attributes and applied filters to `SeoFilterPathBuilder` and passes on its
 * path and query. The getters are read once, in the constructor, so create it after the filters
 * have been applied.
 */
import type { Store } from '@/data/store'
import { SeoFilterPathBuilder } from './SeoFilterPathBuilder'

/** Writes the listing's filters into an address. Loads when filters are first applied. */
export class CategoryPathBuilder {
  private builder: SeoFilterPathBuilder

  constructor({ store: { getters } }: { store: Store }) {
    this.builder = new SeoFilterPathBuilder({
      attributeListByCode: getters['attribute/attributeListByCode'],
      chosenFilters: getters['category/getChosenFilters'],
      attributesPriorityByFilterNameMapping: getters['attribute/attributesPriorityByFilterNameMapping'],
    })
  }

  generateSplitFilterPathAndQuery() {
    return this.builder.generateSplitFilterPathAndQuery()
  }
}
