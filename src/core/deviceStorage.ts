import { createStorage } from './createStorage'

/** What this device remembers. */
export const deviceStorage = createStorage(() => localStorage)
