/**
 * Has an empty state, and joins the store's types as `vl-checkout`.
 */
export const module = {
  state: () => ({}),
}

declare module '@/data/store' {
  interface Modules {
    'vl-checkout': typeof module
  }
}
