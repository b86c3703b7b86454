/**
 * Has an empty state, and joins the store's types as `delivery`.
 */
export const module = {
  state: () => ({}),
}

declare module '@/data/store' {
  interface Modules {
    delivery: typeof module
  }
}
