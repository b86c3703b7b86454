import type { City } from '@/core/City'
import type { Product } from '../records/product'
import { vlr_seo } from './vlr_seo'

type Named = Pick<Product, 'name' | 'product_idfmc'> & { manufacturer?: string }

const { template_title, template_description } = vlr_seo.product_page

/** What `fillSeoTemplate` needs for a product's title, and for its description. */
export const getProductTitleTemplateData = ({ name: h1 }: Named, city?: City | null) => ({
  template: template_title,
  h1,
  city,
})
export const getProductDescriptionTemplateData = (product: Named, city?: City | null) => ({
  ...getProductTitleTemplateData(product, city),
  template: template_description,
})

/** Article and brand; what the product lacks leaves no gap. */
export const fillProductSeoTemplate = (template: string, { product_idfmc, manufacturer }: Named) =>
  template
    .replaceAll('{IDFMC}', () => (product_idfmc ? ` ${product_idfmc}` : ''))
    .replaceAll('{MANUFACTURER}', () => (manufacturer ? ` ${manufacturer}` : ''))
