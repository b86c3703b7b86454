/*
 * Checks the narrowing of filters as a table: each row gives a name, the choice, the counts and
 * what should be left of one shared `available`.
 */
import { expect, test } from 'vitest'
import type { AvailableFilters, DynamicFiltersData, FilterChoice } from '../../records/category'
import { narrowFiltersByDynamicData } from './narrowFiltersByDynamicData'

const option = (value: string, count: number) => ({ value, label: value.toUpperCase(), count })
const available: AvailableFilters = {
  colour: [option('black', 5), option('white', 3), option('red', 1)],
  size: [option('46', 4), option('48', 2)],
  price: [{ from: 100, to: 900 }],
}
/**
 * Builds a choice with one filter; the labels repeat the values because narrowing does not read
 * them.
 */
const ticked = (attribute_code: string, ...value: string[]): FilterChoice => ({
  [attribute_code]: { attribute_code, value, label: value },
})
type Counts = DynamicFiltersData['filtersAggregationsMapping']

// In the third row white goes because its count is 0, while red stays with 0 because it is ticked;
// size 48 goes because the counts do not mention it.
test.for<[name: string, choice: FilterChoice, counts: Counts, left: AvailableFilters]>([
  ['nothing is chosen', {}, { colour: { black: 1 } }, available],
  ['no counts have come', ticked('colour', 'black'), {}, available],
  [
    'options without products leave, unless they are ticked',
    ticked('colour', 'red'),
    { colour: { black: 2, white: 0 }, size: { 46: 1 }, price: { min: 200, max: 300 } },
    { colour: [option('black', 2), option('red', 0)], size: [option('46', 1)], price: [{ from: 200, to: 300 }] },
  ],
  [
    'a filter without counts keeps its ticks, and one price is no range',
    ticked('colour', 'red'),
    { size: { 46: 1 }, price: { min: 200, max: 200 } },
    { colour: [option('red', 0)], size: [option('46', 1)] },
  ],
])('%s', ([, choice, filtersAggregationsMapping, left]) => {
  // `total` plays no part in the result, so any number will do.
  expect(narrowFiltersByDynamicData(available, choice, { filtersAggregationsMapping, total: 1 })).toEqual(left)
})
