/**
 * Has an empty state, and joins the store's types as `actions`.
 */
export const module = {
  state: () => ({}),
}

declare module '@/data/store' {
  interface Modules {
    actions: typeof module
  }
}
