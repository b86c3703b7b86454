export const actions = {
  state: () => ({}),
}

declare module '@/data/store' {
  interface Modules {
    actions: typeof actions
  }
}
