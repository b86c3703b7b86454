export interface ReviewSortOption {
  id: string
  value: string
}

/** The sort orders of reviews. The first one holds when the page opens. */
export const sortOptions: ReviewSortOption[] = [
  { id: 'news_review', value: 'Сначала новые' },
  { id: 'odl_review', value: 'Сначала старые' },
  { id: 'high_rating', value: 'Сначала с высокой оценкой' },
  { id: 'low_rating', value: 'Сначала с низкой оценкой' },
]

/** The orders in the server's words. */
export const sortKeys: Record<string, string> = {
  news_review: 'created_at:desc',
  odl_review: 'created_at:asc',
  high_rating: 'rating_summary:desc',
  low_rating: 'rating_summary:asc',
}

export const optionOfKey = (key: string) => sortOptions.find(({ id }) => sortKeys[id] === key) ?? sortOptions[0]!
