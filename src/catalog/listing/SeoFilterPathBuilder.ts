import { ownValue } from '@/core/ownValue'
import type { Attribute, AttributeOption, FilterChoice } from '@/data/records/category'
import { AVAILABILITY_ATTRIBUTE, SOURCE_CODE_ATTRIBUTE, SOURCE_QUERY_KEY } from './filterAttributes'
import { findOption } from './findOption'

interface FilterPathAndQuery {
  /** Empty, or segments that each begin with "/". */
  filterPath: string
  filterQuery: Record<string, string>
}

interface FilterSource {
  attributeListByCode: Record<string, Attribute>
  chosenFilters: FilterChoice
  /** By the filter's name in paths; the lowest number stands first. */
  attributesPriorityByFilterNameMapping: Record<string, number>
}

/** The chosen options of one attribute. */
interface ProcessedFilter {
  attribute: Attribute
  options: AttributeOption[]
}

/** Writes chosen filters into an address: `generateFiltersFromRoute` reads them back. */
export class SeoFilterPathBuilder {
  constructor(private source: FilterSource) {}

  generateSplitFilterPathAndQuery(): FilterPathAndQuery {
    const filters = this.generateSelectedOptionProcessedMapping()
    const { inPath, inQuery } = this.generateProcessedFilters(filters)
    return { filterPath: this.generatePathByFilters(inPath), filterQuery: this.generateQueryByFilters(inQuery) }
  }

  generateSelectedOptionProcessedMapping(): ProcessedFilter[] {
    return Object.entries(this.source.chosenFilters).flatMap(([code, entry]) => {
      const attribute = ownValue(this.source.attributeListByCode, code)
      if (!attribute || !('value' in entry)) return []
      return [{ attribute, options: entry.value.flatMap(value => findOption(attribute, value, 'value') ?? []) }]
    })
  }

  generateProcessedFilters(filters: ProcessedFilter[]) {
    const keep = (isInPath: boolean) =>
      filters.map(({ attribute, options }) => ({
        attribute,
        options: options.filter(option => hasPathSegment(attribute, option) === isInPath),
      }))
    return { inPath: keep(true), inQuery: keep(false) }
  }

  generatePathByFilters(filters: ProcessedFilter[]) {
    const segments = filters.flatMap(({ attribute, options }) =>
      options.map(option => singleFilterPath(attribute, option)),
    )
    return this.sortPathByPriority(segments)
      .map(segment => `/${segment}`)
      .join('')
  }

  /** Sorted, so that search engines see one address for one choice. Segments without a priority come first. */
  sortPathByPriority(segments: string[]) {
    const priorities = this.source.attributesPriorityByFilterNameMapping
    const priorityOf = (segment: string) => ownValue(priorities, segment.split('-')[0]) || 0
    return segments.toSorted((a, b) => {
      const difference = priorityOf(a) - priorityOf(b)
      return difference || (priorityOf(a) && a !== b ? (a < b ? -1 : 1) : 0)
    })
  }

  generateQueryByFilters(filters: ProcessedFilter[]) {
    const query: Record<string, string> = {}
    for (const { attribute, options } of filters) {
      const key = generateQueryKeyByAttributeKey(attribute.attribute_code)
      if (options.length) query[key] = options.map(({ value }) => value).join()
    }
    const price = ownValue(this.source.chosenFilters, 'price')
    if (price && !('value' in price) && (Number(price.from) || Number(price.to))) {
      query.price = `${price.from ?? ''}-${price.to ?? ''}`
    }
    return query
  }
}

const generateQueryKeyByAttributeKey = (code: string) => (code === SOURCE_CODE_ATTRIBUTE ? SOURCE_QUERY_KEY : code)
const singleFilterPath = ({ filter_name, attribute_code }: Attribute, { value, seo }: AttributeOption) =>
  `${filter_name}-${attribute_code === AVAILABILITY_ATTRIBUTE ? value : seo}`

/**
 * Whether an option may stand in the path: it has to be read back as the same option, and not as a part of the
 * category's path. All others go into the query.
 */
function hasPathSegment(attribute: Attribute, { value, seo }: AttributeOption) {
  const { attribute_code, filter_name } = attribute
  if (!seo || !filter_name || attribute_code === SOURCE_CODE_ATTRIBUTE) return false
  return !/[-/]/.test(filter_name) && !/[/?#%]/.test(seo) && findOption(attribute, seo, 'seo')?.value === value
}
