/*
 * Merges a link's option into a copy of the applied filters and lets `SeoFilterPathBuilder` turn
 * the result into a path and query. The merge happens once, in the constructor, so each link needs
 * a builder of its own, made from the current choice.
 */
import { ownValue } from '@/core/ownValue'
import type { FilterChoice, OptionsEntry } from '@/data/records/category'
import type { Store } from '@/data/store'
import { SeoFilterPathBuilder } from '../listing/SeoFilterPathBuilder'

interface HiddenLink {
  store: Store
  /** One attribute with one option. */
  filterForHiddenLink: Record<string, OptionsEntry>
}

/** Writes the address that the listing would have with one more option. */
export class HiddenLinkFilterPathBuilder {
  private builder: SeoFilterPathBuilder

  constructor({ store: { getters }, filterForHiddenLink }: HiddenLink) {
    const actualChosenFilters = getters['category/getChosenFilters']
    this.builder = new SeoFilterPathBuilder({
      attributeListByCode: getters['attribute/attributeListByCode'],
      attributesPriorityByFilterNameMapping: getters['attribute/attributesPriorityByFilterNameMapping'],
      chosenFilters: this.initChosenFilters({ actualChosenFilters, filterForHiddenLink }),
    })
  }

  private initChosenFilters({
    actualChosenFilters,
    filterForHiddenLink,
  }: Pick<HiddenLink, 'filterForHiddenLink'> & { actualChosenFilters: FilterChoice }): FilterChoice {
    // The copy and the new arrays below leave the store's own choice as it is.
    const filters = { ...actualChosenFilters }
    for (const [attribute_code, { label, value }] of Object.entries(filterForHiddenLink)) {
      const chosen = ownValue(filters, attribute_code)
      // Options join those already chosen: value 2 after a chosen 1 gives 1, 2. An entry without
      // `value`, such as a price range, is replaced.
      const before = chosen && 'value' in chosen ? chosen : { label: [], value: [] }
      filters[attribute_code] = {
        attribute_code,
        label: [...before.label, ...label],
        value: [...before.value, ...value],
      }
    }
    return filters
  }

  generateSplitFilterPathAndQuery() {
    return this.builder.generateSplitFilterPathAndQuery()
  }
}
