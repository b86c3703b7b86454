export const claims = {
  state: () => ({}),
}

declare module '@/data/store' {
  interface Modules {
    claims: typeof claims
  }
}
