/**
 * Registers the module "returns" with an empty state and no actions.
 */
export const returns = {
  state: () => ({}),
}

declare module '@/data/store' {
  interface Modules {
    returns: typeof returns
  }
}
