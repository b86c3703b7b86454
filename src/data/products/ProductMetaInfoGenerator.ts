import { getStore } from '@/core/application'
import { htmlDecode } from '@/ui/content/parseMarkup'

/** What search engines and browser tabs read of the product in the store. */
export class ProductMetaInfoGenerator {
  private product = getStore().getters['product/productCurrent']
  private defaultDescription = getStore().getters['configs/getSeoConfigByCode'](
    'design',
    'design/head/default_description',
    1,
  )

  generateMetaTitle() {
    return htmlDecode(this.product?.meta_title || this.product?.name || '')
  }
  generateMetaDescription() {
    return this.product?.meta_description || this.defaultDescription
  }
}
