import type { Attribute } from '../records/category'

interface AttributeState {
  /** Every definition that has been loaded. */
  list_by_code: Record<string, Attribute>
}

export const attribute = {
  state: (): AttributeState => ({ list_by_code: {} }),
  getters: {
    attributeListByCode: (state: AttributeState) => state.list_by_code,
  },
}

declare module '@/data/store' {
  interface Modules {
    attribute: typeof attribute
  }
}
