/**
 * Declares a delivery module with an empty state, and its type.
 */
export const delivery = {
  state: () => ({}),
}

declare module '@/data/store' {
  interface Modules {
    delivery: typeof delivery
  }
}
