/*
 * Makes the title and the description of a product page out of the store's current product, city
 * and SEO settings. The constructor reads them all once, so a new product or city needs a new
 * generator. A template is filled in two steps, first with the product's fields and then with the
 * remaining data, and a text of the product's own goes before the filled template.
 */
import { getStore } from '@/core/application'
import { ownValue } from '@/core/ownValue'
import { htmlDecode } from '@/core/parseMarkup'
import type { Product } from '../records/product'
import {
  fillProductSeoTemplate,
  getProductDescriptionTemplateData,
  getProductTitleTemplateData,
} from '../seo/fillProductSeoTemplate'
import { fillSeoTemplate } from '../seo/fillSeoTemplate'

/** What search engines and browser tabs read of the product that the store holds now. */
export class ProductMetaInfoGenerator {
  private city
  private product
  private phone
  private defaultDescription

  constructor() {
    const { state, getters } = getStore()
    const product = getters['product/productCurrent']
    this.city = getters['geo/getCurrentCity']
    // A copy, so that the brand's name takes the place of its number for the templates only and
    // the store's record keeps the number.
    this.product = product && {
      ...product,
      manufacturer: brandName(product, state.attribute.manufacturerOptionsMapping),
    }
    this.phone = getters['configs/getSeoConfigByCode']('general', 'general/store_information/phone')
    this.defaultDescription = getters['configs/getSeoConfigByCode']('design', 'design/head/default_description', 1)
  }

  generateMetaTitle() {
    if (!this.product) return ''
    const { template, ...data } = getProductTitleTemplateData(this.product, this.city)
    const filled = fillSeoTemplate({ ...data, template: fillProductSeoTemplate(template, this.product) })
    // The product's own title may hold entities: "&amp;amp;" is told as "&amp;". The bare `h1` is
    // left for a template that fills to nothing.
    return htmlDecode(this.product.meta_title || '') || filled || data.h1
  }

  generateMetaDescription() {
    if (!this.product) return this.defaultDescription
    const { template, ...data } = getProductDescriptionTemplateData(this.product, this.city)
    const filled = fillProductSeoTemplate(template, this.product)
    return this.product.meta_description || fillSeoTemplate({ ...data, template: filled, phone: this.phone })
  }
}

/** A product names its brand by number; until the brands are known, only its own text can tell it. */
function brandName({ manufacturer = '', option_text_manufacturer }: Product, names?: Record<string, string>) {
  // Once the names are there, they alone decide. Before that, a bare 7 gives an empty string,
  // while a brand written as text is told as it stands.
  if (names) return ownValue(names, manufacturer)
  return option_text_manufacturer || (Number(manufacturer) ? '' : String(manufacturer))
}
