import type { Attribute } from '../records/category'
import { setterOf } from '../setterOf'

interface AttributeState {
  /** Every definition that has been loaded; none is ever replaced. */
  list_by_code: Record<string, Attribute>
  /** Attribute codes by the word that begins their segments in paths, as the server tells them. */
  filterNamesMapping?: Record<string, string>
  /** Option value of the brand -> its name. */
  manufacturerOptionsMapping?: Record<string, string>
  /** A filter's word in paths -> its place among the segments. */
  attributesPriorityByFilterNameMapping?: Record<string, number>
}

const set = setterOf<AttributeState>()

export const attribute = {
  state: (): AttributeState => ({ list_by_code: {} }),
  getters: {
    attributeListByCode: (state: AttributeState) => state.list_by_code,
    attributesPriorityByFilterNameMapping: (state: AttributeState) => state.attributesPriorityByFilterNameMapping ?? {},
    getManufacturerAttributeOptions: (state: AttributeState) => state.manufacturerOptionsMapping ?? {},
    /** Colours by option value. */
    getColorSwatchesMappingByValue: ({ list_by_code }: AttributeState) =>
      Object.fromEntries(
        (list_by_code.color_swatches?.options ?? [])
          .filter(({ value }) => value)
          .map(({ value, swatch_image, label }) => [value, { swatch_image, label }]),
      ),
  },
  mutations: {
    UPD_ATTRIBUTES({ list_by_code }: AttributeState, attributes: Attribute[]) {
      for (const attribute of attributes) list_by_code[attribute.attribute_code] = attribute
    },
    UPD_FILTER_NAMES_MAPPING: set('filterNamesMapping'),
    UPD_MANUFACTURER_OPTIONS_MAPPING: set('manufacturerOptionsMapping'),
    UPD_ATTRIBUTES_PRIORITY_BY_FILTER_NAME_MAPPING: set('attributesPriorityByFilterNameMapping'),
  },
  actions: () => import('./attribute.actions'),
}

declare module '@/data/store' {
  interface Modules {
    attribute: typeof attribute
  }
}
