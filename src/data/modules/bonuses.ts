export const bonuses = {
  state: () => ({}),
}

declare module '@/data/store' {
  interface Modules {
    bonuses: typeof bonuses
  }
}
