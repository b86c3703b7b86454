/** The filter by shop: its attribute, and its key in an address. */
export const SOURCE_CODE_ATTRIBUTE = 'source_code'
export const SOURCE_QUERY_KEY = 'source'

/** The warehouse, from which the shop sells online. It can be chosen even if the attribute doesn't list it. */
export const WAREHOUSE_SOURCE_VALUE = 'warehouse'
const WAREHOUSE_SOURCE_LABEL = 'Интернет каталог'
export const warehouseOption = { value: WAREHOUSE_SOURCE_VALUE, label: WAREHOUSE_SOURCE_LABEL, seo: '' }

/** In paths, this filter's options are named by their value. */
export const AVAILABILITY_ATTRIBUTE = 'availability'
