/** Views of a category; one with `fancy_view_show_rules` has the second. */
export const defaultCategoryView = 'default-category-view'
export const fancyCategoryView = 'fancy-category-view'

/** Cards in a row of a listing. */
export const cardsInRow = { desktop: 4, phone: 2 }
