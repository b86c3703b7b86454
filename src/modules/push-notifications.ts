/**
 * Has an empty state, and joins the store's types as `push-notifications`.
 */
export const module = {
  state: () => ({}),
}

declare module '@/data/store' {
  interface Modules {
    'push-notifications': typeof module
  }
}
