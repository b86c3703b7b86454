export const reviews = {
  state: () => ({}),
}

declare module '@/data/store' {
  interface Modules {
    reviews: typeof reviews
  }
}
