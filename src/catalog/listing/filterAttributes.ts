/** The filter by shop: its attribute, and its key in an address. */
export const SOURCE_CODE_ATTRIBUTE = 'source_code'
export const SOURCE_QUERY_KEY = 'source'

/** The warehouse, from which the shop sells online. The attribute needs no such option. */
export const WAREHOUSE_SOURCE_VALUE = 'warehouse'
const WAREHOUSE_SOURCE_LABEL = 'Интернет каталог'
export const warehouseOption = { value: WAREHOUSE_SOURCE_VALUE, label: WAREHOUSE_SOURCE_LABEL, seo: '' }

/** Its segments in paths carry the option's value. */
export const AVAILABILITY_ATTRIBUTE = 'availability'
