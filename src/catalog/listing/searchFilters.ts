/** The filter by audience, which only searches have. */
export const SEX_ATTRIBUTE = 'sex'
export const EXTRA_FILTERS_SEARCH_PAGE = [SEX_ATTRIBUTE]
/** Option values by the home page's audience. */
export const SEX_ATTRIBUTE_MAPPING: Record<string, string> = { male: '2216', female: '2217' }
