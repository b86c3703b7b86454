// Keys in local storage.
export const currentUserKey = 'shop/user/current-user'
export const userTokenKey = 'shop/user/current-token'
/** What was searched for: last, and before. */
export const lastSearchKey = 'shop/user/searchQuery'
export const searchHistoryKey = 'shop/user/searchQueryHistory'
/** In front of "/token", "/id" and "/isMainDevice" of the push registration. */
export const pushKeyPrefix = 'shop/user/firebase'
export const pushIdKey = 'shop/user/firebase/id'

/** The permission with which a customer refuses push messages. */
export const deniedNotificationStatus = 'denied'
/** The customer's own attribute that holds the id under which bonuses are kept. */
export const contactIdAttribute = 'bpm_contact_id'
