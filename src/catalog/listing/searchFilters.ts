/** Searches ask for whom the goods are. */
export const SEX_ATTRIBUTE = 'sex'
/** Filters that only searches have. */
export const EXTRA_FILTERS_SEARCH_PAGE = [SEX_ATTRIBUTE]
/** Option values by the home page's audience. */
export const SEX_ATTRIBUTE_MAPPING: Record<string, string> = { male: '2216', female: '2217' }
