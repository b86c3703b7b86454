/**
 * Has an empty state, and joins the store's types as `bonuses`.
 */
export const module = {
  state: () => ({}),
}

declare module '@/data/store' {
  interface Modules {
    bonuses: typeof module
  }
}
