/**
 * Who prepares a listing's page asks this question anew (`newestOnly`). The steps of an overtaken preparation find that
 * out (`stillNewest`) and leave the store as it is.
 */
export const listingQuestion = 'listing page'
