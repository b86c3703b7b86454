import { createStorage } from './createStorage'

/** What one tab remembers: it outlives reloads and other sites' pages. */
export const tabStorage = createStorage(() => sessionStorage)
