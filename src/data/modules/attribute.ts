import type { Attribute } from '../records/category'

interface AttributeState {
  /** Every definition that has been loaded. */
  list_by_code: Record<string, Attribute>
  /** Option value of the brand -> its name. */
  manufacturerOptionsMapping: Record<string, string>
}

export const attribute = {
  state: (): AttributeState => ({ list_by_code: {}, manufacturerOptionsMapping: {} }),
  getters: {
    attributeListByCode: (state: AttributeState) => state.list_by_code,
    getManufacturerAttributeOptions: (state: AttributeState) => state.manufacturerOptionsMapping,
  },
}

declare module '@/data/store' {
  interface Modules {
    attribute: typeof attribute
  }
}
