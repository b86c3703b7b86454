/**
 * Has an empty state, and joins the store's types as `claims`.
 */
export const module = {
  state: () => ({}),
}

declare module '@/data/store' {
  interface Modules {
    claims: typeof module
  }
}
