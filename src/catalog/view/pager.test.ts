/*
 * Checks the pager's row of links, written as one line of text, and the query that leads to
 * another page.
 */
import { expect, test } from 'vitest'
import { getPageQuery, getPagerLinks } from './pager'

test.for([
  [2, 1, '1* 2'],
  [3, 2, '1 2* 3'],
  [4, 4, '1 ...(2) 3 4*'],
  [5, 1, '1* 2 3 ...(3) 5'],
  [5, 2, '1 2* 3 ...(4) 5'],
  [5, 3, '1 2 3* 4 5'],
  [5, 5, '1 ...(3) 4 5*'],
  [8, 4, '1 ...(2) 3 4* 5 ...(6) 8'],
  [8, 6, '1 ...(4) 5 6* 7 8'],
  [4, 999, '1 ...(2) 3 4'],
] as const)('of %i pages, page %i has the row %s', ([pages, page, row]) => {
  // Page 999 of 4 is drawn as page 4, but no link equals 999, so that row has no star.
  const write = ({ page: to, isBreak }: { page: number; isBreak?: boolean }) =>
    isBreak ? `...(${to})` : `${to}${to === page ? '*' : ''}`
  expect(
    getPagerLinks(pages, page - 1)
      .map(write)
      .join(' '),
  ).toBe(row)
})

test('another page keeps filters and sort', () => {
  const query = { sort_type: 'price_rule', p: '3', sp: '1', price: '1-2' }
  // Page 1 goes without p, and sp is dropped.
  expect(JSON.stringify(getPageQuery(query, 1))).toBe('{"sort_type":"price_rule","price":"1-2"}')
  expect(JSON.stringify(getPageQuery(query, 4))).toBe('{"p":"4","sort_type":"price_rule","price":"1-2"}')
})
