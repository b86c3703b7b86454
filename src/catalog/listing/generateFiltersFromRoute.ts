/*
 * Reads path segments first and then the query into one choice, through the shared inner `choose`.
 * Words are looked up with `findOption`, and a word or key that leads nowhere is skipped, so a bad
 * address gives fewer filters and no error.
 */
import type { LocationQuery } from 'vue-router'
import { ownValue } from '@/core/ownValue'
import type { Attribute, FilterChoice, OptionsEntry, PriceEntry } from '@/data/records/category'
import { AVAILABILITY_ATTRIBUTE, SOURCE_CODE_ATTRIBUTE, SOURCE_QUERY_KEY } from './filterAttributes'
import { findOption } from './findOption'

interface ListingAddress {
  /** The path's segments behind the category. */
  pathCollection: string[]
  query: LocationQuery
  attributeListByCode: Record<string, Attribute>
  attributesByFilterName: Record<string, string>
}

/**
 * These keys belong to paging, sorting and search, and are skipped even if an attribute has such a
 * code.
 */
const ownKeys = ['p', 'sort_type', 'sort_dir', 'q', 'cat']

/** The filters that an address names; unknown ones are left out. */
export function generateFiltersFromRoute(address: ListingAddress): FilterChoice {
  const { pathCollection, query, attributeListByCode, attributesByFilterName } = address
  const choice: FilterChoice = {}

  function choose(code: string, word: string, ...keys: ('value' | 'seo')[]) {
    const option = findOption(ownValue(attributeListByCode, code), word, ...keys)
    if (!option) return
    choice[code] ??= { attribute_code: code, value: [], label: [] }
    const { value, label } = choice[code] as OptionsEntry
    // The same option may be named in the path and again in the query; value and label have to
    // stay in step.
    if (value.includes(option.value)) return
    value.push(option.value)
    label.push(option.label)
  }

  for (const segment of pathCollection) {
    // The first hyphen ends the name, and the rest is joined again: "cvet-temno-siniy" gives
    // "cvet" and "temno-siniy".
    const [name, ...words] = segment.split('-')
    const code = ownValue(attributesByFilterName, name) ?? name
    if (code === AVAILABILITY_ATTRIBUTE) choose(code, words.join('-'), 'value', 'seo')
    else choose(code, words.join('-'), 'seo', 'value')
  }
  for (const [key, given] of Object.entries(query)) {
    const code = key === SOURCE_QUERY_KEY ? SOURCE_CODE_ATTRIBUTE : key
    if (ownKeys.includes(code) || !ownValue(attributeListByCode, code)) continue
    // Repeated keys and comma lists become one list: `a=1&a=2,3` gives 1, 2, 3.
    const words = [given].flat().join().split(',')
    if (code === 'price') {
      const entry = readPrice(words[0])
      if (entry) choice.price = entry
    } else for (const word of words) choose(code, word, 'value', 'seo')
  }
  return choice
}

/** "1000-5000"; either side may be missing, and both may stand the other way round. */
function readPrice(text: string): PriceEntry | undefined {
  // A bound that isn't a plain number becomes empty: "-5000" gives '' and "5000".
  const [from, to] = text.split('-').map(bound => (/^\d+(\.\d+)?$/.test(bound) ? bound : ''))
  if (!Number(from) && !Number(to)) return undefined
  // An empty upper bound counts as 0 and must not cause a swap.
  const isReversed = Number(to) && Number(from) > Number(to)
  return { attribute_code: 'price', ...(isReversed ? { from: to, to: from } : { from, to }) }
}
