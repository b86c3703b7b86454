import { ownValue } from '@/core/ownValue'
import { productSpecificationAttributeCodes } from '@/data/endpoints/productEndpoints'
import type { Attribute } from '@/data/records/category'
import type { Product } from '@/data/records/product'

/** What is known of a product's fabric, cut and origin, with the names that the attributes give. */
export const getSpecifications = (product: Product, attributes: Record<string, Attribute>) =>
  productSpecificationAttributeCodes.flatMap(code => {
    const { default_frontend_label: attributeFrontendLabel, options = [] } = ownValue(attributes, code) ?? {}
    const value = product[code]
    if (!attributeFrontendLabel || !value) return []
    const label = options.find(option => option.value === String(value))?.label
    return [{ attributeFrontendLabel, optionLabel: label || String(value) }]
  })
