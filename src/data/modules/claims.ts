/** Consents of visitors. */
export const claims = {
  // Stays empty: the actions keep claims in storage, not here.
  state: () => ({}),
  actions: () => import('./claims.actions'),
}

declare module '@/data/store' {
  interface Modules {
    claims: typeof claims
  }
}
