/**
 * Has an empty state, and joins the store's types as `reviews`.
 */
export const module = {
  state: () => ({}),
}

declare module '@/data/store' {
  interface Modules {
    reviews: typeof module
  }
}
