/** Searches keep nothing here: their answers go to who asked. */
export const search = {
  state: () => ({}),
  actions: () => import('./search.actions'),
}

declare module '@/data/store' {
  interface Modules {
    search: typeof search
  }
}
