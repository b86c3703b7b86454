/**
 * Has an empty state, and joins the store's types as `returns`.
 */
export const module = {
  state: () => ({}),
}

declare module '@/data/store' {
  interface Modules {
    returns: typeof module
  }
}
