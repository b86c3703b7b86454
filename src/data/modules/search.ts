/** Searches keep nothing here: their answers go to who asked. */
export const search = {
  state: () => ({}),
}

declare module '@/data/store' {
  interface Modules {
    search: typeof search
  }
}
