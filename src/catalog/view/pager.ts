import type { LocationQuery } from 'vue-router'

/** A link of the row: to a page, or a break that stands for the pages between. Pages count from 1. */
interface PagerLink {
  page: number
  isBreak?: boolean
  testId?: string
}

/** The row of links between the arrows: first page, neighbours of the current one, last page. */
export function getPagerLinks(pagesCount: number, currentPageIndex: number): PagerLink[] {
  const current = Math.min(currentPageIndex + 1, pagesCount) // an address may name a page that isn't there
  const around = current === 1 ? [2, 3] : [current - 1, current, current + 1]
  const pageList = around.filter(page => page > 1 && page < pagesCount)
  const hasLastBreak = pagesCount > 4 && pagesCount - current > 2
  return [
    { page: 1 },
    ...(current > 3 ? [{ page: current - 2, isBreak: true }] : []),
    ...pageList.map((page, index) => ({ page, testId: `paginationIndex-${index}` })),
    ...(hasLastBreak ? [{ page: current + 2, isBreak: true }] : []),
    { page: pagesCount },
  ]
}

/** The query of another page of the same listing. */
export function getPageQuery({ p: _, sp: __, ...others }: LocationQuery, page: number) {
  return page > 1 ? { p: String(page), ...others } : others
}
