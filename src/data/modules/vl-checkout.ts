/**
 * Gives the checkout an empty state and adds its type to `Modules`.
 */
export const vlCheckout = {
  state: () => ({}),
}

declare module '@/data/store' {
  interface Modules {
    'vl-checkout': typeof vlCheckout
  }
}
