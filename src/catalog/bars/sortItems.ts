/*
 * Holds the sort orders that listings can offer, with their labels. A listing's codes become items
 * through `getSortItems`, while a chosen sort finds its label through the key built from its type
 * and direction.
 */
import type { SortChoice } from '@/data/records/category'

export interface SortItem extends SortChoice {
  id: number
  /** "price_rule:asc" */
  key: string
  label: string
}

const item = (id: number, type: string, direction: string, label: string): SortItem => ({
  id,
  type,
  direction,
  key: `${type}:${direction}`,
  label,
})

/** The category's own order. */
export const defaultSortItem: SortItem = { ...item(1, 'default', '', 'По умолчанию'), key: 'updated_at:desc' }

/** What a category's sort codes offer. */
const sortItemsByCode: Record<string, SortItem[]> = {
  new: [item(3, 'new', 'desc', 'Новинки по убыванию'), item(2, 'new', 'asc', 'Новинки по возрастанию')],
  price_rule: [item(4, 'price_rule', 'asc', 'Цена по возрастанию'), item(5, 'price_rule', 'desc', 'Цена по убыванию')],
  discount: [item(6, 'discount', 'asc', 'Скидка по возрастанию'), item(7, 'discount', 'desc', 'Скидка по убыванию')],
  popular: [item(8, 'popular', 'desc', 'Популярность по убыванию')],
  reviews: [item(9, 'review', 'desc', 'Отзывы по убыванию')],
  rating: [item(10, 'rating', 'desc', 'Рейтинг по убыванию')],
}
/**
 * The default order is found under "updated_at:desc", not under its type "default".
 */
const labels = new Map(
  [defaultSortItem, ...Object.values(sortItemsByCode).flat()].map(({ key, label }) => [key, label]),
)

/** Searches have no category that says how they may be sorted. */
export const searchSortCodes = ['new', 'discount']

/**
 * Items keep the order of the codes, and unknown codes are skipped. The own-property check matters
 * for names such as "constructor", which would otherwise yield an inherited function.
 */
export const getSortItems = (codes: string[]) =>
  codes.flatMap(code => (Object.hasOwn(sortItemsByCode, code) ? sortItemsByCode[code]! : []))

/**
 * Empty parts leave no stray colon: type "new" without a direction gives "new", and an empty sort
 * gives "".
 */
export const getSortKey = ({ type, direction }: SortChoice) => [type, direction].filter(Boolean).join(':')
/** Also for a sort that this listing doesn't offer. */
export const getSortLabel = (sort: SortChoice) => labels.get(getSortKey(sort)) ?? ''

export const isSameSort = (one: SortChoice, other: SortChoice) =>
  one.type === other.type && one.direction === other.direction
